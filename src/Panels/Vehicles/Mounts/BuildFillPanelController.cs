using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside something in pieces. The panel closes when it has become whole.</summary>
public sealed class BuildFillPanelController(SceneObject uiroot, long inMapSrl) : BuildingPanelCtrl<BuildFillItemInfoCtrl>(
    uiroot, PathDef.BuildProduction.FillItemWidget, (side, drag) => new(side, drag, inMapSrl))
{
    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.BuildFillSuccess)
            OnBtnCloseClick();
    }
}
