/*
 * Turns the server's answers about travel, random maps and nations into changes of the player's
 * state, calls to the main map scene and interface messages. A travel answer first replaces the
 * player's map state; only then is it decided whether he is revived or the scene shows him
 * walking, arriving or entering. Team membership is taken from the answer to entering a map, and
 * it too lives in the shared NetData that State returns.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>The nation is open to the player.</summary>
    const int NationOpened = 1;

    /// <summary>Answers a journey, a hurry, the leaving of a map, and the wish to live again.</summary>
    protected override void OnProtoMapMoveResponse(PBCMD code, ProtoMapMoveResponse ret)
    {
        // Comes before the checks, so that an answer without a map state, or one without player
        // data, still ends the wait.
        EndWait();
        if (ret.mapState is null || State.MainPlayerData is not { } player)
            return;

        // A weak player dies at once, without lying there first.
        player.ResetMapState(ret.mapState);
        // Stands after the reset because Revive chooses its way by CurMapState. The return keeps a
        // dead player from the scene handlers below.
        if (player.IsNearDeathState || player.HasDied)
        {
            Revive(player);
            return;
        }

        switch (player.CurMapState.state)
        {
            case NetPlayerMapState.Walking:
                MainMapSceneContainer.HandleMovingMap();
                break;
            case NetPlayerMapState.Arrived:
                MainMapSceneContainer.HandleArriveMap();
                break;
            case NetPlayerMapState.ArrivedEnterMap:
                MainMapSceneContainer.HandleArrivedEnterMap(false);
                break;
        }
    }

    protected override void OnPBRandomGameMapListResponse(PBCMD code, PBRandomGameMapListResponse ret)
    {
        if (State.RandomMap is not { } maps)
            return;

        // The scene's maps go before their data is replaced and are rebuilt only from the new
        // list.
        MainMapSceneContainer.DestroyRandomMaps();
        maps.ResetRandomMap(ret.gameMaps);
        MainMapSceneContainer.RebuildRandomMaps();
        maps.AddMapRefreshTime(ret.timeMaps);
        Post(UIMsg.MsgCode.AddLimitMap);
        if (MainMapSceneContainer.IsShown)
            maps.LoadRandomMapTips();
    }

    protected override void OnProtoWorldNationResponse(PBCMD code, ProtoWorldNationResponse ret) => ret.nations.ForEach(ShowNation);

    protected override void OnProtoWorldNationUpdateResponse(PBCMD code, ProtoWorldNationUpdateResponse ret) => ShowNation(ret.nation);

    static void ShowNation(ProtoWorldNationInfo nation)
    {
        // An answer with three nations of which two are open posts two messages; any other state
        // posts none.
        if (nation.nationState == NationOpened)
            Post(UIMsg.MsgCode.NationUnlock, nation.nationId);
    }

    /// <summary>
    /// Of a new team only its number comes here; the lobby tells the rest. A player whose link was lost for too long has none any more.
    /// </summary>
    static void TakeTeam(ProtoEnterMapResponse ret)
    {
        // 0 means no team on both sides: 0 against missing data is no change and posts no
        // ExitTeam. An unchanged number keeps the existing team data.
        var team = ret.team.teamId;
        if (team == (State.NetTeamDataInfo?.TeamId ?? 0))
            return;

        if (team == 0)
        {
            State.NetTeamDataInfo = null;
            Post(UIMsg.MsgCode.ExitTeam);
            return;
        }

        // The map is set only if the team's state there is DungeonExist; without team map data the
        // comparison fails and it stays unset.
        State.NetTeamDataInfo = new NetTeamData(team);
        var mapId = ret.mapState.toMapId;
        if (State.AllTeamMapStateDatas?.GetTeamMapState(mapId) == NetTeamMapStateData.TeamMapState.DungeonExist)
            State.NetTeamDataInfo.SetMapId(mapId);
    }

    static void Revive(MainPlayerInfo player)
    {
        // Without a map state, or in any state but ArrivedEnterMap, he goes to the main map;
        // otherwise his home is requested.
        player.Relived();
        if (player.CurMapState is not { state: NetPlayerMapState.ArrivedEnterMap, toMapId: var mapId })
        {
            LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
            return;
        }

        // Another map than home is only logged; the home request still follows.
        State.MapResReqData = new MapResRequstData(mapId, 0, false);
        if (mapId != LocalData.DefaultHomeMapId)
            MyLog.LogError($"死了居然没有送回家 ： {mapId}");
        player.WakesAtHome = true;
        Server?.ProtoPlayerHomeLandRequest(new() { playerId = player.PlayerId });
    }
}
