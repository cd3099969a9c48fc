using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players die and come back at home, without what they carried.</summary>
sealed class Deaths : Feature
{
    /// <summary>The part of his hit points with which a player gets up whom somebody has helped.</summary>
    public const float Recovery = 0.3f;

    /// <summary>The part with which he wakes up at home whose dog has brought his bag: death must not be the cheapest bandage.</summary>
    const float Homecoming = 0.5f;

    /// <summary>Milliseconds in which the game of a guest whose link was lost asks for his friend's home again.</summary>
    const int WayBack = 5 * Second;

    /// <summary>A player who is dead between the maps, where there is no panel to press, and from when he is taken home.</summary>
    readonly Dictionary<Player, long> stranded = [];

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        NoteIfStranded(player, snapshot.reconnect ? WayBack : 0);

    protected internal override void OnSecond(Player player)
    {
        if (!stranded.TryGetValue(player, out var time) || Server.Clock.Now < time)
            return;

        stranded.Remove(player);
        if (!player.IsUp() && player.Get<LocationState>().Entered == 0 && !Server.Feature<HomeCompany>().IsVisiting(player))
            Revive(player, new());
    }

    protected override void Listen()
    {
        OnLogic<ProtoDeathResquest>((player, _) => Report(player));
        OnLogic<ProtoMapReviveRequest>(Revive);
        On<LeftMap>(left => NoteIfStranded(left.Player, 0));
    }

    /// <summary>Whoever still had a chance to be helped up gives it away. Nothing happens to the living.</summary>
    public static void Die(LocalServer server, Player player)
    {
        var state = player.Get<DeathState>();
        if (player.IsUp() || state.IsDead)
            return;

        var own = player.Get<Belongings>();
        state.IsDead = true;
        state.Forfeit = server.Feature<Raids>().Forfeit(player);
        state.IsFetched = own.Worn.Count + own.Belt.Count + own.Pocket.Count > 0 && server.Feature<Dogs>().Fetch(player);
        var losesAll = !state.IsFetched && state.Forfeit is null;
        if (losesAll)
            Strip(state, own);
        var pocket = new Bags(server, player).Pocket;
        if (server.Feature<SharedMaps>().Of(player) is not null)
            KeepSafe(server, pocket, state.Lost);
        state.LeftBehind = Goods.Of(state.Lost);
        state.Lasted = (int)(LifeOf(player) - state.LifeBegan);
        player.Send(Describe(state));
        if (losesAll)
            player.Send(new ProtoPlayerDeathClearResponse());
        pocket.Tell();
        if (server.Feature<SharedMaps>().Of(player) is { } map && map.Find(player) is { } fallen)
        {
            Loss.Leave(map, player, map.PlaceForThingsOf(fallen), state.Lost);
            server.Feature<MeetingPlaces>().TellOfDeath(map, fallen, hasLost: state.Lost.Count > 0);
            state.Lost = [];
        }

        PlayerAttributes.Tell(server, player);
        server.SaveSoon();
        server.Raise(new Died(player));
    }

    /// <summary>All seconds that somebody has played.</summary>
    static long LifeOf(Player player) => player.Get<PlayTime>().Seconds + player.Get<PlayTime>().GuidedSeconds;

    static void Strip(DeathState state, Belongings own)
    {
        state.Clothes = [.. own.Worn.Values.Select(item => item.itemId)];
        state.Supply = own.Belt.FirstOrDefault()?.itemId ?? state.Supply;
        state.Lost = [.. own.Worn.Values, .. own.Belt, .. own.Pocket, .. own.ExtraBag];
        own.Worn.Clear();
        own.Belt.Clear();
        own.Pocket.Clear();
        own.ExtraBag.Clear();
    }

    /// <summary>Some things nobody loses to others, and their notes say so. His pockets hold them.</summary>
    static void KeepSafe(LocalServer server, Container pocket, List<ProtoInventoryItem> lost)
    {
        foreach (var thing in lost.Where(thing => server.Tables.Item(thing.itemId) is { iMultiplayerDrop: 0 }).Take(pocket.FreeSlots).ToList())
        {
            lost.Remove(thing);
            pocket.Put(thing);
        }
    }

    static ProtoDeathResponse Describe(DeathState state)
    {
        var answer = new ProtoDeathResponse { reliveTime = state.Lasted, backSkill = state.IsFetched };
        answer.drops.AddRange(state.Forfeit ?? state.LeftBehind);
        return answer;
    }

    void NoteIfStranded(Player player, int delay)
    {
        if (!player.IsUp() && player.Get<LocationState>().Entered == 0)
            stranded[player] = Server.Clock.Now + delay;
    }

    /// <summary>A player who asks again, as after a lost link, hears the same again.</summary>
    void Report(Player player)
    {
        if (player.Get<DeathState>() is { IsDead: true } state)
            player.Send(Describe(state));
        else
            Die(Server, player);
    }

    /// <summary>The dead wake up at home, weak, and what they had walks about where they fell.</summary>
    void Revive(Player player, ProtoMapReviveRequest request)
    {
        if (player.IsUp())
        {
            // He enters the map anew on which he stands, and will leave the old scene afterwards.
            player.Get<LocationState>().OwesLeaving = player.Get<LocationState>().Entered != 0;
            player.Send(new ProtoMapMoveResponse { mapState = player.Get<LocationState>().Describe(Server.Clock.Now) });
            return;
        }

        Die(Server, player);
        PlayerZombies.Rise(Server, player, request.deathPos is [var x, var z, ..] ? new Vector2(x, z) : default);
        var state = player.Get<DeathState>();
        state.IsDead = false;
        state.LifeBegan = LifeOf(player);
        var place = player.Get<LocationState>();
        place.Jump(WorldEntry.HomeMap);

        // A guest stands on the valley's map for us, and yet his game has a home to leave.
        place.OwesLeaving |= Server.Feature<HomeCompany>().IsVisiting(player);
        Refresh(player);
        GetUp(Server, player, state.IsFetched ? Homecoming : 1);
        Server.Feature<Remarks>().Say(player, "txt_server_weak_at_home", [], isTrue: player.IsWeak);
        Server.SaveSoon();
        player.Send(new ProtoMapMoveResponse { mapState = place.Describe(Server.Clock.Now) });
    }

    /// <summary>What killed the player must not kill him again at once.</summary>
    void Refresh(Player player)
    {
        var vitals = new Vitals(Server, player);
        var state = player.Get<VitalState>();
        var role = Server.Tables.Role(player.Get<RoleState>().Type) ?? new();
        vitals.AddInfection(-state.Infection);
        vitals.AddPollution(-state.Pollution);
        vitals.AddHunger(Math.Max(0, role.iMaxHunger / 2 - state.Hunger));
        vitals.AddThirst(Math.Max(0, role.iMaxThirsty / 2 - state.Thirst));
    }

    /// <summary>A player whom somebody has helped gets up, weak. For a breather nobody can hurt him.</summary>
    public static void HelpUp(LocalServer server, Player player)
    {
        GetUp(server, player, Recovery);
        server.Feature<LastingEffects>().Add(player, FighterKind.Player, player.Id, BuffConfig.Breather);
    }

    /// <param name="share">The part of the hit points that come back.</param>
    static void GetUp(LocalServer server, Player player, float share)
    {
        var vitals = new Vitals(server, player);
        vitals.SetWeakTime(server.Tables.Global("WeakMaxTime", 0));
        vitals.AddHealth((int)MathF.Ceiling(vitals.MostHealth * share));
    }
}
