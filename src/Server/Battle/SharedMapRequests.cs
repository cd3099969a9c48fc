using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>Passes on what players do on the maps that they share.</summary>
sealed class SharedMapRequests : Feature
{
    /// <summary>The maps that players share, from the first visit on, by their ids.</summary>
    public Dictionary<int, SharedMap> Maps { get; } = [];

    const int LongestLine = 200;

    protected internal override void OnSecond()
    {
        foreach (var map in Maps.Values)
            map.Step();
    }

    protected override void Listen()
    {
        On<C2SUdpCheckMove>((map, player, request) => map.Move(player, request.curpos, null));
        On<C2SUdpRoleMove>((map, player, request) =>
        {
            var move = new S2CUdpRoleMove { roleid = player.Player.Id, srcpos = request.srcpos, dir = request.dir, tick = request.tick };
            if (map.Move(player, request.srcpos, request.dir))
                map.Tell(move, player.Player);
        });
        On<C2SUdpRoleStop>((map, player, request) =>
        {
            if (map.Move(player, request.srcpos, request.dir))
                map.Tell(new S2CUdpRoleStop { roleid = player.Player.Id, pos = request.srcpos, dir = request.dir }, player.Player);
        });
        On<C2SUdpSendFightAction>((map, player, request) => map.Tell(
            new S2CUdpBroadcastUseSkill
            {
                fighter = new FighterInfo { fightertype = 1, dataid = player.Player.Id },
                skillid = request.operation.skillId,
                pos = player.Place,
                dir = request.operation.dir ?? player.Direction,
                useSkillMill = request.operation.useSkillMill,
            },
            player.Player));
        On<C2SUdpHitTarget>((map, player, request) => map.Hit(player, request));
        On<C2SOpenCollectResource>((map, player, request) => map.OpenChest(player, request.resSrl));
        On<C2SPickupItem>((map, player, request) => map.PickUp(player, request.pickUpSrl));
        On<C2SRescuedFriend>((map, player, request) => map.Rescue(player, request));
        On<C2SPlayerPoseChange>((map, player, request) =>
        {
            player.Pose = request.pose;
            map.Tell(new S2CPlayerPoseChange { roleid = player.Player.Id, pose = request.pose }, player.Player);
        });
        On<C2SChatAroundMessage>(Chat);
    }

    /// <summary>Nobody speaks in another's name.</summary>
    static void Chat(SharedMap map, SharedPlayer player, C2SChatAroundMessage request)
    {
        if (request.msg is not { content.Length: > 0 and <= LongestLine } line)
            return;

        var role = player.Player.Get<RoleState>();
        line.senderId = player.Player.Id;
        line.senderName = role.Name;
        line.senderLevel = role.Level;
        line.senderRoleId = role.Type;
        map.Tell(new S2CChatAroundMessage { content = line });
    }

    void On<T>(Action<SharedMap, SharedPlayer, T> handler) where T : ProtoMessage, IToNode, new() => OnBattle<T>((player, request) =>
    {
        if (SharedMap.Of(Server, player) is { } map && map.Find(player) is { } visitor)
            handler(map, visitor, request);
    });
}
