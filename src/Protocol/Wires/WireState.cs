namespace Zell.Network;

public enum WireState
{
    Connecting,
    Open,

    /// <summary>The other side has hung up; what it sent before has been read.</summary>
    Ended,
    Failed,
}
