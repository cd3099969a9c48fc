/*
 * Plays a zombie wave that ended while nobody was there and checks the losses reported to the
 * server. The home is furnished by a server command, the wave is dated an hour back, and
 * CheckContext settles it.
 */
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Server;
using Zell.GameData;

namespace Game.Tests.State;

public sealed class WaveTests
{
    [GameFact]
    public void A_wave_that_nobody_met_reports_what_it_destroyed_and_not_what_it_once_went_for()
    {
        using var game = new GameDriver();
        game.Enter();
        game.Server.Feature<GmLines>().Run(game.Player, "furnish:12");
        game.Run(2);
        var data = NetData.Instance;
        var sent = SentRequests.OnLogicLink();
        data.ZWaveState = new NetZWaveState(new() { startTime = game.Server.Clock.Now - 3_600_000, LuxuryLevel = 1 });
        var targets = data.HomeData!.lBuilds.Count(build => LocalData.Instance.ZWaveParam.lMonsterTarget.Contains(build.BuildID));
        // One call more than there are targets, so that the wave has gone for plenty before it is
        // settled.
        for (var late = 0; late <= targets; late++)
            Assert.True(data.ZWaveContext!.GetNextTarget(default, out _, out _));

        data.ZWaveState.CheckContext();
        // The second check must send nothing, as a single request is expected below.
        data.ZWaveState.CheckContext();

        var lost = Assert.Single(sent.Of<ProtoZombieWaveEndRequest>()).builds
            .Select(serial => data.HomeData!.GetBuilding<NetHomeBuild>(serial)!.ModelData)
            .Where(model => model.iFunctionType != NetHomeBuild.Functype_Fence).ToList();
        Assert.InRange(lost.Count, 1, targets - 1);
        // Destruction stops with the building that reaches the limit. With a limit of 10 and
        // luxuries 4, 4 and 5 the sum is 13, and the excess of 3 is less than the last 5.
        Assert.InRange(lost.Sum(model => model.iLuxury) - data.ZWaveState.Config!.iDestroyLimit, 0, lost[^1].iLuxury - 1);
    }
}
