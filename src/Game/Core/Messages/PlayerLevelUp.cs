namespace Zell.Messages;

/// <summary>Experience that the player has gained.</summary>
public sealed class PlayerLevelUp(long addExp, bool isLevelUp)
{
    public long AddExp { get; set; } = addExp;

    public bool IsLevelUp { get; set; } = isLevelUp;
}
