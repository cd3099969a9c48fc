using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Uses the chosen item, puts it on or builds it: the button has a face for each.</summary>
public sealed class InventoryBtnUse : SelectionButton
{
    /// <summary>What the tables say of an item without a use of its own.</summary>
    public const int Unusable = 1;

    const string HomeScene = "homeland";
    const string NoRule = "企图使用还没确切沟通过过的道具 ： ";

    readonly Sprite _UseSp;
    readonly Sprite _EquipSp;
    readonly Sprite _BuildSp;

    public InventoryBtnUse(SceneObject root)
    {
        var button = root.Find<Button>("BagWidget/BtnUse");
        button.Clicked = OnBtnClick;
        _UseSp = button.Object.Find<Sprite>("UseItem");
        _EquipSp = button.Object.Find<Sprite>("EquipItem");
        _BuildSp = button.Object.Find<Sprite>("BuildItem");
        ResetBtnState();
    }

    static LocalData Tables => LocalData.Instance;

    static bool CanBuild => NetData.Instance.HomeData is { IsMyHome: true } && LoadingSceneComponent.LoadSceneName == HomeScene;

    /// <summary>Where the player would wear an item; 0 when he can't.</summary>
    public static int GetEquipPosFromItemType(int itemType, int itemId)
    {
        if ((ItemTypes)itemType is ItemTypes.Weapon or ItemTypes.ExtraBag)
            return (ItemTypes)itemType == ItemTypes.Weapon ? WornAt.Weapon : WornAt.ExtraBag;
        if (Tables.Equipment.TryGetValue(itemId, out var clothes))
            return ItemController.FitsPlayer(clothes) ? clothes.iEquipPos : 0;

        MyLog.LogError($"企图使用不是装备的道具 ： {itemId}");
        return 0;
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.UseChosenItem)
            OnBtnClick();
    }

    protected override bool CheckBtnState(Selection chosen)
    {
        var row = chosen.Item.csvData;
        var face = (chosen.Click.EquipPos, (ItemTypes)row.iItemType) switch
        {
            (WornAt.Supply, var kind) => kind == ItemTypes.Weapon ? _EquipSp : _UseSp,
            ( >= 0, _) => null,
            (_, ItemTypes.Equip or ItemTypes.Weapon) => _EquipSp,
            (_, ItemTypes.ExtraBag) => Player?.EquipedBagpack is null ? _EquipSp : null,
            (_, ItemTypes.HomeBuild) => CanBuild && chosen.IsInBags ? _BuildSp : null,
            _ => row.iUsable == Unusable ? null : _UseSp,
        };
        Show(face);
        _EquipSp.Object.Find<Label>("Label").Text = (ItemTypes)row.iItemType == ItemTypes.Weapon ? "txt_gear_wield" : "txt_gear_wear";
        return face is not null;
    }

    protected override void ShowGrey()
    {
        Show(_UseSp);
        _UseSp.SetGrey(true);
    }

    static void Use(Selection chosen)
    {
        var row = chosen.Item.csvData;
        var srl = chosen.Item.ItemSrl;
        if (Player!.Level < row.iUseLevel)
        {
            var text = TextFormat.Fill(Tables.GetString("txt_use_item_level"), row.iUseLevel);
            var header = Tables.GetString("msg_box_notification");
            Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(UINetMsgData.code_selectRole_empty, header, text));
            return;
        }

        if ((SceneUnitContainer.MainPlayer as MainPlayerComponent)?.MustLieStill() == true)
            return;

        NetworkManager.Instance.Ask<ProtoUseItemResponse>(
            new UseItemCallBack(row.sItemName, chosen.Click.ItemPosition, row.iItemID, srl),
            server => server.ProtoUseItemRequest(new() { itemSrl = srl, inventoryType = chosen.Container, resId = chosen.Click.InMapSrl }));
    }

    static void Wear(Selection chosen)
    {
        var row = chosen.Item.csvData;
        var srl = chosen.Item.ItemSrl;
        var position = GetEquipPosFromItemType(row.iItemType, row.iItemID);
        if (position < 1)
            return;

        var request = new ProtoWearEquipRequest
        {
            itemSrl = srl,
            equipPos = position,
            inventoryType = chosen.Container,
            resId = chosen.Click.InMapSrl,
        };
        NetworkManager.Instance.Ask<ProtoWearEquipResponse>(
            new WearEquipCallBack(position, srl, row.iItemID), server => server.ProtoWearEquipRequest(request));
        Post(UIMsg.MsgCode.OnInventoryBtnReset);
    }

    void Show(Sprite? face)
    {
        _UseSp.SetGrey(false);
        foreach (var sprite in (ReadOnlySpan<Sprite>)[_UseSp, _EquipSp, _BuildSp])
            sprite.Alpha = sprite == face ? 1 : 0;
    }

    void OnBtnClick()
    {
        if (Player is not { CurHP: >= 1 } player || Chosen is not { } chosen)
            return;

        var row = chosen.Item.csvData;
        switch ((ItemTypes)row.iItemType)
        {
            case ItemTypes.Weapon when chosen.Kind == InventoryTypes.CharacterEquip:
                Server?.ProtoReplaceEquipRequest(new() { exchangeType = EquipItemController.SupplyToWeapon });
                Post(UIMsg.MsgCode.OnInventoryBtnReset);
                break;
            case ItemTypes.Equip or ItemTypes.Weapon or ItemTypes.ExtraBag:
                Wear(chosen);
                break;
            case ItemTypes.HomeBuild when player.IsHome && Tables.HomeBuildModel.TryGetValue(row.iItemID, out var model):
                if (NetData.Instance.MyHomeData?.IsMaxBuildAmount(model) == true)
                    ShowTip("txt_max_build_amount");
                else
                    Post(UIMsg.MsgCode.ToggleHomeEdit, model.iType, chosen.Item);
                break;
            case ItemTypes.HomeBuild when !player.IsHome:
                break;
            case ItemTypes.Food or ItemTypes.Water or ItemTypes.Medicine or (>= ItemTypes.Gift2 and <= ItemTypes.SilverCoin):
                Use(chosen);
                break;
            case ItemTypes.HeroItem when NetData.Instance.HeroData?.GetHerosCount() > 0:
                Post(UIMsg.MsgCode.ShowHeroAddEnergyPopWindow, (int)chosen.Kind, chosen.Click);
                break;
            case ItemTypes.HeroItem:
                ShowTip("未获得任何英雄");
                break;
            default:
                MyLog.LogError(NoRule + row.sItemName);
                break;
        }
    }

    /// <summary>Lets the player see and hear that the server has used an item up.</summary>
    public sealed class UseItemCallBack(string _ItemName, Vector3 _Pos, int _ItemId, long _ItemSrl) : IUseItemCallback
    {
        /// <summary>It lay in a bag that isn't open, so a note says what has gone.</summary>
        public bool IsOutOfSight { get; init; }

        public void Run()
        {
            if (!Tables.ItemAll.TryGetValue(_ItemId, out var row))
            {
                MyLog.LogError($"InventoryBtnUse中的UseItemCallBack有不存在的itemid={_ItemId}");
                return;
            }

            var kind = (ItemTypes)row.iItemType;
            if (IsOutOfSight)
                ShowTip("txt_consume_item", row.sItemName);
            else if (kind == ItemTypes.SupplyBox && FieldUIController.ShowingPanels.Contains(NetGuideConst.CharacterBagPanel)
                && NetGuideInfo.HasShown(NetGuideConst.ShopBtn)
                && !Danger.IsHunted())
                Post(UIMsg.MsgCode.OnOpenStore, NetStoreTabs.TabSupply, 0);
            else if (kind == ItemTypes.SupplyBox)
                ShowTip("txt_SupplyBox_Used");
            else if (kind != ItemTypes.Gift2) // The server tells what was in it.
                Post(UIMsg.MsgCode.UseItemTips, new UITipsData(Note(kind, row.iParamValue), _Pos));

            // A stack that has shrunk on the player has been counted for the raid already, and the belt has its own sounds.
            var isOnBelt = Player?.IsWearing(_ItemSrl) == true;
            if (!isOnBelt && Player?.Inventory?.ContainItem(_ItemSrl) != true)
                (NetData.Instance.HomeData as RobNetHomeLand)?.OnItemConsume(_ItemSrl, _ItemId);
            if (!isOnBelt && kind is ItemTypes.Water or ItemTypes.Food)
                UISound.Play(
                    kind == ItemTypes.Water ? PathDef.UISoundGroup.UISoundClipPath_Drink : PathDef.UISoundGroup.UISoundClipPath_Eat);
            if (row.sSoundPath.Length > 0)
                UISound.Play(row.sSoundPath);
        }

        string Note(ItemTypes kind, int amount) => kind switch
        {
            ItemTypes.SilverCoin => TextFormat.Fill(Tables.GetString("txt_goldItem_addSilver"), amount),
            ItemTypes.GoldCoinBox => TextFormat.Fill(Tables.GetString("txt_goldItem_addGold"), amount),
            ItemTypes.Strength => TextFormat.Fill(Tables.GetString("txt_goldItem_addStamina"), amount),
            _ => TextFormat.Fill(Tables.GetString("txt_consume_item"), Tables.LanguageParseData.GetStringFromNowLanguage(_ItemName)),
        };
    }
}
