using CSV;

namespace Zell.GameData;

/// <summary>A weapon or piece of gear that the festival shows: the first thing of a pack in the store.</summary>
public sealed class FestivalWeapon
{
    public FestivalWeapon(int wid)
    {
        var tables = LocalData.Instance;
        RawData = tables.FestivalWeapons.GetValueOrDefault(wid);
        if (RawData is not null && tables.CashStore.TryGetValue(RawData.iGiftId, out var pack)
            && NetActivitySignInData.NumberIn(pack.sPackItemUI.Split(':', ';')[0]) is > 0 and var itemId)
            itemData = tables.ItemAll.GetValueOrDefault(itemId);
    }

    public CSVFestivalWeapon? RawData { get; }

    public CSVItemAll? itemData { get; }

    public bool IsFitMainPlayerEquip(int roleType) => itemData is not null
        && (!LocalData.Instance.Equipment.TryGetValue(itemData.iItemID, out var gear) || gear.iRoleType <= 0 || gear.iRoleType == roleType);
}
