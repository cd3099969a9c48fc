using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoUpdatePocketResponse(PBCMD code, ProtoUpdatePocketResponse ret)
    {
        EndWait();
        State.MainPlayerData?.Inventory?.UpdatePocket(ret.inventory);
        Post(UIMsg.MsgCode.RefreshPocket);
        RefreshBags();
        Post(UIMsg.MsgCode.RefreshBagIconFillRate);
    }

    protected override void OnProtoUpdateBagResponse(PBCMD code, ProtoUpdateBagResponse ret)
    {
        EndWait();
        State.MainPlayerData?.Inventory?.UpdateExtraBag(ret.inventory);
        Post(UIMsg.MsgCode.RefreshExtraBag);
        RefreshBags();
        Post(UIMsg.MsgCode.RefreshBagIconFillRate);
    }

    protected override void OnPBBagArrangeResponse(PBCMD code, PBBagArrangeResponse ret)
    {
        EndWait();
        var bags = State.MainPlayerData?.Inventory;
        switch ((InventoryTypes)ret.inventoryType)
        {
            case InventoryTypes.CharacterPocket when bags is not null:
                bags.PocketClear();
                bags.ArrangeUpdatePocket(ret.items);
                Post(UIMsg.MsgCode.RefreshPocket);
                RefreshBags();
                break;
            case InventoryTypes.CharacterExtraBag when bags is not null:
                bags.ExtraBagClear();
                bags.ArrangeUpdateExtraBag(ret.items);
                Post(UIMsg.MsgCode.RefreshExtraBag);
                Post(UIMsg.MsgCode.ClanUpdateDepot);
                break;
            case InventoryTypes.BuildBox when State.MyHomeData?.GetBuilding<NetHomeBuildBox>(ret.resId) is { } box:
                box.ClearItemBox();
                box.ResetInfo(ret.items);
                Post(UIMsg.MsgCode.RefreshBoxBag);
                break;
        }
    }

    protected override void OnProtoUseItemResponse(PBCMD code, ProtoUseItemResponse ret)
    {
        (SceneUnitContainer.MainPlayer as MainPlayerComponent)?.Stir();
        UIMsg.MsgCode? tip = (InventoryTypes)ret.inventoryType switch
        {
            InventoryTypes.CharacterPocket => UIMsg.MsgCode.UsePocketItemTips,
            InventoryTypes.CharacterExtraBag => UIMsg.MsgCode.UseExtraBagItemTips,
            InventoryTypes.EquipSupplyBag => UIMsg.MsgCode.UseEquipSupplyTips,
            InventoryTypes.HeroItem => UIMsg.MsgCode.UseHeroItemTips,
            _ when IsBoxOutside(ret.inventoryType) => UIMsg.MsgCode.UseMapBoxItemTips,
            _ => null,
        };
        if (tip is { } known)
            Post(known, ret.itemSrl);
        RunItemCallback(ret);
    }

    protected override void OnProtoTakeDownItemResponse(PBCMD code, ProtoTakeDownItemResponse ret)
    {
        UIMsg.MsgCode? split = (InventoryTypes)ret.inventoryType switch
        {
            InventoryTypes.CharacterPocket => UIMsg.MsgCode.CheckSplitPocketItem,
            InventoryTypes.CharacterExtraBag => UIMsg.MsgCode.CheckSplitExtraBagItem,
            _ when IsBoxOutside(ret.inventoryType) => UIMsg.MsgCode.CheckSplitMapBoxItem,
            _ => null,
        };
        if (split is { } known)
            Post(known, ret.itemSrl);
    }

    protected override void OnProtoMakeItemResponse(PBCMD code, ProtoMakeItemResponse ret)
    {
        Post(UIMsg.MsgCode.CraftSuccess, ret.productItemId);
        RunItemCallback(ret);
    }

    protected override void OnPBItemAchiveResponse(PBCMD code, PBItemAchiveResponse ret) =>
        Post(UIMsg.MsgCode.ShowCollectTipMsg, ret.items);

    protected override void OnProtoBagOverflowResponse(PBCMD code, ProtoBagOverflowResponse ret) =>
        Post(UIMsg.MsgCode.ShowThrowTipMsg, ret.throwItems);

    protected override void OnS2CCilentItemGet(PBCMD code, S2CCilentItemGet ret) =>
        Post(UIMsg.MsgCode.ShowTipMsg, NetActivitySignInData.GetAwardNote(ret.items));

    protected override void OnProtoPlayerUseGiftCodeResponse(PBCMD code, ProtoPlayerUseGiftCodeResponse ret) =>
        Post(UIMsg.MsgCode.UseGiftCode, ret.items);

    protected override void OnProtoEditDepotNameResponse(PBCMD code, ProtoEditDepotNameResponse ret)
    {
        if (!ret.suc || State.HomeData?.GetBuilding<NetHomeBuildBox>(ret.buildSrl) is not { } box)
            return;

        box.BoxName = ret.name;
        Post(UIMsg.MsgCode.BuildBoxChangeTitleSuc, ret.name);
    }

    /// <summary>Whether a container is a box that stands somewhere or a vehicle's.</summary>
    static bool IsBoxOutside(int kind) => (InventoryTypes)kind
        is InventoryTypes.MapBox or InventoryTypes.BuildBox or InventoryTypes.RobBuildBox or InventoryTypes.Car or InventoryTypes.Bike
            or InventoryTypes.ChariotBag;

    /// <summary>The panels that show bags beside something else.</summary>
    static void RefreshBags()
    {
        Post(UIMsg.MsgCode.ClanUpdateDepot);
        Post(UIMsg.MsgCode.RefreshBoxBag);
    }
}
