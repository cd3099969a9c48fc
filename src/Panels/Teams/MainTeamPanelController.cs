using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The teams that the player could join, and how many wait before the dungeon.</summary>
public sealed class MainTeamPanelController : INUICtrlMsg
{
    const double CountInterval = 10;

    readonly SceneObject selfTr;
    readonly ScrollView sc;
    readonly Table table;
    double startRequestTime = double.MaxValue;

    public MainTeamPanelController(SceneObject uiRoot)
    {
        selfTr = UIUtiliy.Make(PathDef.TeamGroup.TeamPanel, uiRoot);
        sc = selfTr.Find<ScrollView>("ScrollView");
        table = selfTr.Find<Table>("ScrollView/Table");
        selfTr.Find<Button>("closeBtn").Clicked = OnBtnCloseClick;
        selfTr.Find<Button>("refreshBtn").Clicked = OnBtnRefreshClick;
        selfTr.Find<Button>("creatTeamBtn").Clicked = OnBtnCreatTeamClick;
    }

    public int mMapId { get; private set; }

    /// <summary>Asks for the teams of the map before which the player stands.</summary>
    public static void Search() =>
        NetworkManager.Instance.LoginProxy?.ProtoSearchTeamRequest(new() { dungeonId = NetData.Instance.MainPlayerData?.CurMapId ?? 0 });

    public void OpenSelf(List<ProtoTeam> teams)
    {
        if (LocalData.Instance.MapConfig.TryGetValue(NetData.Instance.MainPlayerData?.CurMapId ?? 0, out var map))
        {
            mMapId = map.iMapID;
            selfTr.Find<Label>("mapName").Text = map.sMapName;
            selfTr.Find<Sprite>("mapIcon").Image = map.sMapPicturePath;
        }

        selfTr.Find("signEmpty")!.SetActive(teams.Count == 0);
        CreatTeamList(teams);
        AskForCount();
    }

    public void CloseSelf() => selfTr.Destroy();

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.RefreshWaitTeamMembers, Data: ProtoTeamDungeonMapAwaitResponse answer })
        {
            var count = new NetTeamMapStayPlayerData(answer).StayPlayerNum;
            selfTr.Find<Label>("MapTeamMemnerNumValue").Text = LocalData.Instance.Format("txt_map_team_member_num", count);
        }
    }

    public void OnUpdate()
    {
        if (Time.Real - startRequestTime > CountInterval)
            AskForCount();
    }

    static void OnBtnCloseClick() => Post(UIMsg.MsgCode.CloseMainTeamPanel);

    static void OnBtnRefreshClick() => Search();

    static void OnBtnCreatTeamClick()
    {
        Post(UIMsg.MsgCode.CloseMainTeamPanel);
        Post(UIMsg.MsgCode.ShowCreatTeamRequestPanel, true);
    }

    /// <summary>A full team is not listed.</summary>
    void CreatTeamList(List<ProtoTeam> teams)
    {
        UIUtiliy.ClearEntries(table.Object);
        foreach (var team in teams.Where(team => team.members.Count < TeamAddItemCtrl.mBaseMembersCount))
            new TeamAddItemCtrl(table.Object).Init(team);
        table.Reposition();
        sc.ResetPosition();
    }

    void AskForCount()
    {
        startRequestTime = Time.Real;
        if (mMapId != 0)
            NetworkManager.Instance.LoginProxy?.ProtoTeamDungeonMapAwaitRequest(new() { mapId = mMapId });
    }
}
