using Game.ServerCore.pb;

namespace Server;

/// <summary>How far a player has come in the story.</summary>
[Saved("story")]
public sealed class StoryState
{
    /// <summary>Null before the first step.</summary>
    public ProtoPlayerGuideInfo? Guide { get; set; }

    public HashSet<int> Events { get; set; } = [];
}
