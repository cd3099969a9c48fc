namespace Zell.Network;

/// <summary>How far the rescue of another player has come.</summary>
public enum ERescueSate
{
    Start = 1,
    Cancel = 2,
    Success = 3,
}
