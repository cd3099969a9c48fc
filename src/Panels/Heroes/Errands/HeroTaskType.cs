namespace Zell.UI.Team;

/// <summary>How a slot for errands stands.</summary>
public enum HeroTaskType
{
    None = 0,
    InTask = 1,
    NoTask = 2,

    /// <summary>The hero is back, and waits with what he has found.</summary>
    EndTask = 3,

    /// <summary>The slot that can be bought next.</summary>
    Unlock = 4,
    Lock = 5,
}
