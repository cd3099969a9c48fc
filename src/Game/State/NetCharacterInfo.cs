namespace Zell.GameData;

/// <summary>A player's character: what it looks like, wears and can do.</summary>
public partial class NetCharacterInfo
{
    public virtual int RoleType { get; set; }

    public virtual int Level { get; set; }

    public virtual string ModelPath { get; set; } = "";

    public virtual string AnimPath { get; set; } = "";

    public virtual string ClothePath { get; set; } = "";

    public virtual string HeadPath { get; set; } = "";

    public virtual string LegPath { get; set; } = "";

    public virtual string FeetPath { get; set; } = "";

    public virtual WeaponInfo? EquipedWeapon { get; set; }

    public virtual BagpackInfo? EquipedBagpack { get; set; }
}
