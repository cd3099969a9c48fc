using System.Text.Json;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server.Tests.Forgery;

public sealed class ForgedRequestTests
{
    /// <summary>Reports, for whose answer no client waits, and questions about what a client can't have.</summary>
    static readonly string[] Reports =
    [
        "AttackRobberyPlyaerHomeBuildingRequest", "C2SAddMonsterResource", "C2SChatAroundMessage", "C2SDungeonFightAction", "C2SFoeSkill",
        "C2SGetAdvertisementReward", "C2SMapEventManageRequest", "C2SMapStand", "C2SOffCar", "C2SOpenCollectResource",
        "C2SPassingSun", "C2SPickupItem", "C2SPlayerPoseChange", "C2SRescuedFriend", "C2SUdpCheckMove", "C2SUdpHitTarget", "C2SUdpRoleMove", "C2SUdpRoleStop",
        "C2SUdpSendFightAction", "PBRanomNpcAppearRequest", "ProtoBuffAttackedPlayerRequest", "ProtoCommitGuideInfoRequest",
        "ProtoDeathResquest", "ProtoEnterGameRequest", "ProtoEnterGentesLandRequest", "ProtoEnterTeamDungeonNoticeRequest",
        "ProtoHomeBedInfoRequest", "ProtoHomeBuildAttackMonsterRequest", "ProtoHomeDogHouseFucntionInfoRequest",
        "ProtoHomeMakingFucntionInfoRequest", "ProtoMapPlayerAttackedRequest", "ProtoMapPlayerPollutionRequest",
        "ProtoMonsterAtkHomeDogRequest", "ProtoNpcAtkMonsterRequest", "ProtoOpenInterfaceRequest", "ProtoOpenMessageBoardRequest",
        "ProtoQuitCurMapRequest", "ProtoSendFriendMessageRequest", "ProtoSequenceInventoryRequest",
        "ProtoTeamMemberEquipChangeUpdateRequest", "ProtoUdpPlayerInfoUpdate", "ProtoUseSupplyEquipRequest",
        "ProtoZombieWaveAttackBuildRequest", "RobberPlayerHomeInjuredRequest", "RobberyPlyaerHomeUploadItemRequest",
    ];

    /// <summary>
    /// Every request is sent once in each place; later rounds also insist.
    /// For a longer run by hand, set FORGERY to FIRSTSEED-LASTSEED:ROUNDS.
    /// </summary>
    [Fact]
    public void NoRequestBreaksTheServerOrItsBooks()
    {
        var run = Array.ConvertAll((Environment.GetEnvironmentVariable("FORGERY") ?? "1-1:1").Split('-', ':'), int.Parse);
        for (var seed = run[0]; seed <= run[1]; seed++)
            Play(seed, run[2]);
    }

    static void Play(int seed, int rounds)
    {
        using var world = ServerWorld.WithContent();
        var dice = new Random(seed);
        Prepare(world.Server, dice);
        Vandal[] vandals = [new(world, "Edda", dice), new(world, "Ben", dice)];
        var lobby = world.Server.Lobby.Handlers;
        var logic = world.Server.Logic.Handlers;
        var battle = world.Server.Battle.Handlers;
        string[] known = [.. lobby.Known, .. logic.Known, .. battle.Known];
        var kinds = typeof(ProtoMessage).Assembly.GetTypes().Where(kind => known.Contains(kind.Name)).OrderBy(kind => kind.Name).ToArray();
        for (var round = 0; round < rounds; round++)
        {
            foreach (var place in Enum.GetValues<Whereabouts>())
            {
                dice.Shuffle(kinds);
                foreach (var some in kinds.Chunk(kinds.Length / 3 + 1))
                {
                    Array.ForEach(vandals, vandal => vandal.SetOut(place));
                    foreach (var kind in some.SelectMany(kind => Enumerable.Repeat(kind, round > 0 && dice.Next(8) == 0 ? 25 : 1)))
                        Try(world, vandals[dice.Next(2)], kind, $"Seed {seed}, round {round}, {place}", vandals);
                    world.Step(dice.Next(12));
                }
            }

            Restart(world, dice);
        }
    }

    static void Prepare(LocalServer server, Random dice)
    {
        server.Dice = new Random(dice.Next());
        server.Switches.SkipsGuide = true;
        server.Feature<Neighbours>().MoveIn();
    }

    static void Try(ServerWorld world, Vandal vandal, Type kind, string when, Vandal[] all)
    {
        var (request, answers) = vandal.Forge(kind);
        List<string> faults = [.. world.Errors, .. all.SelectMany(each => Holdings.Faults(world.Server, each.Player))];
        if (answers is [] && !Reports.Contains(kind.Name))
            faults.Add("no answer");
        world.Errors.Clear();
        if (faults.Count > 0)
            Assert.Fail($"{when}: {string.Join("; ", faults)} after {kind.Name} {JsonSerializer.Serialize(request, kind)}");
    }

    /// <summary>The next start, some hours later, finds the same things.</summary>
    static void Restart(ServerWorld world, Random dice)
    {
        world.Server.Dispose();
        var before = Everything();
        var now = world.Server.Clock.Now;
        world.Restart();
        Assert.Equal(before, Everything());
        world.Server.Clock.Start = DateTimeOffset.FromUnixTimeMilliseconds(now).AddHours(dice.Next(30));
        Prepare(world.Server, dice);

        string Everything() => JsonSerializer.Serialize(
            world.Server.Players.All.OrderBy(player => player.Id).Select(player => Holdings.Of(world.Server, player)));
    }
}
