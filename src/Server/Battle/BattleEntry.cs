/*
 * Brings a player onto a shared map in two steps. Admit finds or opens the copy, stores a Pass
 * under the player's id and sends him the battle server's address with the token. His client then
 * presents the token over the battle link, where Enter checks the pass, takes the stamina and puts
 * him on the copy. Before either the copy or a refusal is settled, an AskingEntry is raised so
 * that other features can name the copy's owner or object.
 */
using System.Security.Cryptography;
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players onto the maps that the battle server keeps the same for everybody. They pay when they step in.</summary>
sealed class BattleEntry : Feature
{
    const int TokenLength = 16;

    /// <summary>
    /// Holds one pass for a player, by his id; asking again replaces it, and the earlier token no
    /// longer works.
    /// </summary>
    readonly Dictionary<long, Pass> passes = [];

    SharedMaps Maps => Server.Feature<SharedMaps>();

    /// <summary>Shows a player the way onto his copy of a map, or tells him why not.</summary>
    public void Admit(Player player, int mapId, bool isOrdered = false)
    {
        if (Server.Tables.Map(mapId) is not { iSyncMap: 1 } map)
        {
            player.Tell("txt_server_way_unknown");
            return;
        }

        var asking = new AskingEntry(player, map);
        // Must come before Maps.Find, because the listeners may set the owner by which the copy is
        // found.
        Server.Raise(asking);
        var copy = Maps.Find(mapId, asking.Owner);
        // A player who already stands on this map is treated as ordered there: Refusal is skipped
        // and the pass is free.
        isOrdered |= Maps.StandOf(player)?.MapId == mapId;
        if (!isOrdered && Refusal(asking, copy) is { } reason)
        {
            player.Tell(reason, Price(player, map, copy));
            return;
        }

        if (copy is null)
            Server.Raise(new SharedMapOpened(copy = Maps.Open(map, asking.Owner, player), player));
        var pass = passes[player.Id] = new Pass(Convert.ToHexString(RandomNumberGenerator.GetBytes(TokenLength)), copy, isOrdered);
        player.Send(new S2CApplyEnterMap
        {
            mapId = mapId,
            server = new ProtoBattleServerBasic
            {
                playerId = player.Id,
                ip = Server.Address,
                port = Server.Battle.Port,
                battleToken = pass.Token,
                sceneId = copy.SceneId,
            },
        });
    }

    /// <summary>Whether a player who asked now would be shown onto this copy.</summary>
    public bool WouldAdmit(Player player, SharedMap copy)
    {
        // Asks as Admit does but opens no copy and issues no pass. The copy must also be the one
        // that this player's owner leads to.
        var asking = new AskingEntry(player, copy.Config);
        Server.Raise(asking);
        return Maps.Find(copy.Config.iMapID, asking.Owner) == copy && Refusal(asking, copy) is null;
    }

    protected override void Listen()
    {
        OnLobby<C2SApplyEnterMap>((player, request) => Admit(player, request.mapId));
        // Registered on the raw handlers, because the link has no player until Enter sets one.
        Server.Battle.Handlers.On<C2SEnterScene>(Enter);
        Server.Battle.Handlers.On<C2SBattleServerPing>((client, _) => client.Send(new S2CBattleServerPing { nowTime = Server.Clock.Now }));
        OnBattle<C2SPlayerLeaveScene>((player, _) =>
        {
            player.Battle?.Leave();
            Maps.Of(player)?.Lose(player);
        });

        // The older way onto shared maps leads over a map server, and there is none.
        OnLogic<ProtoUdpMapRequest>((player, request) =>
            player.Send(new ProtoUdpMapResponse { info = new() { gip = "", identifier = "", mapId = request.mapId } }));
        OnLogic<ProtoWorldEnterRTMapRequest>((player, request) => player.Send(new ProtoWorldEnterRTMapResponse { mapId = request.mapId }));
        OnLogic<ProtoEnterGentesLandRequest>((_, _) => { });
    }

    void Enter(NodeClient client, C2SEnterScene request)
    {
        // The copy may have gone since the pass was issued, so it is looked for again. A failure
        // here leaves the pass in place.
        if (!passes.TryGetValue(request.roleId, out var pass) || pass.Token != request.battleToken
            || Server.Players.Find(request.roleId) is not { IsPlaying: true } player || !Maps.All.Contains(pass.Copy))
        {
            client.Leave();
            return;
        }

        // Used up before the stamina is checked, so a player who can't pay has to ask for a new
        // pass.
        passes.Remove(request.roleId);
        // The price is worked out anew, as stamina and visitors may have changed since Admit. It
        // is 0 for a lost map that isn't a team's, for a visitor of an owned copy, and for a map
        // without a row in CSVSyncMap.
        var price = pass.IsFree ? 0 : Price(player, pass.Copy.Config, pass.Copy);
        if (player.Get<VitalState>().Stamina < price)
        {
            client.Leave();
            return;
        }

        if (price > 0)
            new Vitals(Server, player).AddStamina(-price);
        // The old link is left before the new one is stored; the other way round, this would close
        // the new link.
        player.Battle?.Leave();
        client.Player = player;
        player.Battle = client;
        Maps.Enter(pass.Copy, player);
    }

    /// <summary>
    /// The first reason that applies is the one the player hears; null means that he may go.
    /// </summary>
    string? Refusal(AskingEntry asking, SharedMap? copy)
    {
        var (player, map) = asking;
        var radio = Server.Tables.Global("RadioItemId", 0);
        if (map.iOpenLv > player.Get<RoleState>().Level)
            return "txt_server_way_unknown";
        if (!player.IsUp())
            return "txt_server_unfit_to_travel";
        // An owner of 0 means nobody, and the maps of teams and clans need somebody.
        if (asking.Refusal is not null || (asking.Owner == 0 && map.iMapType is SharedMap.OfTeam or SharedMap.OfClan))
            return asking.Refusal ?? "txt_server_way_unknown";
        // A RadioItemId of 0 turns this demand off.
        if (map.iMapType == SharedMap.OfAll && radio != 0
            && !player.Get<HomeState>().Buildings.Exists(building => building.buildId == radio))
            return "txt_server_no_radio";
        // A map without a row has no opening hours to check.
        if (RowOf(map) is { } shared && !Server.IsOpen(shared))
            return "txt_server_map_closed";
        return player.Get<VitalState>().Stamina < Price(player, map, copy) ? "txt_server_entry_stamina" : null;
    }

    /// <summary>A team's copy is paid for once; a lost link costs nothing.</summary>
    int Price(Player player, CSVMapConfig map, SharedMap? copy) =>
        player.Get<SharedMapState>().LostMap == map.iMapID && map.iMapType != SharedMap.OfTeam
        || (copy is { Owner: not 0 } && copy.Visitors.Contains(player))
            ? 0
            : RowOf(map)?.iStamina ?? 0;

    CSVSyncMap? RowOf(CSVMapConfig map) => Server.Tables.CSVSyncMap.Find(row => row.iMapID == map.iMapID);

    /// <summary>
    /// IsFree carries isOrdered from Admit over to Enter, where the price is taken.
    /// </summary>
    sealed record Pass(string Token, SharedMap Copy, bool IsFree);
}
