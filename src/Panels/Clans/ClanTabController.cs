using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>One tab of the clan panel. Choosing it asks for what its view shows.</summary>
public class ClanTabController : INUICtrlMsg
{
    public const int ClanTabType_Memanber = 1;
    public const int ClanTabType_Donation = 2;
    public const int ClanTabType_Material = 3;
    public const int ClanTabType_Store = 4;
    public const int ClanTabType_Acitivity = 5;
    public const int ClanTabType_Building = 6;
    public const int ClanTabType_List = 7;

    readonly SceneObject _SelfTran;
    readonly Label _TabLabel;
    readonly Sprite icon;
    readonly SceneObject _NormalBg;
    readonly SceneObject _SelectBg;
    readonly SceneObject? _Sign;
    readonly int _TabType;

    protected ClanTabController(SceneObject cell, int tabType)
    {
        _SelfTran = cell;
        _TabType = tabType;
        _TabLabel = cell.Find<Label>("TabLabel");
        icon = cell.Find<Sprite>("Icon");
        _NormalBg = cell.Find<Sprite>("NormalBg").Object;
        _SelectBg = cell.Find<Sprite>("SelectBg").Object;
        _Sign = cell.Find("Sign");
        _Sign?.SetActive(tabType switch
        {
            ClanTabType_Donation => ClansManager.Instance.NewDonate,
            ClanTabType_Acitivity => NetData.Instance is { IsClanCalled: true } or { MyClan.HasUnseenActivity: true },
            _ => false,
        });
        cell.GetOrAdd<Button>().Clicked = TabBtnClick;
        SetLabelContent();
    }

    public static ClanTabController Make(SceneObject column, int tabType) => tabType switch
    {
        ClanTabType_Material => new ClanTabDepot(UIUtiliy.Make(PathDef.Clans.ClanTabCellDepot, column)),
        ClanTabType_Building => new ClanTabController(UIUtiliy.Make(PathDef.Clans.ClanTabCellBuild, column), tabType),
        _ => new ClanTabController(UIUtiliy.Make(PathDef.Clans.ClanTabCell, column), tabType),
    };

    public virtual void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == Code.ClickClanTab)
        {
            var isChosen = (int)msg.Data! == _TabType;
            if (isChosen)
                ClickClanTab();
            SelectEffect(isChosen);
        }
        else if (msg.Code == Code.RefreshDoanteSign && _TabType == ClanTabType_Donation)
        {
            _Sign?.SetActive(!_SelectBg.ActiveSelf);
        }
    }

    public void DestroySelf() => _SelfTran.DestroyNow();

    static void AskForBuildings(IUseItemCallback then) =>
        NetworkManager.Instance.AskLobby<ProtoGentesBuildingListResponse>(then, lobby => lobby.ProtoGentesBuildingListRequest(new()));

    void SetLabelContent()
    {
        var (key, sign) = _TabType switch
        {
            ClanTabType_Memanber => ("txt_clan_tab_members", "sign/person"),
            ClanTabType_Donation => ("txt_ClansDonation_DonateBtn_Lab", "sign/gift"),
            ClanTabType_Material => ("txt_Donation_Warehouse", "sign/cardboard-box"),
            ClanTabType_Store => ("txt_Store_Lab", "sign/shop"),
            ClanTabType_Acitivity => ("txt_Donation_activity_Lab", "sign/crossed-swords"),
            ClanTabType_Building => ("txt_DrawingPanel_buildingLab", "sign/house"),
            _ => ("txt_ClansState", "sign/flag"),
        };
        _TabLabel.Text = LocalData.Instance.GetString(key);
        icon.Image = sign;
    }

    void TabBtnClick()
    {
        if (!_SelectBg.ActiveSelf)
            Post(Code.ClickClanTab, _TabType);
    }

    /// <summary>What an earlier tab still waits for is forgotten. The depot is always asked for, since others fill and empty it.</summary>
    void ClickClanTab()
    {
        NetworkManager.Instance.Forget<ProtoGentesBuildingListResponse>();
        var lobby = NetworkManager.Instance.LoginProxy;
        _Sign?.SetActive(false);
        switch (_TabType)
        {
            case ClanTabType_Memanber:
                lobby?.ProtoGentesInfoRequest(new());
                break;
            case ClanTabType_Donation when NetData.Instance.ClanBuilds is not null:
                new ClanDonationCallBack().Run();
                return;
            case ClanTabType_Donation:
                AskForBuildings(new ClanDonationCallBack());
                break;
            case ClanTabType_Material:
                AskForBuildings(new ClanDepotCallBack());
                break;
            case ClanTabType_Store:
                lobby?.ProtoGentesShopInfoRequest(new() { shopId = NetClanBuilds.Func_Equip });
                break;
            case ClanTabType_Acitivity:
                NetData.Instance.MyClan?.MarkActivitiesSeen();
                Post(Code.RefreshClansRedSign);
                AskForBuildings(new ClanEventsCallBack());
                lobby?.ProtoGentesActivityRequest(new());
                break;
            case ClanTabType_Building:
                lobby?.ProtoGentesBuildingListRequest(new());
                break;
            default:
                lobby?.ProtoGentesListRequest(new());
                break;
        }

        StartWait();
    }

    void SelectEffect(bool isSelected)
    {
        _SelectBg.SetActive(isSelected);
        _NormalBg.SetActive(!isSelected);
        icon.Color = _TabLabel.Color = TabInk.Of(isSelected);
    }

    /// <summary>The events open with the answer to the next request. They only need to know by then what stands.</summary>
    sealed class ClanEventsCallBack : IUseItemCallback
    {
        public void Run()
        {
        }
    }

    sealed class ClanDonationCallBack : IUseItemCallback
    {
        public void Run() => Post(Code.OpenClansDonation);
    }

    sealed class ClanDepotCallBack : IUseItemCallback
    {
        public void Run() => Post(Code.OpenDonationMaterialWeight);
    }
}
