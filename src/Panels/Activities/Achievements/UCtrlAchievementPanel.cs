using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists the achievements, the nearest first. They keep their places while it is open.</summary>
public sealed class UCtrlAchievementPanel : IFullScreenPanel, INUICtrlMsg
{
    readonly SceneObject myRoot;
    readonly List<UCtrlAchievementItem> AchievementList = [];

    public UCtrlAchievementPanel(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.Achievement.AchievementPanel, parent);
        myRoot.Find<Button>("Mask").Clicked = myRoot.Find<Button>("CloseBtn").Clicked = CloseSelf;
        myRoot.Find<Label>("Title/TitleLab").Text = LocalData.Instance.GetString("txt_AchievementPanel_Title_TitleLab");
    }

    static NetAchievementData? State => NetData.Instance.NetAchieveData;

    public void OpenSelf()
    {
        var table = myRoot.Find<Table>("ScrollView/Table");
        if (State is { mAchieveList: var achievements })
        {
            achievements.Sort(NetAchievementData.SortAchieve);
            AchievementList.AddRange(achievements.Select(achievement => new UCtrlAchievementItem(table.Object, achievement)));
        }

        table.Reposition();
        myRoot.Find<ScrollView>("ScrollView").ResetPosition();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.UpdateAchievementItem, Data: int type } && State?.GetAchieveByType(type) is { } achievement)
            AchievementList.Find(cell => cell.AchieveInfoData.mCSVAchieve?.iAchieveType == type)?.ResetContent(achievement);
    }

    public void OnUpdate()
    {
    }

    public void AppQuit()
    {
    }

    public void CloseSelf()
    {
        Post(UIMsg.MsgCode.ShowMainMenuPanelUI, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        myRoot.Destroy();
    }
}
