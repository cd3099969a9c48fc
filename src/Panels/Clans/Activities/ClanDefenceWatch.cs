using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>
/// Puts the box about the defence on the display when there is one, also if it began before the display was made. Markers point at those
/// who attack.
/// </summary>
public sealed class ClanDefenceWatch : INUICtrlMsg
{
    readonly SceneObject display;
    ClansHintWeightCtrl? hint;

    public ClanDefenceWatch(SceneObject display)
    {
        this.display = display;
        if (NetData.Instance is { MainPlayerData.IsClanActivityMap: true, ClanBuilds.ActivityMaxMobWave: > 0 })
            Show();
    }

    public void OnUpdate() => hint?.OnUpdate();

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.ClanBuildingActivitiyInfo)
            Show();
    }

    void Show()
    {
        if (hint is null)
            Post(UIMsg.MsgCode.ShowMonsterMarkers);
        (hint ??= new ClansHintWeightCtrl(display)).ResetInfo();
    }
}
