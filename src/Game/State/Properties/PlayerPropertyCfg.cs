using CSV;
using Zell.GameData;

namespace Zell.Character;

/// <summary>A human character that wears what a list of items names.</summary>
public abstract class PlayerPropertyCfg : PlayerProperty
{
    public override string ModelPath => mModelCfg.sModelPath;

    public override WeaponInfo? EquipedWeapon => mWeapon;

    public override BagpackInfo? EquipedBagpack => mBagpack;

    public override string HeadPath => mHead?.sEquipModelPath ?? base.HeadPath;

    public override string LegPath => mLeg?.sEquipModelPath ?? base.LegPath;

    public override string FeetPath => mFeet?.sEquipModelPath ?? base.FeetPath;

    public override string ClothePath => mClothe?.sEquipModelPath ?? base.ClothePath;

    public int HairColorId => mHairColor?.iHairColorID ?? csvData.iHairColor;

    public int HairStyleId => mHairStyle?.iHairID ?? csvData.iHairStyle;

    public int BodyColorId => mBodyColor?.iBodyColorID ?? csvData.iBodyColor;

    protected WeaponInfo? mWeapon { get; set; }

    protected BagpackInfo? mBagpack { get; set; }

    protected CSVEquipment? mClothe { get; set; }

    protected CSVEquipment? mHead { get; set; }

    protected CSVEquipment? mLeg { get; set; }

    protected CSVEquipment? mFeet { get; set; }

    public void ParseWearing(List<int> items)
    {
        foreach (var item in items.Where(LocalData.Instance.ItemAll.ContainsKey))
            FillItemData(item);
    }

    public void FillItemData(int itemId)
    {
        var tables = LocalData.Instance;
        if (tables.Equipment.TryGetValue(itemId, out var equipment))
            Wear(equipment);
        else if (tables.Weapon.TryGetValue(itemId, out var weapon))
            mWeapon = weapon;
        else if (tables.Bagpack.TryGetValue(itemId, out var bag))
            mBagpack = bag;
    }

    void Wear(CSVEquipment equipment)
    {
        switch (equipment.iEquipPos)
        {
            case NetEquipmentSlot.head:
                mHead = equipment;
                break;
            case NetEquipmentSlot.torso:
                mClothe = equipment;
                break;
            case NetEquipmentSlot.leg:
                mLeg = equipment;
                break;
            case NetEquipmentSlot.feet:
                mFeet = equipment;
                break;
        }
    }
}
