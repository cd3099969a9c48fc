/*
 * Advances a player's count of played seconds and lets each need wane when that count is a
 * multiple of its interval in the role's table row. A need that is already empty costs health
 * instead. Ailments comes after this feature and times its own effects by the same count.
 */
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Makes players hungry, thirsty and tired of it all while they play, and lets their stamina return.</summary>
sealed class Needs : Feature
{
    /// <summary>Why health is lost.</summary>
    internal const int ByNeed = 1;

    protected override void Listen() => OnLogic<ProtoPhysicalPowerInfoRequest>(TellStamina);

    protected internal override void OnSecond(Player player)
    {
        if (RoleOf(player) is not { } role)
            return;

        // Guided seconds are counted apart, so Seconds stands still and neither needs, stamina nor
        // weakness move on.
        if (Guide.Shelters(player))
        {
            player.Get<PlayTime>().GuidedSeconds++;
            return;
        }

        var seconds = ++player.Get<PlayTime>().Seconds;
        var state = player.Get<VitalState>();
        var vitals = new Vitals(Server, player);
        if (IsDue(seconds, role.iReduceHungerSec))
            Wane(vitals, state.Hunger, vitals.AddHunger, role.iHpForHunger);
        if (IsDue(seconds, role.iReduceThirstySec))
            Wane(vitals, state.Thirst, vitals.AddThirst, role.iHpForThirsty);
        if (IsDue(seconds, role.iReduceBrainSec))
            Wane(vitals, state.Mind, vitals.AddMind, role.iHpForBrain);
        if (IsDue(seconds, role.iIncreaseStaminaSec) && state.Stamina < role.iMaxStamina)
            state.Stamina++;
        if (player.IsWeak() && (state.WeakTime -= Server.Feature<Beds>().IsAsleep(player) ? Beds.Recovery : 1) <= 0)
            vitals.SetWeakTime(0);

        // Need alone makes nobody die.
        void Wane(Vitals own, int left, Action<int> add, int harm)
        {
            // With health 3 and harm 5 only 2 are lost. At health 0 the inner Max gives 0; a
            // negative loss would heal the dead.
            if (left > 0)
                add(-1);
            else
                own.AddHealth(-Math.Min(harm, Math.Max(0, state.Health - 1)), ByNeed);
        }
    }

    /// <summary>
    /// An interval of 0 means never, and is kept from the division.
    /// </summary>
    static bool IsDue(long seconds, int interval) => interval > 0 && seconds % interval == 0;

    CSVCharacter? RoleOf(Player player) => Server.Tables.CSVCharacter.Find(row => row.iRoleType == player.Get<RoleState>().Type);

    void TellStamina(Player player, ProtoPhysicalPowerInfoRequest request)
    {
        // At least 1, as it divides below: with interval 5 and 12 seconds played, 3 remain.
        var interval = Math.Max(1, RoleOf(player)?.iIncreaseStaminaSec ?? 1);
        player.Send(new ProtoPhysicalPowerInfoResponse
        {
            physicalPower = player.Get<VitalState>().Stamina,
            refreshTime = (int)(interval - player.Get<PlayTime>().Seconds % interval),
        });
    }
}
