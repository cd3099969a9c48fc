using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Changes how players are doing, within what their roles allow, and tells them.</summary>
public sealed class Vitals(LocalServer server, Player player)
{
    /// <summary>Seconds in which a bandage or a kit does its work.</summary>
    const int MendingTime = 6;

    readonly CSVCharacter role = server.Tables.CSVCharacter.Find(row => row.iRoleType == player.Get<RoleState>().Type) ?? new();
    readonly VitalState state = player.Get<VitalState>();

    public int MostHealth =>
        (int)(PlayerAttributes.Of(server, player).Find(value => value.type == (int)EAttrType.HpMAx)?.value ?? role.iMaxHP);

    public int MostStamina => role.iMaxStamina;

    public Lacks Lacks => new(MostHealth - state.HealthInSight, role.iMaxHunger - state.Hunger, role.iMaxThirsty - state.Thirst,
        role.iMaxBrain - state.Mind, state.Infection, state.Pollution);

    bool IsFaint =>
        state.Hunger / (float)role.iMaxHunger < DressingRule.LowNeed || state.Thirst / (float)role.iMaxThirsty < DressingRule.LowNeed;

    /// <summary>A sleeper has no figure that could fall, so a blow that was still under way doesn't count.</summary>
    bool IsAsleep =>
        player.Get<LocationState>() is { Entered: WorldEntry.HomeMap, Shared: 0 } && new Household(server, player).IsAsleep(role.iRoleType);

    /// <summary>Need alone makes nobody die, but a player who is struck down with nothing in him has died of it.</summary>
    /// <param name="by">Below 0 it hurts.</param>
    /// <param name="reason">1 for hunger and thirst, 2 for a fight, 0 for anything else.</param>
    public void AddHealth(int by, int reason = 0)
    {
        if (by == 0 || by < 0 && (state.IsUnhurt || IsAsleep))
            return;

        if (by < 0 && reason == Wounds.ByFight)
            state.HeldUp = DressingRule.HeldUp;
        state.Health = Math.Clamp(state.Health + by, Guide.Shelters(player) ? 1 : 0, MostHealth);
        if (state.Health == MostHealth)
            state.Mending = 0;
        Tell(by, reason);
    }

    void Tell(int by, int reason)
    {
        var hasStarved = state.Health == 0 && (state.Hunger == 0 || state.Thirst == 0);
        player.Send(new ProtoUpdateHpResponse
        {
            addHp = by,
            curHp = state.Health,
            type = hasStarved ? Needs.ByNeed : reason,
            toCome = player.IsUp() ? state.Mending : 0,
        });
    }

    /// <summary>
    /// Dresses wounds. Several dressings work one after the other, as fast as the best of them, and do half for a player who is starving or parched.
    /// </summary>
    public void Dress(int health)
    {
        if (IsFaint)
            health = (health + 1) / 2;
        if (health <= 0)
            return;

        var pace = (health + MendingTime - 1) / MendingTime;
        var isFirst = state.Mending == 0;
        state.MendingPace = isFirst ? pace : Math.Max(state.MendingPace, pace);
        state.Mending += health;
        if (isFirst && state.HeldUp == 0)
            Mend();
        else
            Tell(0, 0);
    }

    /// <summary>
    /// Lets the dressings do the work of a second, unless a blow has just torn at them. Whoever is struck down has them on when he is helped up.
    /// </summary>
    public void Mend()
    {
        if (state.HeldUp > 0)
        {
            state.HeldUp--;
            return;
        }

        if (!player.IsUp())
            return;

        var step = Math.Min(state.Mending, state.MendingPace);
        state.Mending -= step;
        AddHealth(step);
    }

    public void SetWeakTime(int seconds)
    {
        state.WeakTime = seconds;
        player.Send(new ProtoWeakTimeUpdateResponse { weakTime = seconds });
        PlayerAttributes.Tell(server, player);
    }

    /// <summary>Pollution gets into everybody who walks on the lake bed, and out again at home.</summary>
    public void AddPollution(int by)
    {
        var pollution = Math.Clamp(state.Pollution + by, 0, server.Tables.Global("MaxPollution", 0));
        if (pollution == state.Pollution)
            return;

        player.Send(new ProtoUpdatePollutionResponse { addPollution = pollution - state.Pollution, curPollution = pollution });
        state.Pollution = pollution;
    }

    public void AddHunger(int by)
    {
        if (by == 0)
            return;

        state.Hunger = Math.Clamp(state.Hunger + by, 0, role.iMaxHunger);
        player.Send(new ProtoUpdateHungerResponse { addHunger = by, curHunger = state.Hunger });
    }

    public void AddThirst(int by)
    {
        if (by == 0)
            return;

        state.Thirst = Math.Clamp(state.Thirst + by, 0, role.iMaxThirsty);
        player.Send(new ProtoUpdateThirstyResponse { addThirsty = by, curThirsty = state.Thirst });
    }

    public void AddMind(int by)
    {
        if (by == 0)
            return;

        state.Mind = Math.Clamp(state.Mind + by, 0, role.iMaxBrain);
        player.Send(new ProtoUpdateBrainResponse { addBrain = by, curBrain = state.Mind });
    }

    public void AddStamina(int by)
    {
        state.Stamina = Math.Clamp(state.Stamina + by, 0, MostStamina);
        player.Send(new ProtoUpdatephysicalPowerResponse { addPhysicalPower = by, curPhysicalPower = state.Stamina });
    }

    public void AddInfection(int by)
    {
        if (by == 0 || Guide.Shelters(player))
            return;

        state.Infection = Math.Clamp(state.Infection + by, 0, server.Tables.Global("InfectMax", 100));
        player.Send(new S2CUpdateInfect { infect = state.Infection });
    }
}
