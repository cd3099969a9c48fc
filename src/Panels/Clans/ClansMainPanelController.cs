using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The clan panel: a column of tabs beside one view. A tab asks the server, and the answer brings its view.</summary>
public sealed class ClansMainPanelController : NUISubController, IFullScreenPanel
{
    readonly SceneObject _SelfTran;
    readonly SceneObject _SubWidget;
    readonly SceneObject _UIRoot;
    readonly Table _ClanTabTable;
    readonly ContributionDisplay _DonationStoreValue;
    readonly List<ClanTabController> _TabList = [];

    /// <summary>The building before which the player has opened the panel; null elsewhere.</summary>
    readonly NetClanBuilding? building;
    ClanView? _PreviewClans;

    /// <summary>The tab that was chosen last.</summary>
    int chosenTab;

    public ClansMainPanelController(SceneObject uiRoot, NetClanBuilding? building)
    {
        this.building = building;
        _UIRoot = uiRoot;
        _SelfTran = UIUtiliy.Make(PathDef.Clans.ClansFullPanel, uiRoot);
        _SelfTran.Find<Button>("RightTop/BtnClose").Clicked = OnBtnCloseClick;
        _SubWidget = _SelfTran.Find("SubWidget")!;
        AddCtrl(new CharacterGoldCtrl(_SelfTran.Find("LeftTop")!));
        _DonationStoreValue = new ContributionDisplay(_SelfTran.Find("LeftTop/CharacterDonation")!);
        _ClanTabTable = _SelfTran.Find<Table>("TabTable");
    }

    public bool OutlivesLinks => true;

    public void OpenSelf()
    {
        Post(Code.ShowMainMenuPanel, false);
        _DonationStoreValue.Hide();
        InitTabs();
        NetData.Instance.NetAllDiaryData?.TriggerTask(
            NetDiaryChapterData.CompleteType_OpenFunctionPanel, NetDiaryChapterData.CompleteParameter_OpenClan);
    }

    public void CloseSelf()
    {
        NetworkManager.Instance.Forget<ProtoGentesBuildingListResponse>();
        Settings.Current.Save();
        _SelfTran.Destroy();
        Post(Code.ShowMainMenuPanel, true);
        Post(Code.UnRegisterCtrl, this);
        Post(Code.RefreshClansRedSign);
    }

    public void AppQuit()
    {
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case Code.ClickClanTab:
                chosenTab = (int)msg.Data!;
                break;
            case Code.StateRenewed:
                Post(Code.ClickClanTab, chosenTab);
                break;
            case Code.OpenClansList:
                Show(() => new ClansListWidgetController(_SubWidget));
                break;
            case Code.OpenClansInfo:
                Show(() => new ClansInfoWidgetController(_UIRoot, _SubWidget));
                break;
            case Code.PostClanCreate:
                InitTabs();
                Show(() => new ClansInfoWidgetController(_UIRoot, _SubWidget));
                break;
            case Code.ExitClans or Code.KickedOutByLeader:
                InitTabs();
                Post(Code.ClickClanTab, ClanTabController.ClanTabType_List);
                break;
            case Code.JoinClanSuccess:
                InitTabs();
                break;
            case Code.OpenClansDonation:
                Show(() => new ClansDonationWidgetController(_SubWidget));
                break;
            case Code.DissolveClans:
                CloseSelf();
                break;
            case Code.OpenDonationMaterialWeight:
                Show(() => new ClansDonationMaterialController(_SubWidget, _DonationStoreValue));
                break;
            case Code.OpenDonstionStoreWeight:
                Show(() => new ClansDonationStoreWeightCtroller(_SubWidget, _DonationStoreValue));
                break;
            case Code.OpenClansBuildWeight:
                Show(() => new ClansBuildWeightController(_UIRoot, _SubWidget));
                break;
            case Code.OpenClansActivityWeight when chosenTab == ClanTabController.ClanTabType_Acitivity
                && _PreviewClans is not ClansActivityWeightController:
                Show(() => new ClansActivityWeightController(_SubWidget));
                break;
            case Code.ShowIntroducePublish:
                _ = new IntroducePublishCtrl(_SelfTran, (PublishDescData)msg.Data!);
                break;
        }
    }

    void OnBtnCloseClick() => CloseSelf();

    /// <summary>A member has all tabs; anybody else only the list of clans.</summary>
    void InitTabs()
    {
        foreach (var tab in _TabList)
        {
            RemoveCtrl(tab);
            tab.DestroySelf();
        }

        _TabList.Clear();
        var first = NetData.Instance.MainPlayerData is { IsJoinedClan: true }
            ? ClanTabController.ClanTabType_Memanber
            : ClanTabController.ClanTabType_List;
        for (var type = first; type <= ClanTabController.ClanTabType_List; type++)
        {
            _TabList.Add(ClanTabController.Make(_ClanTabTable.Object, type));
            AddCtrl(_TabList[^1]);
        }

        // A clan that defends its buildings has no time for its list of members.
        Post(Code.ClickClanTab, TabOf(building)
            ?? (NetData.Instance is { IsClanCalled: true, MyClan: not null } ? ClanTabController.ClanTabType_Acitivity : first));
        _ClanTabTable.Reposition();
    }

    /// <summary>What a building is for; of a ruin, how it is raised.</summary>
    static int? TabOf(NetClanBuilding? building) => building?.Data switch
    {
        null => null,
        { iFuncLv: > 0, iFuncID: NetClanBuilds.Func_Depot } => ClanTabController.ClanTabType_Material,
        { iFuncLv: > 0, iFuncID: NetClanBuilds.Func_Weapon or NetClanBuilds.Func_Equip } => ClanTabController.ClanTabType_Store,
        _ => ClanTabController.ClanTabType_Building,
    };

    void Show(Func<ClanView> make)
    {
        ClearPreviewWidget();
        _PreviewClans = make();
        AddCtrl(_PreviewClans);
        _PreviewClans.OpenSelf();
    }

    void ClearPreviewWidget()
    {
        if (_PreviewClans is null)
            return;

        _DonationStoreValue.Hide();
        RemoveCtrl(_PreviewClans);
        _PreviewClans.CloseSelf();
    }
}
