namespace Zell.GameData;

/// <summary>A place of the body, and what is worn there.</summary>
public class NetEquipmentSlot(int equipPos)
{
    public const int weapon = WornAt.Weapon;
    public const int head = WornAt.Head;
    public const int torso = WornAt.Torso;
    public const int leg = WornAt.Leg;
    public const int feet = WornAt.Feet;
    public const int supply = WornAt.Supply;
    public const int extraBag = WornAt.ExtraBag;
    public const int necklace = WornAt.Necklace;
    public const int slot_count = 8;

    public int EquipPos { get; } = equipPos;

    /// <summary>Null when nothing is worn.</summary>
    public ISlotItem? WearingItem { get; private set; }

    /// <summary>What is worn here adds to the attributes.</summary>
    public bool HasAttr => EquipPos is (>= weapon and <= feet) or necklace;

    public virtual void Wear(ISlotItem? equip) => WearingItem = equip;

    public virtual void UnWear() => WearingItem = null;
}
