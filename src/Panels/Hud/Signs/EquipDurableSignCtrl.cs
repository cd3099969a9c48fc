using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows what the player wears while any of it is nearly worn out, and that in red.</summary>
public sealed class EquipDurableSignCtrl : INUICtrlMsg
{
    const float Opacity = 0.6f;

    static readonly Color WornOut = new(1, 0, 0);

    readonly SceneObject _EquipDurable;

    public EquipDurableSignCtrl(SceneObject root)
    {
        _EquipDurable = root.Find("EquipDurabilityInfo")!;
        CheckEquipDurable();
    }

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ShowEquipDurableSign)
            CheckEquipDurable();
        else if (msg.Code is UIMsg.MsgCode.CloseEquipDurableSign or UIMsg.MsgCode.PlayerRelive)
            _EquipDurable.SetActive(false);
    }

    /// <summary>What is on the belt has no sign of its own.</summary>
    public void CheckEquipDurable()
    {
        var isKnife = NetData.Instance.MainPlayerData?.EquipedWeapon is not { Raw.iWeaponType: >= 1 };
        _EquipDurable.SetActive(Enumerable.Range(NetEquipmentSlot.weapon, NetEquipmentSlot.supply).Any(IsWornOut));
        Show("EquipKnife", NetEquipmentSlot.weapon, isKnife);
        Show("EquipGun", NetEquipmentSlot.weapon, !isKnife);
        Show("EquipHead", NetEquipmentSlot.head);
        Show("EquipChest", NetEquipmentSlot.torso);
        Show("EquipLeg", NetEquipmentSlot.leg);
        Show("EquipShoes", NetEquipmentSlot.feet);
    }

    static bool IsWornOut(int slot) => NetData.Instance.MainPlayerData?.GetEquipSlot(slot)?.WearingItem is { } item
        && item.CurDurability / item.MaxDurability <= LocalData.EquipDurableDamage_Warning;

    void Show(string name, int slot, bool isSeen = true)
    {
        var sign = _EquipDurable.Find<Sprite>(name);
        sign.Object.SetActive(isSeen);
        sign.Color = IsWornOut(slot) ? WornOut : UIColor.LittleYellowColor;
        sign.Alpha = Opacity;
    }
}
