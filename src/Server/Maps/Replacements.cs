using Game.ServerCore.pb;

namespace Server;

/// <summary>
/// Puts the next of those near a player whom his diary still asks for. Some places have fewer of them than a task wants, and whoever has fallen
/// stays away for half an hour.
/// </summary>
sealed class Replacements : Feature
{
    /// <summary>Milliseconds of peace in which he has found nobody himself.</summary>
    const long Search = 25_000;

    /// <summary>The server's milliseconds at which players have last come to a map, or beaten somebody there.</summary>
    readonly Dictionary<Player, long> searching = [];

    protected internal override void OnLeft(Player player) => searching.Remove(player);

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
        On<Arrived>(arrival => searching[arrival.Player] = Server.Clock.Now);
        On<Killed>(deed => searching[deed.Player] = Server.Clock.Now);
    }

    void Send(Player player, Field field)
    {
        var wanted = Server.Feature<Diary>().WantedBy(player).FirstOrDefault(field.IsShortOf);
        if (wanted == 0 || field.AddMonster(wanted, null) is not { } monster)
            return;

        player.Send(new S2CAddMonsterResource { monster = { monster } });
        player.Remark("txt_server_replaced", Server.Tables.Monster(wanted)?.sName ?? "");
    }
}
