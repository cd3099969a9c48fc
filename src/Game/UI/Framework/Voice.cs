namespace Zell.UI;

/// <summary>What speaks over the game, the most urgent first.</summary>
public enum Voice
{
    /// <summary>A panel or a box.</summary>
    Panel,

    /// <summary>A box that asks. Whoever fights against the player waits for the answer.</summary>
    Question,

    Guide,

    /// <summary>A short note of what has just happened.</summary>
    Note,

    /// <summary>A text about hunger, thirst and the like.</summary>
    Warning,

    /// <summary>Nobody speaks, but the player has no time to read.</summary>
    Fight,

    /// <summary>A panel that nobody has asked for.</summary>
    Offer,

    /// <summary>What the player himself says. It stands over his head, where the tape would cover it.</summary>
    Remark,

    /// <summary>The player has let down the village's signs, and looks for one.</summary>
    Signs,

    /// <summary>A new level, and the blueprints that come with it.</summary>
    Tape,

    Announcement,

    /// <summary>What the player has just got. It stands beside him, and keeps nobody from speaking elsewhere.</summary>
    Gain,
}
