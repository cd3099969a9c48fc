using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.Character;

/// <summary>A monster of a map that the battle server synchronises.</summary>
public sealed class SyncNetMonsterProperty : MonsterProperty
{
    const float SpeedTolerance = 0.000001f;

    public SyncNetMonsterProperty(ProtoMonsterBasic proto) : base(proto.monsterId, null) => RefreshProperty(proto);

    /// <summary>The battle server's serial.</summary>
    public long NetSrl { get; private set; }

    /// <summary>The way that the monster goes; null before the first.</summary>
    public MoveInfo? Moves { get; private set; }

    public void RefreshProperty(ProtoMonsterBasic proto)
    {
        NetSrl = proto.monsterSrl;
        if (proto.ismove)
            Moves = proto.moveinfo;
        SetBornPosAndDirection(proto.pos, proto.dir);
        OnRefreshAttr(proto.attrs);
        CurHP = (int)Attr.CurHP;
    }

    public void RefreshPathNode(MoveInfo? moves) => Moves = moves;

    /// <summary>A hit of which a server tells names nobody. What the player or his companions strike in a friend's home is reported.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        if (atker != 0)
        {
            FighterType.ReportHit(NetSrl, UnitSrl, atker, skillId, bSneak, bulletId);
            return;
        }

        base.OnDamage(damage, atker, skillId, bSneak, bulletId);
        PostUpdateHp();
    }

    public override void OnBuffDot(int damage, int buffId)
    {
        if (!NetworkManager.Instance.Sync2UdpSvr)
            NetworkManager.Instance.MapProxy?.ProtoBuffAttackedPlayerRequest(new() { buffId = buffId, resId = NetSrl });
    }

    public void OnNetDamaged(AttackResInfo hit)
    {
        if (hit.mostHp > 0)
            Attr.MaxHP = hit.mostHp;
        SetLimitedHp(hit.resHp);
        PostUpdateHp();
    }

    /// <summary>A new speed is the one for chasing. The monster walks until it chases.</summary>
    public void OnRefreshAttr(IList<PBAttrValue> data)
    {
        var old = Attr.MoveSpeed;
        Attr.Refresh(data);
        var speed = Attr.MoveSpeed;
        if (MathF.Abs(speed - old) < MathF.Max(SpeedTolerance * MathF.Max(MathF.Abs(old), MathF.Abs(speed)), 8 * float.Epsilon))
            return;

        ChaseSpeed = speed;
        Attr.MoveSpeed = Attr[EAttrType.MonsterWalkSpeed];
    }
}
