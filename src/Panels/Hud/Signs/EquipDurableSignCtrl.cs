using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Shows what the player wears while any of it is nearly worn out, and that in red. At the wheel there are buttons in its place.</summary>
public sealed class EquipDurableSignCtrl : INUICtrlMsg
{
    const float Opacity = 0.6f;

    static readonly Color WornOut = new(1, 0, 0);

    readonly SceneObject _EquipDurable;
    bool isDue;

    public EquipDurableSignCtrl(SceneObject root)
    {
        _EquipDurable = root.Find("EquipDurabilityInfo")!;
        CheckEquipDurable();
    }

    public void OnUpdate() => _EquipDurable.SetActive(isDue && SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsDriving: true });

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.ShowEquipDurableSign or UIMsg.MsgCode.OnWearEquip or UIMsg.MsgCode.OnUnWearEquip)
            CheckEquipDurable();
        else if (msg.Code is UIMsg.MsgCode.CloseEquipDurableSign or UIMsg.MsgCode.PlayerRelive)
            isDue = false;
    }

    /// <summary>What is on the belt has no sign of its own.</summary>
    public void CheckEquipDurable()
    {
        var isKnife = NetData.Instance.MainPlayerData?.EquipedWeapon is not { Raw.iWeaponType: >= 1 };
        isDue = Enumerable.Range(NetEquipmentSlot.weapon, NetEquipmentSlot.supply).Any(IsWornOut);
        WeaponDurableSign(IsWornOut(NetEquipmentSlot.weapon), isKnife);
        HeadDurableSign(IsWornOut(NetEquipmentSlot.head));
        ChestDurableSign(IsWornOut(NetEquipmentSlot.torso));
        LegDurableSign(IsWornOut(NetEquipmentSlot.leg));
        ShoesDurableSign(IsWornOut(NetEquipmentSlot.feet));
    }

    static bool IsWornOut(int slot) => NetData.Instance.MainPlayerData?.GetEquipSlot(slot)?.WearingItem is { } item
        && item.CurDurability / item.MaxDurability <= LocalData.EquipDurableDamage_Warning;

    void WeaponDurableSign(bool isWornOut, bool isKnife)
    {
        Show("EquipKnife", isWornOut, isKnife);
        Show("EquipGun", isWornOut, !isKnife);
    }

    void HeadDurableSign(bool isWornOut) => Show("EquipHead", isWornOut);

    void ChestDurableSign(bool isWornOut) => Show("EquipChest", isWornOut);

    void LegDurableSign(bool isWornOut) => Show("EquipLeg", isWornOut);

    void ShoesDurableSign(bool isWornOut) => Show("EquipShoes", isWornOut);

    void Show(string name, bool isWornOut, bool isSeen = true)
    {
        var sign = _EquipDurable.Find<Sprite>(name);
        sign.Object.SetActive(isSeen);
        sign.Color = isWornOut ? WornOut : UIColor.LittleYellowColor;
        sign.Alpha = Opacity;
    }
}
