using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lets the players who wait before a dungeon pass by in a row, and asks the lobby now and then who they are.</summary>
public sealed class TeamMapStayPlayerListCtrl(SceneObject info)
{
    const double AddTime = 1.5;
    const double RequestTime = 10;
    const double StepTime = 0.05;
    const float Step = 17;
    const float RowWidth = 170;
    const float FirstPlace = -210;

    /// <summary>With more than this many the row moves on.</summary>
    const int MostAtRest = 2;

    readonly ScrollView scPlayers = info.Find<ScrollView>("ScrollViewPlayers");
    readonly Label teamMemberNum = info.Find<Label>("MapTeamMemnerNumValue");
    readonly Queue<TeamMapStayPlayerCtrl> stayPlayers = [];
    readonly HashSet<long> stayDict = [];
    NetTeamMapStayPlayerData? stayPlayerData;
    double startTime = double.MaxValue;
    double startRequestTime = double.MaxValue;
    double moveStartTime = double.MaxValue;
    float moveOffset;
    float moved;
    int index;

    public int mMapId { get; private set; }

    public void Init(int mapId)
    {
        mMapId = mapId;
        startTime = Time.Real;
        Ask();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is not { Code: UIMsg.MsgCode.RefreshWaitTeamMembers, Data: ProtoTeamDungeonMapAwaitResponse answer })
            return;

        if (stayPlayerData is null)
            stayPlayerData = new NetTeamMapStayPlayerData(answer);
        else
            stayPlayerData.RefreshInfos(answer);
        teamMemberNum.Text = TextFormat.Fill(LocalData.Instance.GetString("txt_map_team_member_num"), stayPlayerData.StayPlayerNum);
        if (stayPlayerData.StayPlayerNum == 0)
            ClearData();
    }

    public void OnUpate()
    {
        if (Time.Real - startTime > AddTime)
        {
            startTime = moveStartTime = Time.Real;
            PlayAddAnimation();
        }

        if (stayPlayers.Count > MostAtRest)
            MoveOn();
        if (Time.Real - startRequestTime > RequestTime)
            Ask();
    }

    public void PlayAddAnimation()
    {
        if (stayPlayerData?.GetStayPlayer() is not { } player || !stayDict.Add(player.playerId))
            return;

        var row = new TeamMapStayPlayerCtrl(scPlayers.Object);
        row.RefreshInfo(player);
        row.SetBasePos(new Vector3(index++ * RowWidth + FirstPlace, 0, 0));
        stayPlayers.Enqueue(row);
        moveStartTime = Time.Real;
    }

    public void ClearData()
    {
        while (scPlayers.Object.ChildCount > 0)
            scPlayers.Object[0].DestroyNow();
        stayPlayers.Clear();
        stayDict.Clear();
        scPlayers.MoveRelative(new Vector2(moved, 0));
        stayPlayerData = null;
        index = 0;
        moveOffset = 0;
        moved = 0;
    }

    void MoveOn()
    {
        if (moveOffset >= RowWidth)
        {
            stayPlayers.Dequeue().DestorySelf();
            moveOffset = 0;
        }
        else if (Time.Real - moveStartTime > StepTime)
        {
            moveOffset = moveOffset + Step;
            moved = moved + Step;
            moveStartTime = Time.Real;
            scPlayers.MoveRelative(new Vector2(-Step, 0));
        }
    }

    void Ask()
    {
        startRequestTime = Time.Real;
        if (mMapId != 0)
            NetworkManager.Instance.LoginProxy?.ProtoTeamDungeonMapAwaitRequest(new() { mapId = mMapId });
    }
}
