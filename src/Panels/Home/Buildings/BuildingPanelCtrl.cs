using Engine;

namespace Zell.UI;

/// <summary>What a building shows beside the player's bags.</summary>
public interface IBuildingInfoCtrl : INUICtrlMsg
{
    void OpenSelf();

    /// <summary>A request was refused, or the link is new: slots that were emptied beforehand show again what is there.</summary>
    void ShowAgain();

    /// <summary>Tells the server the order of the building's items, if it doesn't know it.</summary>
    void SendItemPosRequest()
    {
    }
}

/// <summary>The frame of a building's panel: the bags on the left, the building's own control on the right.</summary>
/// <param name="uiroot">The scene's interface.</param>
/// <param name="widget">The template of the right side.</param>
/// <param name="makeInfo">Makes the building's control from the right side and the drag layer.</param>
/// <param name="openIndex">What a double click in the bags does.</param>
/// <param name="buildSrl">The building that the bags' slots name in their requests.</param>
public abstract class BuildingPanelCtrl<TInfo>(
    SceneObject uiroot,
    string widget,
    Func<SceneObject, SceneObject, TInfo> makeInfo,
    int openIndex = ItemController.BuildProductOpen,
    long buildSrl = 0) : BagPanelCtrl(uiroot, widget, makeInfo: (side, dragPanel) => makeInfo(side, dragPanel))
    where TInfo : class, IBuildingInfoCtrl
{
    protected TInfo Info => (TInfo)SideCtrl!;

    public override void OpenSelf()
    {
        OpenBags(openIndex, buildSrl);
        Info.OpenSelf();
    }

    public override void AppQuit()
    {
        base.AppQuit();
        Info.SendItemPosRequest();
    }
}
