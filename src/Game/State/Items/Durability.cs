namespace Zell.GameData;

/// <summary>The units in which servers tell how worn a thing is.</summary>
static class Durability
{
    /// <summary>Servers send hundredths.</summary>
    public const float Hundredths = 100;
}
