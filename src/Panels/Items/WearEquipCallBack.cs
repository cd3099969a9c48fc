using Zell.AssetLoad;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>Lets an item be heard when the server has put it on or taken it off.</summary>
public sealed record WearEquipCallBack(int mEquipPos, long mItemSrl, int mItemId) : IUseItemCallback
{
    public void Run()
    {
        var tables = LocalData.Instance;
        var sound =
            tables.Weapon.GetValueOrDefault(mItemId)?.Raw.sWeaponSoundPath ?? tables.Equipment.GetValueOrDefault(mItemId)?.sEquipSoundPath;
        if (!string.IsNullOrEmpty(sound))
            UISound.Play(sound);
    }
}
