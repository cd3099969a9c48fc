using Game.ServerCore.pb;

namespace Server;

/// <summary>
/// Puts the next of those near a player whom his diary still asks for. Some places have fewer of them than a task wants, and whoever has fallen
/// stays away for half an hour. Whoever great has killed him comes back, too, once his late self is out of the way.
/// </summary>
sealed class Replacements : Feature
{
    /// <summary>Milliseconds of peace in which he has found nobody himself.</summary>
    const long Search = 25_000;

    /// <summary>The server's milliseconds at which players have last come to a map, or beaten somebody there.</summary>
    readonly Dictionary<Player, long> searching = [];

    /// <summary>Those whom the player hasn't met on this visit, since his late self walks where they stand.</summary>
    readonly Dictionary<Player, (int Map, List<long> Serials)> keptAway = [];

    protected internal override void OnLeft(Player player)
    {
        searching.Remove(player);
        keptAway.Remove(player);
    }

    protected internal override void OnSecond(Player player)
    {
        if (player.Get<LocationState>().Stand?.foes.Exists(static foe => foe.isHunting) == true)
            searching[player] = Server.Clock.Now;
        if (!searching.TryGetValue(player, out var since) || since + Search > Server.Clock.Now || !player.IsUp())
            return;

        searching[player] = Server.Clock.Now;
        if (Field.Of(Server, player) is { IsCalm: false } field)
            Send(player, field);
    }

    protected override void Listen()
    {
        On<Arrived>(arrival =>
        {
            searching[arrival.Player] = Server.Clock.Now;
            keptAway[arrival.Player] = (arrival.MapId, Field.On(Server, arrival.Player, arrival.MapId)?.GreatOnesKeptAway ?? []);
        });
        On<Killed>(deed => searching[deed.Player] = Server.Clock.Now);
    }

    void Send(Player player, Field field)
    {
        // Whoever has fallen wakes at home, where the same serials are reeds and stones.
        if (keptAway.TryGetValue(player, out var kept) && kept.Map == field.Map.iMapID
            && kept.Serials.Select(field.BringBack).FirstOrDefault(static unit => unit is not null) is { } great)
        {
            kept.Serials.Remove(great.resId);
            player.Send(new S2CAddMonsterResource { monster = { great } });
            player.Remark("txt_server_came_back", Server.Tables.Monster(great.resDataId)?.sName ?? "");
            return;
        }

        var wanted = Server.Feature<Diary>().WantedBy(player).FirstOrDefault(field.IsShortOf);
        if (wanted == 0 || field.AddMonster(wanted, null) is not { } monster)
            return;

        player.Send(new S2CAddMonsterResource { monster = { monster } });
        player.Remark("txt_server_replaced", Server.Tables.Monster(wanted)?.sName ?? "");
    }
}
