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

    bool _IsFinished => Mount.FixRecipe?.IsFinished() == true;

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
            slot.InitItemIcon(id, bike.FixRecipe!.GetNeedItemCount(id), bike.FixRecipe.GetFillItemNumber(id));
        _FixBtn.Object.Get<Sprite>()?.SetGrey(!_IsFinished);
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
        if (!_IsFinished)
            return;

        StartWait();
        NetworkManager.Instance.MapProxy?.ProtoRepairHomeBikeRequest(new() { buildSrl = Mount.BuildSrl });
    }
}
