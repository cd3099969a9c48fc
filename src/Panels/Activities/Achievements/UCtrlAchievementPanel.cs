/*
 * Fills a scroll table with a UCtrlAchievementItem for each achievement and passes later changes
 * to the row with the same iAchieveType. The button for taking all merely raises isTakingAll;
 * OnUpdate then claims one row at a time and waits for each answer. OpenSelf appends rows without
 * clearing the list, so it is meant to run once for a panel.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lists the achievements, the nearest first. They keep their places while it is open.</summary>
public sealed class UCtrlAchievementPanel : IFullScreenPanel, INUICtrlMsg
{
    readonly SceneObject myRoot;
    readonly List<UCtrlAchievementItem> AchievementList = [];
    readonly SceneObject takeAll;

    /// <summary>The player has asked for all that there is.</summary>
    bool isTakingAll;

    public UCtrlAchievementPanel(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.Achievement.AchievementPanel, parent);
        myRoot.Find<Button>("Mask").Clicked = myRoot.Find<Button>("CloseBtn").Clicked = CloseSelf;
        takeAll = myRoot.Bind("TakeAllBtn", () => isTakingAll = true);
        myRoot.Find<Label>("Title/TitleLab").Text = LocalData.Instance.GetString("txt_AchievementPanel_Title_TitleLab");
    }

    static NetAchievementData? State => NetData.Instance.NetAchieveData;

    public void OpenSelf()
    {
        var table = myRoot.Find<Table>("ScrollView/Table");
        if (State is { mAchieveList: var achievements })
        {
            // Sorts before the rows are made, since they are created in this order and later
            // messages only refresh them where they stand.
            achievements.Sort(NetAchievementData.SortAchieve);
            AchievementList.AddRange(achievements.Select(achievement => new UCtrlAchievementItem(table.Object, achievement)));
        }

        ShowTakeAll();
        table.Reposition();
        myRoot.Find<ScrollView>("ScrollView").ResetPosition();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.UpdateAchievementItem, Data: int type } && State?.GetAchieveByType(type) is { } achievement)
            AchievementList.Find(cell => cell.AchieveInfoData.mCSVAchieve?.iAchieveType == type)?.ResetContent(achievement);
        ShowTakeAll();
    }

    /// <summary>One comes after the other, until the bags are full.</summary>
    public void OnUpdate()
    {
        // With three claimable rows the first goes out now, and the next once no answer is
        // awaited. The run ends when no row is claimable or TakeAward returns false, as it does
        // for lack of room. Find starts from the top again, so ProcessMsg has to refresh an
        // answered row before the next pick.
        if (isTakingAll && !NetworkManager.Instance.Awaits<ProtoReceiveAchieveRewardResponse>())
            isTakingAll = AchievementList.Find(static cell => cell.CanCetAward)?.TakeAward() == true;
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

    /// <summary>A single one has a button of its own.</summary>
    void ShowTakeAll() => takeAll.SetActive(AchievementList.Count(static cell => cell.CanCetAward) > 1);
}
