using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside the bicycle.</summary>
public sealed class BikePanelController(SceneObject uiroot, NetHomeBuildBike bike) : BuildingPanelCtrl<BikeInfoCtrl>(
    uiroot, PathDef.BuildProduction.BikeWidget, (side, drag) => new(side, drag, bike), ItemController.BuildCarOpen, bike.BuildSrl);

/// <summary>The bicycle's luggage, its wear, and the parts that mend it.</summary>
public sealed class BikeInfoCtrl(SceneObject root, SceneObject dragPanel, NetHomeBuildBike buildBike)
    : MountInfoCtrl<NetHomeBuildBike>(root, dragPanel, buildBike, InventoryTypes.Bike)
{
    const float LowDurability = 0.3f;

    readonly Button _FixBtn = root.Find<Button>("FixBtn");
    readonly Sprite _BikeDurability = root.Find<Sprite>("BikeLineFill");
    readonly Label _DurabilityValue = root.Find<Label>("DurabilityLabel");
    readonly PartSlots<BuildBikeItemController> _FixItemList = [];

    /// <summary>Null at home, where all luggage counts as it is.</summary>
    NetInvenBox? LuggageOut => NetData.Instance.HomeData is { IsMyHome: true } ? null : Mount.ItemBox;

    bool IsReady => Mount is { IsWorn: true, FixRecipe: { } recipe } && recipe.IsReady(LuggageOut);

    public override void OpenSelf()
    {
        _SelfTran.Find<Label>("BikeLabel").Text = "txt_NoDuriable_Bike_durable";
        _FixBtn.Clicked = OnFixClick;
        _FixItemList.Build(_SelfTran.Find("FixItemList")!, "FixItem", Mount.FixRecipe, _DragPanel, Mount.BuildSrl);
        foreach (var path in (string[])["How", "FixItemList", "FixBtn"])
            _SelfTran.Find(path)!.SetActive(IsMine);
        base.OpenSelf();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.OnSlotHeighLight)
            _FixItemList.Highlight((int)msg.Data!);
        else if (msg.Code is UIMsg.MsgCode.RefreshPocket or UIMsg.MsgCode.RefreshExtraBag)
            RefreshBuildBikeInfo();
    }

    protected override void Refresh()
    {
        base.Refresh();
        RefreshBuildBikeInfo();
    }

    void RefreshBuildBikeInfo()
    {
        var bike = Mount;
        foreach (var (id, slot, _) in _FixItemList)
        {
            var needed = bike.FixRecipe!.GetNeedItemCount(id);
            slot.InitItemIcon(id, needed, bike.FixRecipe.GetFillItemNumber(id));
            if (bike.IsWorn)
                slot.RefreshItemCount(needed, bike.FixRecipe.CountReady(id, LuggageOut));
        }

        _SelfTran.Find<Label>("How").Text = IsReady ? "txt_mount_mend_ready" : "txt_mount_mend_how";
        _FixBtn.Object.Get<Sprite>()?.SetGrey(!IsReady);
        ChangeDurablilityColor(bike);
    }

    void ChangeDurablilityColor(NetHomeBuildBike bike)
    {
        _BikeDurability.Color = bike.Percent <= LowDurability ? LocalData.EquipDurabilityRed : LocalData.EquipDurabilityOrange;
        _BikeDurability.Fill = bike.Percent;
        _DurabilityValue.Text = bike.PercentStr;
    }

    void OnFixClick()
    {
        if (!Mount.IsWorn)
        {
            ShowTip("txt_server_nothing_to_mend");
        }
        else if (IsReady)
        {
            StartWait();
            NetworkManager.Instance.MapProxy?.ProtoRepairHomeBikeRequest(new() { buildSrl = Mount.BuildSrl });
        }
    }
}
