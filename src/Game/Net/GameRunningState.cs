namespace Zell.Network;

/// <summary>What the link to a map server is about to do.</summary>
public enum GameRunningState
{
    None = 0,
    NeedStartUdp = 1,
    Migrating = 2,
    Normal = 3,
    Paused = 4,
    Resume = 5,
}
