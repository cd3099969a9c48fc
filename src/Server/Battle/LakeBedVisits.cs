/*
 * Each second, whether Reg is on the map and still up decides if he is brought, sent off or made
 * to drop his findings.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>Sends Reg to the lake bed when a person is alone there, and lets him drop his findings when he falls.</summary>
sealed class LakeBedVisits : Feature
{
    const int Stay = 600_000;
    /// <summary>
    /// Counts from his arrival, so after a full stay of ten minutes another fifty must pass.
    /// </summary>
    const int Pause = 3_600_000;

    long arrival = -Pause;

    static List<ProtoBaseItem> Findings =>
    [
        new() { itemId = ItemAll.SilverSpoon, itemCount = 10 },
        new() { itemId = ItemAll.LockPick, itemCount = 3 },
    ];

    protected internal override void OnSecond()
    {
        if (Server.Feature<SharedMaps>().Find(MapConfig.LakeBed, 0) is not { } map || Server.Players.Find(Neighbour.Reg) is not { } reg)
            return;

        var now = Server.Clock.Now;
        if (map.Find(reg) is not { } visitor)
        {
            // When Bring gives null, arrival stays as it was and the next second tries again.
            if (now >= arrival + Pause && map.Players.Count == 1 && map.Bring(reg) is not null)
                arrival = now;
        }
        else if (visitor.IsUp && now >= arrival + Stay)
        {
            map.Leave(reg);
        }
        else if (!visitor.IsUp && visitor.DeathTime > now)
        {
            // Makes the condition above false from now on, so one death scatters the findings only
            // once.
            visitor.DeathTime = now;
            map.Loot.Scatter(Findings, visitor.Place);
        }
    }
}
