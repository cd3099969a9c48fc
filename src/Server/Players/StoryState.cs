using Game.ServerCore.pb;

namespace Server;

/// <summary>How far a player has come in the story.</summary>
[Saved("story")]
public sealed class StoryState
{
    /// <summary>What the client has last told of the guide.</summary>
    public ProtoPlayerGuideInfo? Guide { get; set; }

    public HashSet<int> Events { get; set; } = [];
}
