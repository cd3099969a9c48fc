namespace Zell.AssetLoad;

/// <summary>What several skills and characters of a scene need, each thing once.</summary>
public sealed class PreloadSets
{
    public HashSet<string> Effects { get; } = [];

    /// <summary>Rows of the table of sounds.</summary>
    public HashSet<int> Sounds { get; } = [];

    public HashSet<string> Weapons { get; } = [];
}
