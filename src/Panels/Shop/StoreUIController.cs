using Engine;
using SDK;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The store: its tabs, the player's money, and whatever the chosen tab sells.</summary>
public sealed class StoreUIController : NUISubController, IFullScreenPanel
{
    const int NoSubTab = -1;

    /// <summary>How dark it is when people lock their doors.</summary>
    const float Dusk = 0.5f;

    readonly SceneObject _UIRoot;
    readonly SceneObject _SelfTran;
    readonly SceneObject _SubWidget;
    readonly List<StoreTabController> tabList = [];
    readonly int _CurSubTabType;
    readonly SceneObject coppers;
    readonly Label remark;
    int _CurTabType;
    IStoreContent? _CurPanel;
    NetStoreData? shownData = NetData.Instance.NetStoreData;

    // These two keep their shelf while another tab is shown.
    StoreCommonController? storeCommonController;
    StoreExchangeCtrl? _mStoreExchangeCtrl;

    public StoreUIController(SceneObject uiRoot, int tab, int subTab)
    {
        _UIRoot = uiRoot;
        _CurTabType = tab;
        _CurSubTabType = subTab;
        _SelfTran = UIUtiliy.Make(PathDef.Store.StorePanel, uiRoot);
        _SubWidget = _SelfTran.Find("SubWidget")!;
        _SelfTran.Find<Label>("RightTop/BtnClose/CloseLabel").Text = "txt_Btnclose_lab";
        _SelfTran.Find<Button>("RightTop/BtnClose").Clicked = OnBtnCloseClick;
        var money = _SelfTran.Find("LeftTop")!;
        AddCtrl(new CharacterGoldCtrl(money));
        AddCtrl(new CharacterCopperCtrl(money));
        coppers = money.Find("CharacterCoppers")!;
        remark = _SelfTran.Find<Label>("Keeper/Remark");
        MakeTabs(_SelfTran.Find<Table>("TabTable"));

        var memberPage = World.Current.Get<PlatformConfig>().MemberPage;
        var member = _SelfTran.Find<Button>("BtnMember");
        member.Object.SetActive(memberPage != "");
        member.Clicked = () => Device.Current.OpenAddress(memberPage);
    }

    public bool OutlivesLinks => true;

    public void OpenSelf()
    {
        NetData.Instance.NetStoreData?.OnStoreOpened();
        Post(UIMsg.MsgCode.ShowMainMenuPanel, false);
        InitStoreCell(_CurSubTabType);
        NetData.Instance.NetAllDiaryData?.TriggerTask(
            NetDiaryChapterData.CompleteType_OpenFunctionPanel, NetDiaryChapterData.CompleteParameter_OpenStore);
        FieldUIController.ShowingPanels.Add(NetGuideConst.ShopPanel);
    }

    public void CloseSelf()
    {
        FieldUIController.ShowingPanels.Remove(NetGuideConst.ShopPanel);
        NetData.Instance.NetStoreData?.OnStoreClosed();
        Tooltip.HideCurrent();
        _SelfTran.Destroy();

        // A player who has only opened a box may think that he has what was in it.
        if (NetData.Instance.SuplyBox?.lBox.Find(static box => box.BoxState == DepotSuppyBoxInfo.NotTook) is { } open)
            ShowTip("txt_SupplyBox_open", open.Data.sName);
    }

    public void AppQuit()
    {
    }

    /// <summary>After a lost link the state is new and knows only the tables: what is shown is no longer what would be paid.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        ShowRemark();
        if (NetData.Instance.NetStoreData is not { } data || data == shownData)
            return;

        shownData = data;
        data.OnStoreOpened();
        InitStoreCell(NoSubTab);
        CharacterGoldCtrl.AwakeRequestGoods();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case UIMsg.MsgCode.ShowStoreListByType:
                _CurTabType = (int)msg.Data!;
                InitStoreCell(NoSubTab);
                foreach (var tab in tabList)
                    tab.Select(_CurTabType);
                break;
            case UIMsg.MsgCode.RefreshStoreTabRedSign:
                foreach (var tab in tabList)
                    tab.RefreshRedSign((int)msg.Data!);
                break;
            case UIMsg.MsgCode.ShowIntroducePublish:
                _ = new IntroducePublishCtrl(_SelfTran, (PublishDescData)msg.Data!);
                break;
        }
    }

    void MakeTabs(Table tableTab)
    {
        if (!GameDefine.IsBlockedPay && NetData.Instance.NetStoreData is { GiftBoxTabs.Count: > 0 })
            Add(NetStoreTabs.TabSpecial);
        Add(NetStoreTabs.TabMarket);
        Add(NetStoreTabs.TabSupply);
        AddCtrl(tabList[^1]);
        if (!GameDefine.IsBlockedPay)
            Add(NetStoreTabs.TabRecharge);
        Add(NetStoreTabs.TabCompound);
        tableTab.Reposition();

        void Add(int tab) => tabList.Add(new(tableTab.Object, tab, tab == _CurTabType));
    }

    /// <summary>Whoever keeps the shop says what is for sale, or why she hands out nothing now.</summary>
    void ShowRemark() => remark.Text = Danger.IsHunted() ? "txt_store_hunted"
        : SunLightSwitcher.Darkness > Dusk ? "txt_store_remark_night"
        : _CurPanel?.Remark ?? "";

    void InitStoreCell(int subTab)
    {
        coppers.SetActive(_CurTabType == NetStoreTabs.TabCompound);
        if (_CurPanel is not null)
        {
            Tooltip.HideCurrent();
            _CurPanel.CloseSelf();
            RemoveCtrl(_CurPanel);
        }

        switch (_CurTabType)
        {
            case NetStoreTabs.TabMarket:
                storeCommonController?.SwitchSelfTab();
                _CurPanel = storeCommonController ??= new(_UIRoot, _SubWidget, _CurSubTabType);
                break;
            case NetStoreTabs.TabCompound:
                _mStoreExchangeCtrl?.SwitchSelfTab();
                _CurPanel = _mStoreExchangeCtrl ??= new(_SubWidget, _CurSubTabType);
                break;
            default:
                _CurPanel = MakeContent(subTab);
                break;
        }

        if (_CurPanel is not null)
            AddCtrl(_CurPanel);
        ShowRemark();
    }

    IStoreContent? MakeContent(int subTab) => _CurTabType switch
    {
        NetStoreTabs.TabSpecial => new StoreGiftBoxController(_UIRoot, _SubWidget, subTab),
        NetStoreTabs.TabSupply => new StoreDepotBoxController(_UIRoot, _SubWidget),
        NetStoreTabs.TabRecharge => new StoreRechargeController(_UIRoot, _SubWidget),
        _ => null,
    };

    void OnBtnCloseClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.ShowMainMenuPanel, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }
}
