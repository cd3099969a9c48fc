namespace Zell.GameData;

/// <summary>The late that march on the player's home or have reached it.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class NetZWaveState
{
    /// <summary>Lets them come, or settles how it went, once after each arrival at home.</summary>
    public void CheckContext()
    {
    }
}
