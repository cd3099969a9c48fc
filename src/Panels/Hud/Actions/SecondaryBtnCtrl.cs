using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>
/// Shows what is on the belt: a weapon changes places with the one in the hand, food, water and medicine are used. While nothing there helps
/// a player, he takes a remedy out of his bags. What wouldn't help him now is shown faintly. Beside a weapon the remedy is shown small: then he
/// holds the button for it.
/// </summary>
public sealed class SecondaryBtnCtrl : INUICtrlMsg
{
    const int WeaponForBelt = 2;

    /// <summary>The part of the full health below which a player is reminded of what would heal him.</summary>
    const float Hurt = 0.5f;

    /// <summary>The player has been told once what keeps a dressing from healing.</summary>
    const string KnownKey = "HasDressedUnderBlows";

    /// <summary>Seconds for which a player who reaches for his other weapon waits for the end of his blow.</summary>
    const double Patience = 1.2;

    /// <summary>Seconds after which a press is no tap, and means the remedy instead of the weapon.</summary>
    const double Hold = 0.3;

    /// <summary>The opacity of what the player doesn't need.</summary>
    const float Spare = 0.55f;

    readonly Sprite _SecondarySp;
    readonly Label _SecondaryNumber;
    readonly SceneObject emptySign;
    readonly SceneObject urge;
    readonly SceneObject key, holdKey;
    readonly Sprite spareIcon;
    readonly Label spareNumber;

    /// <summary>A ring that runs out as a dressing does its work.</summary>
    readonly Sprite healing;

    /// <summary>Says what a player has to do whose dressing doesn't get on under blows.</summary>
    readonly SceneObject heldUp;

    /// <summary>The health that was to come when the ring was full.</summary>
    int wholeHealing;

    /// <summary>Until when he does.</summary>
    double swapsUntil;

    /// <summary>What the button uses.</summary>
    NetItem? shown;

    /// <summary>The remedy in the bags while a weapon hangs on the belt.</summary>
    NetItem? spare;

    /// <summary>When the button went down; null while it is up, or has done its work.</summary>
    double? heldSince;

    /// <summary>The press has been for the remedy, and its end doesn't change the weapon.</summary>
    bool hasDressed;

    /// <summary>The state of the bags and of the player in which that was found.</summary>
    (int Bags, Lacks Lacks, bool IsHunted) shownAt;

    public SecondaryBtnCtrl(SceneObject root)
    {
        var button = root.Find<Button>("SecondaryBtn");
        button.Clicked = Use;
        button.Pressed = OnPressed;
        _SecondarySp = button.Object.Find<Sprite>("SecondaryIcon");
        _SecondaryNumber = button.Object.Find<Label>("SecondaryNumber");
        emptySign = button.Object.Find<Sprite>("Empty").Object;
        urge = button.Object.Find<Sprite>("Urge").Object;
        key = button.Object.Find("Key")!;
        holdKey = button.Object.Find("HoldKey")!;
        spareIcon = button.Object.Find<Sprite>("Spare/Icon");
        spareNumber = button.Object.Find<Label>("Spare/Number");
        healing = button.Object.Find<Sprite>("Healing");
        heldUp = button.Object.Find<Label>("HeldUp").Object;
        InitIcon();
    }

    static NetItem? OnBelt => NetData.Instance.MainPlayerData?.GetEquipSlot(NetEquipmentSlot.supply)?.WearingItem as NetItem;

    static (int Bags, Lacks Lacks, bool IsHunted) Now =>
        (NetInvenBox.Changes, NetData.Instance.MainPlayerData?.Lacks ?? default, Danger.Current.IsNear);

