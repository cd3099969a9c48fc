using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Network;

namespace Zell.GameData;

/// <summary>One of the player's team, as the lobby and the shared map tell of him.</summary>
public sealed class NetTeamMember
{
    public NetTeamMember(ProtoTeamMember proto)
    {
        PlayerId = proto.playerId;
        Info = proto;
        mNetTeamMemberEquips = new(proto);
    }

    public NetTeamMember(UdpMapTeamInfo proto)
    {
        PlayerId = proto.playerId;
        State = proto;
    }

    public long PlayerId { get; }

    /// <summary>Null for somebody of whom only the shared map has told.</summary>
    public ProtoTeamMember? Info { get; }

    /// <summary>Null while he isn't on the shared map.</summary>
    public UdpMapTeamInfo? State { get; private set; }

    public Vector3 Position { get; private set; }

    public NetTeamMemberEquips? mNetTeamMemberEquips { get; }

    public void UpdateState(UdpMapTeamInfo proto) => State = proto.netSrl == 0 ? null : proto;

    /// <summary>
    /// Takes what the player's own scene shows of the member; null while he isn't there. Answers whether his card has to change.
    /// </summary>
    public bool Watch(NetPawn? pawn)
    {
        if (pawn is not { IsVisible: true, NetInfo: { } info })
        {
            var wasThere = State is not null;
            State = null;
            return wasThere;
        }

        Position = pawn.Position;
        var health = info.IsNearDeathState ? 0 : info.CurHP;
        var most = (int)info.Attr.MaxHP;
        if (State is { } known && known.curHp == health && known.maxHp == most && known.level == info.Level)
            return false;

        State = new UdpMapTeamInfo
        {
            playerId = PlayerId,
            netSrl = pawn.Srl,
            roleId = info.RoleType,
            level = info.Level,
            maxHp = most,
            curHp = health,
            name = info.Name,
        };
        return true;
    }

    public void UpdatePos(UdpMapTeamPosInfo proto) => Position = NetUtility.ToVec(proto.pos);

    public void RefreshEquips(List<int> equips) => mNetTeamMemberEquips?.RefershEquips(equips);
}
