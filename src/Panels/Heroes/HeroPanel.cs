using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The heroes' panel: a frame around the team, the errands or the heroes themselves.</summary>
public sealed class HeroPanel : NUISubController, IFullScreenPanel
{
    readonly SceneObject trans_my;
    readonly List<HeroTabItem> mTabList = [];
    EHeroPanelType mCurTab;
    IFullScreenPanel? shown;

    /// <summary>The only tab that is kept while another is shown.</summary>
    HeroDetailsPanel? details;

    public HeroPanel(SceneObject uiRoot, EHeroPanelType tab)
    {
        mCurTab = tab;
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroPanel, uiRoot);
        trans_my.Find<Button>("RightTop/BtnClose").Clicked = CloseSelf;
        InitTab();
        ItemTipsSlots.AddRange([ItemController.ItemTips_Hero_Describe, ItemController.ItemTips_Hero_Skill]);
    }

    public void OpenSelf()
    {
        RefreshSubPanel(mCurTab);
        FieldUIController.ShowingPanels.Add(NetGuideConst.HeroPanel);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg is { Code: Code.RefreshHeroTabState, Data: EHeroPanelType tab })
            RefreshSubPanel(tab);
        else if (msg.Code == Code.UpdatePlayerGold)
            RefreshPanelInfo();
    }

    public void AppQuit()
    {
    }

    public void CloseSelf()
    {
        CloseAllSubPanel();
        FieldUIController.ShowingPanels.Remove(NetGuideConst.HeroPanel);
        trans_my.Destroy();
        Post(Code.ShowMainMenuPanel, true);
        Post(Code.UnRegisterCtrl, this);
    }

    void InitTab()
    {
        var table = trans_my.Find<Table>("TabTable");
        mTabList.AddRange(Enum.GetValues<EHeroPanelType>().Select(type => new HeroTabItem(table.Object, type)));
        mTabList.ForEach(AddCtrl);
        table.Reposition();
    }

    void RefreshTabState(EHeroPanelType tab) => mTabList.ForEach(item => item.ChangeTabState(tab));

    void RefreshSubPanel(EHeroPanelType tab)
    {
        CloseAllSubPanel();
        mCurTab = tab;
        RefreshTabState(tab);
        shown = tab switch
        {
            EHeroPanelType.Team => new HeroTeamWidget(trans_my),
            EHeroPanelType.Task => new Team.HeroTaskWidget(trans_my),
            _ => details ??= new HeroDetailsPanel(trans_my, CloseSelf),
        };
        shown.OpenSelf();
        AddCtrl(shown);
        RefreshPanelInfo();
    }

    void CloseAllSubPanel()
    {
        if (shown is null)
            return;

        shown.CloseSelf();
        RemoveCtrl(shown);
        shown = null;
    }

    void RefreshPanelInfo()
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return;

        trans_my.Find<Label>("LeftTop/Gold/GetLabel").Text = player.GGold.ToString(CultureInfo.InvariantCulture);
        trans_my.Find<Label>("LeftTop/Silver/GetLabel").Text = player.Silver.ToString(CultureInfo.InvariantCulture);
    }
}
