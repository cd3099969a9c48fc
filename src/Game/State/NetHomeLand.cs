namespace Zell.GameData;

/// <summary>A home and its buildings.</summary>
public partial class NetHomeLand
{
    /// <summary>The building models that stand there.</summary>
    public List<int> AllBuildKind { get; } = [];
}
