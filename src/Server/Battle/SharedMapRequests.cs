using System.Numerics;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>Passes on what players do on the maps that they share.</summary>
sealed class SharedMapRequests : Feature
{
    /// <summary>A move's own time keeps its pace free of the link's jitter, but is believed only so many milliseconds off.</summary>
    const int MostDrift = 2000;

    readonly LinePace pace = new();

    /// <summary>The time of a move, or the nearest one that can be true.</summary>
    public static long Believe(long tick, long now) => Math.Clamp(tick, now - MostDrift, now + MostDrift);

    /// <summary>A line for those around a player, as they are to be told; null when it can't be heard. Nobody speaks in another's name.</summary>
    public S2CChatAroundMessage? Hear(Player player, C2SChatAroundMessage request)
    {
        if (Server.Clean(request.msg?.content ?? "", Chat.LongestLine) is not { Length: > 0 } text
            || !Server.Owns(player, BuildingFunction.Transmitter)
            || !pace.Allows(player, Server.Clock.Now))
            return null;

        pace.Count(player, Server.Clock.Now);
        return new S2CChatAroundMessage { content = Chat.LineOf(player, Chat.Around, text) };
    }

    /// <summary>Shows a player as he looks now to all who are in the same place.</summary>
    public void ShowAnew(Player player)
    {
        With(player, (map, visitor) => map.ShowAnew(visitor));
        Server.Feature<HomeCompany>().ShowAnew(player);
    }

    protected override void Listen()
    {
        On<C2SUdpCheckMove>((map, player, request) => Move(map, player, request.curpos, null, request.tick));
        On<C2SUdpRoleMove>((map, player, request) => Move(map, player, request.srcpos, request.dir, request.tick));
        On<C2SUdpRoleStop>((map, player, request) =>
        {
            map.Move(player, request.srcpos, request.dir);
            player.Stop();
            map.Tell(player.DescribeStop(), player.Player);
        });
        On<C2SUdpSendFightAction>((map, player, request) => map.Fights.Cast(player, request.operation.skillId, request.operation.dir));
        On<C2SUdpHitTarget>((map, player, request) => map.Fights.Hit(player, request));
        On<C2SOpenCollectResource>((map, player, request) => map.Loot.OpenChest(player, request.resSrl));
        On<C2SPickupItem>((map, player, request) => map.Loot.PickUp(player, request.pickUpSrl));
        On<C2SRescuedFriend>((map, player, request) => map.Rescues.Help(player, request.fid, request.state));
        On<C2SPlayerPoseChange>((map, player, request) =>
        {
            player.Pose = request.pose;
            map.Tell(new S2CPlayerPoseChange { roleid = player.Player.Id, pose = request.pose }, player.Player);
        });
        On<C2SChatAroundMessage>((map, player, request) =>
        {
            if (Hear(player.Player, request) is { } line)
                map.Tell(line, player.Player);
        });
        OnLogic<ProtoUdpPlayerInfoUpdate>((player, _) => ShowAnew(player));

        // spawn:KIND:EAST:NORTH[:HEALTH] brings a monster to the player on a shared map.
        OnWord("spawn", (player, words) => With(player, (map, visitor) =>
        {
            if (map.Monsters.Spawn(words.Int(0), visitor.Place + new Vector3(words.Int(1, 0), 0, words.Int(2, 0)), words.Int(3, 0)) is null)
                throw new GmException($"there is no monster {words[0]}");
        }));
        OnWord("banish", (player, _) => With(player, static (map, _) => map.Monsters.Banish()));
    }

    /// <summary>The first word of a walk is passed on too: without it the others would see its first steps as a jump.</summary>
    void Move(SharedMap map, SharedPlayer player, Vector3 place, Dir? direction, long tick)
    {
        if (map.Move(player, place, direction))
            map.Tell(player.DescribeMove(Believe(tick, Server.Clock.Now)), player.Player);
    }

    void With(Player player, Action<SharedMap, SharedPlayer> act)
    {
        if (Server.Feature<SharedMaps>().Of(player) is { } map)
            act(map, map.Find(player)!);
    }

    void On<T>(Action<SharedMap, SharedPlayer, T> handler) where T : ProtoMessage, IToNode, new() =>
        OnBattle<T>((player, request) => With(player, (map, visitor) =>
        {
            visitor.LoadsUntil = 0;
            handler(map, visitor, request);
        }));
}
