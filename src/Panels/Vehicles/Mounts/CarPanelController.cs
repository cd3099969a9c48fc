using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside the car or the plane.</summary>
public sealed class CarPanelController(SceneObject uiroot, NetHomeBuildCar car) : BuildingPanelCtrl<DriveCarCtrl>(
    uiroot, PathDef.BuildProduction.CarWidget, (side, drag) => new(side, drag, car), ItemController.BuildCarOpen, car.BuildSrl);

/// <summary>The car's luggage, its tank, and the cans that wait to be poured in.</summary>
public sealed class DriveCarCtrl(SceneObject root, SceneObject dragPanel, NetHomeBuildCar buildCar)
    : MountInfoCtrl<NetHomeBuildCar>(root, dragPanel, buildCar, InventoryTypes.Car)
{
    const float Faint = 0.5f;

    readonly Sprite _GasDefaultIcon = root.Find<Sprite>("GasItem/DefaultIcon");
    readonly SceneObject _GasHeighLight = root.Find("GasItem/TipBorder")!;
    readonly Sprite _GasLineFill = root.Find<Sprite>("GasLineFill");
    readonly Label _GasLabel = root.Find<Label>("GasLabel");
    readonly SceneObject fill = root.Find("FillGasBtn")!;
    readonly GasItemController _GasItem = ItemController.Make<GasItemController>(root.Find("GasItem")!);

    public override void OpenSelf()
    {
        var car = Mount;
        fill.Get<Button>()!.Clicked = OnAddGasClick;
        fill.Find<Label>("Label").Text = "txt_CarWidget_FillGasLab";
        fill.SetActive(IsMine);
        _GasHeighLight.SetActive(false);
        if (LocalData.Instance.ItemAll.TryGetValue(car.GasItemId, out var fuel))
        {
            _GasDefaultIcon.Image = fuel.sIconPath;
            _GasDefaultIcon.Alpha = Faint;
        }
        else
            MyLog.LogError($"载具的汽油的道具id不存在={car.GasItemId}");
        _GasItem.InitItemCtrl(_DragPanel, _GasItem.Object.Parent!, car.BuildSrl, car.GasItemId);
        base.OpenSelf();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.OnSlotHeighLight)
            _GasHeighLight.SetActive(msg.Data is int id and > 0 && id == Mount.GasItemId);
        else if (msg.Code is UIMsg.MsgCode.RefreshPocket or UIMsg.MsgCode.RefreshExtraBag)
            ShowWhetherCansAreLeft();
    }

    protected override void Refresh()
    {
        base.Refresh();
        var car = Mount;
        _GasDefaultIcon.Object.SetActive(car.GasItem is null);
        _GasItem.Refresh(car.GasItem);
        _GasLineFill.Fill = car.GasMax > 0 ? car.CurGasNumber / (float)car.GasMax : 0;
        _GasLabel.Text = $"{car.CurGasNumber}/{car.GasMax}";
        ShowWhetherCansAreLeft();
    }

    void ShowWhetherCansAreLeft()
    {
        var hasCans = Mount.CansAtHand > 0 || NetData.Instance.GetStockCount(Mount.GasItemId) > 0;
        fill.Get<Sprite>()?.SetGrey(!hasCans || !Mount.HasRoomForCan);
        if (hasCans && fill.GetAbove<UIRoot>() is { } screen)
            UIPopUpMessage.TakeBack(screen.Object, LocalData.Instance.GetString("txt_server_no_can"));
    }

    void OnAddGasClick()
    {
        if (Mount.IsFullGas)
            ShowTip("txt_Gas_is_full");
        else
            NetworkManager.Instance.MapProxy?.ProtoAddFuelToTransportationRequest(new() { buildSrl = Mount.BuildSrl });
    }
}
