/*
 * Checks that a home's raid log has one revenge under way at a time. The log is filled from a
 * server record, newest visit first, and is then told twice that a raider was matched.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using static Zell.GameData.NetRobberyMapInfo;

namespace Game.Tests.State;

public sealed class RaidLogTests
{
    const int RaidLog = 4375;
    const long Reg = 1, Bea = 2;

    [GameFact]
    public void Revenge_marks_the_raid_that_was_lost_and_frees_the_one_before()
    {
        using var game = new GameDriver();
        game.Enter();
        var log = new NetHomeBuildRobLogs(1, LocalData.Instance.HomeBuildModel[RaidLog], 0, 0);
        log.InitData(new()
        {
            attackRecordList =
                { Visit(3, Reg, RevengeState_Invalid), Visit(2, Reg, RevengeState_Valid), Visit(1, Bea, RevengeState_Valid) },
        });

        log.OnRevengeMatched(Bea);
        // Bea's visit was being avenged until now and becomes valid again. Of Reg's two visits the
        // newer is invalid, so the older one is marked.
        log.OnRevengeMatched(Reg);

        Assert.Equal([RevengeState_Invalid, RevengeState_Processing, RevengeState_Valid], log.lInfos!.Select(visit => visit.revengeState));
    }

    static PbAttackHomeInfo Visit(long time, long raider, int state) =>
        new() { destructionTime = time, otherPlayerInfo = new() { playerId = raider }, revengeState = state };
}
