using System.Numerics;
using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class TeamTests : IDisposable
{
    const int Dam = 801, Plank = 1100;

    readonly ServerWorld world = new(tables => tables.CSVMapConfig.Add(
        new() { iMapID = Dam, iMapType = 8, iSyncMap = 1, iValidTime = 1800, iRefreshTime = 7200 }));

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(Team.ForAll, 1, 1, true)]
    [InlineData(Team.ForAll, 20, 30, false)]
    [InlineData(Team.ForFriends, 1, 1, false)]
    [InlineData(Team.ForInvited, 1, 1, false)]
    public void AStrangerJoinsOnlyWhereHeIsWelcome(int joinType, int levelMin, int levelMax, bool isIn)
    {
        var edda = Arrive("Edda");
        var ben = Arrive("Ben");
        ben.Player.Get<RoleState>().Level = 15;
        var id = Found(edda, joinType, levelMin, levelMax);
        ben.Ask.ProtoDealJoinTeamInvitationRequest(new() { teamId = id, dealType = 1 });
        Assert.Null(ben.Lobby.Take<ProtoDealJoinTeamInvitationResponse>().team);
        ben.Ask.ProtoJoinTeamRequest(new() { teamId = id });
        Assert.Equal(isIn, ben.Lobby.Take<ProtoJoinTeamResponse>().suc);
    }

    [Fact]
    public void OnlyTheCaptainLeadsAndTheOldestFollowsHim()
    {
        TestPlayer[] all = [Arrive("Edda"), Arrive("Ben"), Arrive("Pike"), Arrive("Ada")];
        var id = Found(all[0]);
        foreach (var player in all[1..])
            player.Ask.ProtoJoinTeamRequest(new() { teamId = id });
        Assert.False(all[3].Lobby.Take<ProtoJoinTeamResponse>().suc);
        all[1].Ask.ProtoKickOutMemberRequest(new() { playerId = all[2].Id });
        all[1].Ask.C2SApplyEnterMap(new() { mapId = Dam });
        Assert.Null(all[1].Map.Find<S2CApplyEnterMap>());

        all[2].Lobby.Forget();
        all[0].Ask.ProtoOutTeamRequest(new());
        Assert.Equal(all[1].Id, all[2].Lobby.Take<ProtoUpdateTeamResponse>().team.leaderId);
        all[1].Ask.C2SApplyEnterMap(new() { mapId = Dam });
        Assert.Equal(all[1].Map.Take<S2CApplyEnterMap>().server.sceneId, all[2].Map.Take<S2CApplyEnterMap>().server.sceneId);

        all[2].Ask.ProtoOutTeamRequest(new());
        all[2].Ask.ProtoCreateTeamRequest(new() { joinType = Team.ForAll, dungeonId = Dam });
        Assert.Null(all[2].Lobby.Find<ProtoCreateTeamResponse>());
    }

    [Fact]
    public void ALostLinkKeepsThePlaceForTwoMinutes()
    {
        var edda = Arrive("Edda");
        var ben = Arrive("Ben");
        ben.Ask.ProtoJoinTeamRequest(new() { teamId = Found(edda) });
        var team = world.Server.Feature<Teams>().Of(edda.Player)!;
        ben.Player.Logic!.Dispose();
        world.Step(1);
        world.Step(110);
        Assert.Equal(2, team.Members.Count);
        world.Step(15);
        Assert.Equal([edda.Player], team.Members);
    }

    [Fact]
    public void WhoComesBackHearsWhoIsInTheTeamBeforeHeHearsWhatTheyPutOn()
    {
        var edda = Arrive("Edda");
        var ben = Arrive("Ben");
        ben.Ask.ProtoJoinTeamRequest(new() { teamId = Found(edda) });
        edda.Return();
        edda.Lobby.Forget();
        for (var i = 0; i < 3; i++)
        {
            ben.Ask.ProtoTeamMemberEquipChangeUpdateRequest(new());
            world.Step(1);
        }

        Assert.Equal([typeof(ProtoUpdateTeamResponse), typeof(ProtoTeamMemberEquipChangeUpdateResponse)],
            edda.Lobby.TakeAll().Select(news => news.GetType()).Distinct());
    }

    [Fact]
    public void WhoeverHasFallenGoesBackWithHisFriendsToWhereHisThingsWait()
    {
        using var valley = ServerWorld.WithContent();
        valley.Server.Feature<Neighbours>().MoveIn();
        var edda = new TestPlayer(valley, "Edda");
        foreach (var line in (string[])["level:15", "clan:Lamps", $"stand:{Dam}", "calm"])
            valley.Server.Feature<GmLines>().Run(edda.Player, line);
        Found(edda);
        var team = valley.Server.Feature<Teams>().Of(edda.Player)!;
        team.Members.Add(valley.Server.Feature<Neighbours>().All.First());
        edda.EnterShared(Dam);
        var map = team.Copy!;
        var start = map.Find(edda.Player)!.Place;
        map.Put(map.Find(edda.Player)!, start + new Vector3(-12, 0, -12));
        edda.Give(Plank);
        map.Leave(team.Members[1]);

        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoDeathResquest(new());
        edda.Do.ProtoMapReviveRequest(new());
        valley.Step(1);
        valley.Server.Feature<GmLines>().Run(edda.Player, $"stand:{Dam}");
        var things = edda.EnterShared(Dam).TakeAll().OfType<S2CUdpAddPickupScreen>().SelectMany(static screen => screen.pickuplist).ToList();
        Assert.NotEmpty(things);
        Assert.All(things, thing => Assert.InRange(Vector3.Distance(thing.pos, start), 0, 3));
        Assert.Equal(team.Members, map.Players.Select(static player => player.Player));
    }

    [Fact]
    public void WhoeverHasTurnedAwayWithoutAnAnswerCanBeAskedAnew()
    {
        var edda = Arrive("Edda");
        var ben = Arrive("Ben");
        Found(edda);
        for (var question = 0; question < 2; question++)
        {
            edda.Ask.ProtoInvitePlayerJoinTeamRequest(new() { playerId = ben.Id });
            Assert.Equal(edda.Id, ben.Lobby.Take<ProtoJoinTeamInvitationResponse>().invitation.playerId);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANeighbourAsksOnlyWhomNoFriendAwaits(bool areFriends)
    {
        using var valley = ServerWorld.WithContent();
        valley.Server.Feature<Neighbours>().MoveIn();
        TestPlayer[] both = [new(valley, "Edda"), new(valley, "Ben")];
        foreach (var player in both)
        {
            valley.Server.Feature<GmLines>().Run(player.Player, "level:15");
            valley.Server.Feature<GmLines>().Run(player.Player, $"stand:{Dam}");
        }

        Found(both[0]);
        if (areFriends)
            both[0].Player.Get<FriendState>().Friends.Add(both[1].Id);
        for (var second = 0; second < 30; second++)
            valley.Step(1);
        Assert.Equal(areFriends, both[1].Lobby.Find<ProtoJoinTeamInvitationResponse>() is null);
    }

    static long Found(TestPlayer captain, int joinType = Team.ForAll, int levelMin = 1, int levelMax = 1)
    {
        captain.Ask.ProtoCreateTeamRequest(new() { joinType = joinType, levelMin = levelMin, levelMax = levelMax, dungeonId = Dam });
        return captain.Lobby.Take<ProtoCreateTeamResponse>().team.teamId;
    }

    TestPlayer Arrive(string name)
    {
        var player = new TestPlayer(world, name);
        world.Server.Feature<GmLines>().Run(player.Player, $"stand:{Dam}");
        return player;
    }
}
