using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The diary on the heads-up display: the long button at the left edge, and the book that it opens.</summary>
public sealed class FieldDiary : DiaryHolder
{
    readonly MainMenuPanelCtrl menu;
    DiaryBtnCtrl? mDiaryBtnCtrl;

    public FieldDiary(MainMenuPanelCtrl menu) : base(menu._UIRoot)
    {
        this.menu = menu;
        if (NetData.Instance is not { MainPlayerData.CurMapType: not (MapTypes.TeamMap or MapTypes.ClanActivity), NetAllDiaryData: { } diary }
            || !diary.IsNeedShow())
            return;

        var button = UIUtiliy.Make(PathDef.MainCity.DiaryLeftLong, menu.GetMainCityObj().Find("Left")).Find("DiaryBtn")!;
        mDiaryBtnCtrl = new DiaryBtnCtrl(button, DiaryBtnCtrl.MainMenuOffset);
        menu.SetModule(NetGuideConst.DairyBtn, button);
        mDiaryBtnCtrl.RefreshInfo(false);
    }

    /// <summary>
    /// Tells why the book doesn't open in company, and what it says: how a chapter has ended, or the next task, unless that needs its pictures.
    /// </summary>
    public static void StayShut()
    {
        var diary = NetData.Instance.NetAllDiaryData;
        if (diary?.GetChapterData(diary.GetFirstCanReceiveChapter()) is { mCharacterParseData.mCSVDiaryChapter: { } finished } chapter)
            ShowTip("txt_diary_gift_waits", finished.sChapterName, LocalData.Instance.GetString($"txt_diary_end_{chapter.mChapterId}"));
        else if (diary?.CurrentTask is { mIsComplete: false, mTaskData.mCSVDiaryTask: { sDescParameter: "" } next })
            ShowTip("txt_diary_from_memory", next.sSimpleTip, next.sTaskDesc);
        else
            ShowTip("txt_diary_stays_shut");
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        mDiaryBtnCtrl?.OnSelfUpdate();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code, msg.Data)
        {
            case (Code.RefreshTaskInfo, _):
                mDiaryBtnCtrl?.RefreshInfo(true);
                break;
            case (Code.RefreshChapterRewardReceiveState, _) or (Code.ShowDiaryPanel, false)
                or (Code.ShowMainMenuPanel or Code.ShowMainMenuPanelUI, true):
                mDiaryBtnCtrl?.RefreshInfo(false);
                break;
            case (Code.DestroyDiaryBtn, _):
                mDiaryBtnCtrl?.HideSelf();
                mDiaryBtnCtrl = null;
                break;
            case (Code.EnterNearDead or Code.PlayerDead, _):
                mDiaryPanelCtrl?.OnBtnCloseClick();
                break;
        }

        base.ProcessMsg(msg);
    }

    /// <summary>The guide's hand waits while the book lies over the display.</summary>
    protected override void OnShown(bool isOpen)
    {
        if (isOpen)
            FieldUIController.ShowingPanels.Remove(NetGuideConst.MainMenuPanel);
        else if (menu.GetMainCityObj().ActiveSelf)
            FieldUIController.ShowingPanels.Add(NetGuideConst.MainMenuPanel);
    }
}
