using Game.ServerCore.pb;
using Zell.GameData;
using static Game.Tests.State.StateWorld;
using static Zell.GameData.NetTeamMapStateData;

namespace Game.Tests.State;

public sealed class MapStateTests : IDisposable
{
    readonly StateWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_walk_ends_by_itself()
    {
        var walk = new NetPlayerMapState(new() { toMapId = 101, state = NetPlayerMapState.Walking, arriveTime = 30000 });
        walk.ResumeMove(62, 10);
        Assert.Equal((31, 0.5f, 5), (walk.ArriveTime, walk.WalkingRatio, walk.SpeedUpNeedStamina));
        world.World.Frames(1, 31);
        Assert.Equal((0, NetPlayerMapState.Arrived), (walk.ArriveTime, walk.state));
        walk.ResumeMove(1000, 10);
        Assert.Equal(1, walk.WalkingRatio);
    }

    [GameTheory]
    [InlineData(-1, TeamMapState.DungeonCDDone)]
    [InlineData(60, TeamMapState.DungeonExist)]
    [InlineData(61, TeamMapState.DungeonDeleted)]
    [InlineData(100, TeamMapState.DungeonDeleted)]
    [InlineData(101, TeamMapState.DungeonCDDone)]
    public void A_dungeon_exists_goes_and_can_be_opened_again(int secondsAgo, TeamMapState expected)
    {
        const long now = 1_900_000_000_000;
        NetData.Instance.ServerTime = new GlobalDate(now, 0);
        Tables.MapConfig[7] = new() { iMapID = 7, iValidTime = 60, iRefreshTime = 100 };
        var team = new ProtoPlayerTeam();
        team.dungeonTimes.Add(new() { dungeonId = 7, enterTime = now - secondsAgo * 1000 });
        team.dungeonTimes.Add(new() { dungeonId = 8, enterTime = now });
        var states = new NetAllTeamMapStateData(team);
        Assert.Equal(expected == TeamMapState.DungeonCDDone ? TeamMapState.None : expected, states.GetTeamMapState(7));
        Assert.Equal(TeamMapState.None, states.GetTeamMapState(8));

        NetData.Instance.NetTeamDataInfo = new NetTeamData(new ProtoTeam { dungeonId = 7 });
        states.Refresh(now);
        NetData.Instance.NetTeamDataInfo = new NetTeamData(new ProtoTeam { dungeonId = 8 });
        states.Refresh(now);
        Assert.Equal(TeamMapState.DungeonExist, states.GetTeamMapState(7));
        Assert.Equal((100, 60), (states.GetRefreshTime(7), states.GetDungoneRemainTime(7)));
        Assert.Equal((TeamMapState.DungeonCDDone, 0), (states.GetTeamMapState(8), states.GetRefreshTime(8)));
        states.ClearDungeon(7);
        Assert.Equal(0, states.GetRefreshTime(7));
    }
}
