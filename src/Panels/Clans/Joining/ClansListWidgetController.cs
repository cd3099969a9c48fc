using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.UI.ClanParts;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>Lists the clans, finds them by name, and lets somebody without one apply or found his own.</summary>
public sealed class ClansListWidgetController : ClanView
{
    readonly ClanList list;
    readonly InputField _SearchInput;
    readonly Label _Notice;
    readonly Label _NoResultTips;
    readonly SceneObject _CreateBtn;
    readonly SceneObject _ApplyBtn;
    readonly CreateClanController _CreateClan;
    List<ClansCellCtrl> _CellList = [];
    ProtoBaseGentes? _SelectClanInfo;

    public ClansListWidgetController(SceneObject subWidget) : base(PathDef.Clans.AllClansWidget, subWidget)
    {
        list = new ClanList(_SelfTran, "Right/ClansScrollView");
        list.TurnPages(() => Clans?.PrevInfoPage() ?? false, () => Clans?.NextInfoPage() ?? false);
        _SelfTran.Bind("Right/Bottom/RefreshBtn", RefreshClanListClick);
        _SelfTran.Bind("Right/Bottom/SearchBtn", SearchClanClick);
        _SearchInput = _SelfTran.Find<InputField>("Right/Bottom/SearchInput");
        _SearchInput.Submitted = SearchClanClick;
        _NoResultTips = _SelfTran.Find<Label>("Right/NoResultTips");
        _Notice = _SelfTran.Find<Label>("Left/Notice");
        _CreateBtn = _SelfTran.Bind("Left/CreateBtn", CreateClanClick);
        _ApplyBtn = _SelfTran.Bind("Left/ApplyBtn", ApplyAddClanClick);
        _CreateClan = new CreateClanController(_SelfTran.Find("CreatePanel")!);
    }

    static NetOtherClans? Clans => NetData.Instance.OtherClan;

    public override void OpenSelf()
    {
        if (Clans?.GetClanInfos() is not { } clans)
            return;

        var isFree = NetData.Instance.MainPlayerData is not { IsJoinedClan: true };
        _CreateBtn.SetActive(isFree);
        _ApplyBtn.SetActive(isFree);
        _NoResultTips.Text = Tables.GetString("txt_clan_list_empty");
        _NoResultTips.Object.SetActive(clans.Count == 0);
        _SelectClanInfo = clans.FirstOrDefault();
        _CellList = list.Fill(PathDef.Clans.ClansCell, clans, (cell, clan) => new ClansCellCtrl(cell, clan));
        UpdateSelection();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.SelectClan:
                _SelectClanInfo = msg.Data as ProtoBaseGentes;
                UpdateSelection();
                break;
            case Code.RefreshClansList:
                OpenSelf();
                break;
            case Code.RefreshSearchClansList:
                OpenSelf();
                if (Clans?.GetInfoCount() == 0)
                    _NoResultTips.Text = Tables.GetString("txt_clan_list_search_empty");
                break;
            case Code.RefreshClans:
                _CellList.ForEach(cell => cell.UpdateApplyState());
                ShowApplyBtn();
                break;
        }
    }

    void UpdateSelection()
    {
        _SelfTran.Find<Label>("Left/ClansName").Plain = CutName(_SelectClanInfo?.genName);
        _Notice.Plain = CutNotice(_SelectClanInfo?.notice);
        _SelfTran.Find("Left/NoneChosen")?.SetActive(_SelectClanInfo is null);
        ShowApplyBtn();
        foreach (var cell in _CellList)
            cell.SelectEffect(cell.ClanID == _SelectClanInfo?.genId);
    }

    /// <summary>Whoever has asked may ask again, but needn't.</summary>
    void ShowApplyBtn() => _ApplyBtn.Get<Sprite>()!.SetGrey(_SelectClanInfo is null or { applayState: > 0 });

    void RefreshClanListClick()
    {
        Lobby?.ProtoRefreshGentesListRequest(new());
        StartWait();
        _SearchInput.Text = "";
    }

    void SearchClanClick()
    {
        if (Clans is not { } clans || CheckInput(_SearchInput, int.MaxValue, "") is not { } name)
            return;

        clans.SeachClan(name);
        StartWait();
    }

    void CreateClanClick() => _CreateClan.OpenSelf();

    void ApplyAddClanClick()
    {
        if (_SelectClanInfo is not { } clan)
            ShowTip("txt_clan_need_clan_id_to_join");
        else if (clan.genMemberNum >= clan.memberMaxLimit)
            ShowTip("txt_clan_member_full");
        else
            Lobby?.ProtoJoinGentesApplicationRequest(new() { genId = clan.genId });
    }
}
