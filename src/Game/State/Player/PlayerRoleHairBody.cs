namespace Zell.GameData;

/// <summary>The hair and the skin that the player has chosen.</summary>
public sealed class PlayerRoleHairBody(int hairStyleId, int hairColorId, int bodyColorId)
{
    public int mPlayerHairStyle { get; set; } = hairStyleId;

    public int mPlayerHairColorId { get; set; } = hairColorId;

    public int mPlayerBodyColorId { get; set; } = bodyColorId;
}
