using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A person on a map whose state the server owns.</summary>
public sealed class FarmFriendNpcProperty : TalkableNpcProperty, INetFarmMapUnit
{
    const float UsualRange = 1;

    /// <summary>Seconds for which a blow is felt: the late strike again within them.</summary>
    const float Pain = 5;

    double painEnd;

    /// <summary>Who struck him last.</summary>
    int assailant;

    public FarmFriendNpcProperty(ProtoMapResource proto, Queue<Vector3>? pns) : base(proto.resDataId, pns)
    {
        ResSrl = proto.resId;
        SpawnPos = proto.pos is [var x, var z, ..] ? new(x, 0, z) : default;
        CurHP = proto.resHp;
    }

    public Vector3 SpawnPos { get; set; }

    public long ResSrl { get; set; }

    public float FaceAngle => 0;

    public bool IsDone { get; private set; }

    public override bool IsComplete => IsDone;

    /// <summary>How near the player must come to talk.</summary>
    public CSV.CSVFriendNPCGenerator? mNpcGenData => NpcData;

    public float ActiveRange => NpcData?.fActiveRange ?? UsualRange;

    /// <summary>Somebody strikes the person, or did a moment ago and still stands.</summary>
    public bool IsUnderAttack => Time.Now < painEnd && SceneUnitContainer.GetUnit<MonsterComponent>(assailant) is { IsAlive: true };

    public void SetDone(bool done) => IsDone = done;

    public void OnNetDamaged(int curHp)
    {
        SetLimitedHp(curHp);
        PostUpdateHp();
    }

    /// <summary>Only the server's word counts. Nobody on the player's side can hurt a friend.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        if (SceneUnitContainer.GetUnit(atker) is not MonsterComponent)
            return;

        painEnd = Time.Now + Pain;
        assailant = atker;
        FighterType.Report(atker, skillId, bulletId, this);
    }
}
