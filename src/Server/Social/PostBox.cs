using Game.ServerCore.pb;

namespace Server;

/// <summary>The mails of a player.</summary>
[Saved("mail")]
public sealed class PostBox
{
    public List<ProtoEmail> Mails { get; set; } = [];

    public long LastId { get; set; }

    /// <summary>What the player, who has no postbox, knows of how he comes by his mails.</summary>
    public PostKnowledge Known { get; set; }

    /// <summary>The last mail of which he was reminded at home, where he can build one.</summary>
    public long Reminded { get; set; }
}

/// <summary>How much a player without a postbox has been told.</summary>
public enum PostKnowledge
{
    None,

    /// <summary>They wait for a level.</summary>
    Level,

    /// <summary>He has only to build a postbox.</summary>
    Postbox,
}
