namespace Zell.GameData;

/// <summary>A place of the body, and what is worn there.</summary>
public class NetEquipmentSlot(int equipPos)
{
    public const int weapon = 1;
    public const int head = 2;
    public const int torso = 3;
    public const int leg = 4;
    public const int feet = 5;
    public const int supply = 6;
    public const int extraBag = 7;
    public const int necklace = 8;
    public const int slot_count = 8;

    public int EquipPos { get; } = equipPos;

    /// <summary>Null when nothing is worn.</summary>
    public ISlotItem? WearingItem { get; private set; }

    /// <summary>What is worn here adds to the attributes.</summary>
    public bool HasAttr => EquipPos is (>= weapon and <= feet) or necklace;

    public virtual void Wear(ISlotItem? equip) => WearingItem = equip;

    public virtual void UnWear() => WearingItem = null;
}