    bool IsUrgent => NetData.Instance.MainPlayerData is { IsNearDeathState: false, CurHP: > 0 } player
        && player.HealthInSight < Hurt && MainPlayerComponent.Heals(spare ?? shown) > 0;

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is Code.OnReplaceEquip or Code.RefreshEquip or Code.PlayerRelive
            || msg is { Code: Code.OnWearEquip or Code.OnUnWearEquip or Code.OnRefreshSlot, Data: NetEquipmentSlot.supply })
        {
            InitIcon();
        }
    }

    public void OnUpdate()
    {
        if (shownAt != Now)
            InitIcon();
        if (Time.Now < swapsUntil && SceneUnitContainer.MainPlayer is CharacterCombat unit && OnBelt is NetWeaponItem weapon)
            Swap(weapon, unit);
        if (spare is not null && Time.Now - heldSince > Hold)
            DressBesideWeapon(spare);
        urge.SetActive(IsUrgent);
        holdKey.SetActive(urge.ActiveSelf && spare is not null);
        key.SetActive(!holdKey.ActiveSelf);
        ShowHealing(NetData.Instance.MainPlayerData?.Mending ?? 0);
    }

    public void InitIcon()
    {
        shownAt = Now;
        shown = Choose();
        _SecondarySp.Image = shown?.csvData.sIconPath ?? "";
        _SecondarySp.Alpha = shown is null or NetWeaponItem || NetData.Instance.MainPlayerData is not { } player || IsOfUse(shown, player) ? 1 : Spare;
        _SecondaryNumber.Text = shown is { ItemCount: > 1 } ? $"{shown.ItemCount}" : "";
        _SecondaryNumber.Alpha = _SecondarySp.Alpha;
        emptySign.SetActive(shown is null);
        spare = OnBelt is NetWeaponItem ? MainPlayerComponent.RemedyInBags(NetData.Instance.MainPlayerData) : null;
        spareIcon.Image = spare?.csvData.sIconPath ?? "";
        var left = spare is null ? 0 : NetData.Instance.MainPlayerData?.Inventory?.GetItemCountOnPlayerById(spare.csvData.iItemID) ?? 0;
        spareNumber.Text = left > 1 ? $"{left}" : "";
        spareIcon.Object.Parent!.SetActive(spare is not null);
    }

    void OnPressed(bool isDown)
    {
        heldSince = isDown ? Time.Now : null;
        hasDressed &= !isDown;
    }

    void DressBesideWeapon(NetItem remedy)
    {
        heldSince = null;
        hasDressed = true;
        if (NetData.Instance.MainPlayerData is not { IsNearDeathState: false, CurHP: >= 1 } player)
            return;

        Post(Code.CancelOpenChest);
        Use(remedy, player.PlaceOf(remedy));
    }

    void ShowHealing(int left)
    {
        wholeHealing = left == 0 ? 0 : Math.Max(wholeHealing, left);
        healing.Fill = left == 0 ? 0 : left / (float)wholeHealing;
        var waits = left > 0 && Time.Now - Danger.Current.LastBlow < DressingRule.HeldUp && Danger.IsHunted();
        if (waits && !heldUp.ActiveSelf && Settings.Current.GetInt(KnownKey) == 0)
        {
            Settings.Current.Set(KnownKey, 1);
            ShowTip("txt_dressing_waits");
        }

        heldUp.SetActive(waits);
    }

    /// <summary>A remedy out of the bags comes before what would do no good and, when all of it is needed in a fight, before any meal.</summary>
    static NetItem? Choose()
    {
        var onBelt = OnBelt;
        if (onBelt is NetWeaponItem || MainPlayerComponent.Heals(onBelt) > 0 || NetData.Instance.MainPlayerData is not { } player
            || MainPlayerComponent.RemedyInBags(player) is not { } remedy)
            return onBelt;
        if (onBelt is null)
            return remedy;

        var gain = MainPlayerComponent.Heals(remedy);
        var comesFirst = player.Lacks.Health >= gain && Danger.Current.IsNear
            || SupplyRule.IsMissed(gain, player.Lacks.Health) && !IsOfUse(onBelt, player);
        return comesFirst ? remedy : onBelt;
    }

    static bool IsOfUse(NetItem item, MainPlayerInfo player) =>
        LocalData.Instance.Supply.GetValueOrDefault(item.csvData.iItemID) is not { } supply
        || SupplyRule.Helps(TableSet.Current, supply, player.Lacks);

    void Use()
    {
        if (hasDressed || NetData.Instance.MainPlayerData is not { IsNearDeathState: false, CurHP: >= 1 } player
            || SceneUnitContainer.MainPlayer is not CharacterCombat unit)
            return;

        InitIcon();
        if (shown is not { } item)
        {
            ShowTip("txt_belt_empty");
            return;
        }

        Post(Code.CancelOpenChest);
        if (item is NetWeaponItem weapon)
        {
            swapsUntil = Time.Now + Patience;
            Swap(weapon, unit);
        }
        else
        {
            Use(item, player.PlaceOf(item));
        }
    }

    void Swap(NetWeaponItem weapon, CharacterCombat unit)
    {
        (unit as MainPlayerComponent)?.MakeWayForWeapon();
        if (!unit.CanUseSkill())
            return;

        swapsUntil = 0;
        UISound.Play(weapon.WeaponData.Raw.sSwitchSoundPath);
        NetworkManager.Instance.MapProxy?.ProtoReplaceEquipRequest(new() { exchangeType = WeaponForBelt });
    }

    static void Use(NetItem item, InventoryTypes place)
    {
        if ((SceneUnitContainer.MainPlayer as MainPlayerComponent)?.MustLieStill() == true)
            return;

        NetworkManager.Instance.Ask<ProtoUseItemResponse>(
            new InventoryBtnUse.UseItemCallBack(item.csvData.sItemName, Vector3.Zero, item.csvData.iItemID, item.ItemSrl)
            {
                IsOutOfSight = place != InventoryTypes.EquipSupplyBag,
            },
            server => server.ProtoUseItemRequest(new() { itemSrl = item.ItemSrl, inventoryType = (int)place, resId = 0 }));
    }
}
