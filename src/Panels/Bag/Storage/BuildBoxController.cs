using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside a storage box of a home.</summary>
public sealed class BuildBoxController : BagPanelCtrl
{
    readonly BuildBoxBagCtrl _BuildBoxBagCtrl;
    readonly BuildBoxTagController _BuildBoxTagCtrl;
    readonly long _InMapSrl;

    public BuildBoxController(SceneObject uiroot, long inMapSrl) : base(uiroot, PathDef.CharacterBag.BuildBoxWidget, canArrange: false)
    {
        _InMapSrl = inMapSrl;
        _BuildBoxBagCtrl = new BuildBoxBagCtrl(Side, _DragPanel, inMapSrl);
        _BuildBoxTagCtrl = new BuildBoxTagController(_SelfTran, inMapSrl);
        AddCtrl(_BuildBoxBagCtrl);
        AddCtrl(new InventoryBtnReplenish(_SelfTran.Find("BagWidget")!, inMapSrl, Kind));
        AddCtrl(new InventoryBtnTakeAll(Side, inMapSrl, Kind));
        AddCtrl(new InventoryBtnCollect(Side, inMapSrl, Kind));
        AddCtrl(_BuildBoxTagCtrl);
    }

    /// <summary>In his own crates a player may have what heals him.</summary>
    public override bool ServesFights => Kind == InventoryTypes.BuildBox;

    /// <summary>What the boxes of the home that is shown are to the server.</summary>
    internal static InventoryTypes Kind =>
        NetData.Instance.HomeData is RobNetHomeLand ? InventoryTypes.RobBuildBox : InventoryTypes.BuildBox;

    public override void OpenSelf()
    {
        OpenBags(ItemController.BuildBoxOpen, _InMapSrl);
        _BuildBoxBagCtrl.OpenSelf();
        _BuildBoxTagCtrl.OpenSelf();
    }

    public override void AppQuit()
    {
        base.AppQuit();
        _BuildBoxBagCtrl.SendItemPosRequest();
    }
}
