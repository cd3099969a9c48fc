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
        if (NetData.Instance.MainPlayerData is not { CurMapType: not (MapTypes.TeamMap or MapTypes.ClanActivity) }
            || NetData.Instance.NetAllDiaryData?.IsNeedShow() != true)
            return;

        var button = UIUtiliy.Make(PathDef.MainCity.DiaryLeftLong, menu.GetMainCityObj().Find("Left")).Find("DiaryBtn")!;
        mDiaryBtnCtrl = new DiaryBtnCtrl(button, DiaryBtnCtrl.MainMenuOffset);
        menu.SetModule(NetGuideConst.DairyBtn, button);
        mDiaryBtnCtrl.RefreshInfo(false);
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
