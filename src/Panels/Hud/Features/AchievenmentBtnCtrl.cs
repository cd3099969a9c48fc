using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens the achievements.</summary>
public sealed class AchievenmentBtnCtrl : MenuButton
{
    public AchievenmentBtnCtrl(SceneObject parentTr)
        : base(parentTr, PathDef.MainCity.MainMenuAchievement, "txt_AchievementPanel_Title_TitleLab") =>
        RefreshRedSign();

    public static void OpenAchievementPanel() => Post(UIMsg.MsgCode.OpenAchievementPanel);

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshAchievementRedSign)
            RefreshRedSign();
        else if (msg.Code == UIMsg.MsgCode.FriendBuildingDone && State.MyHomeData is { SignalTowerOpened: true })
            EnableShow(true);
    }

    protected override void OnPressed() => OpenAchievementPanel();

    void RefreshRedSign() => EnableShowRedSign(State.NetAchieveData is { ShowAchieveRedSign: true });
}
