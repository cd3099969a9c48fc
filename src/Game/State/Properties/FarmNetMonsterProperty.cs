using System.Numerics;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A monster of a map on which the logic server keeps all hit points: hits are reported, and the server answers.</summary>
public sealed class FarmNetMonsterProperty : MonsterProperty, INetFarmMapUnit
{
    public FarmNetMonsterProperty(ProtoMapResource proto, Vector3 defaultSpawnPos, float face, Queue<Vector3>? pns)
        : base(proto.resDataId, pns)
    {
        ResSrl = proto.resId;
        SpawnPos = proto.pos is [var x, var z, ..] ? new(x, 0, z) : defaultSpawnPos;
        Attr.Refresh(proto.attrs);
        FaceAngle = face;
        CurHP = proto.resHp;
        if (proto.monsterForm is { } form)
            RoleZombieForm = new RoleZombieFormInfo(form);
    }

    /// <summary>The player whose late self the monster is; null for an ordinary one.</summary>
    public RoleZombieFormInfo? RoleZombieForm { get; set; }

    public bool IsDone { get; set; }

    /// <summary>An event of the map has sent it after the player.</summary>
    public bool IsBrought { get; set; }

    public Vector3 SpawnPos { get; set; }

    public long ResSrl { get; set; }

    public float FaceAngle { get; set; }

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public void ChangeState(bool isDone) => IsDone = isDone;

    public void OnNetDamaged(int curHp)
    {
        SetLimitedHp(curHp);
        PostUpdateHp();
        IsDone |= CurHP < 1;
    }

    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        if (SceneUnitContainer.GetUnit(atker) is ICharacterUnit { CProperty: HomePetProperty pet })
            ReportPet(pet, skillId, FighterType.HitOnMap(ResSrl, SceneUnitContainer.GetUnit(UnitSrl)?.Position));
        else
            FighterType.ReportHit(ResSrl, UnitSrl, atker, skillId, bSneak, bulletId);
    }

    public override void OnBuffDot(int damage, int buffId) =>
        Server?.ProtoBuffAttackedPlayerRequest(new() { buffId = buffId, resId = ResSrl });

    void ReportPet(HomePetProperty pet, int skillId, ProtoDungeonHitFighter hit)
    {
        var request = new ProtoNpcAtkMonsterRequest
        {
            atkCfgId = pet.CsvGenerator?.iConfigID ?? 0,
            atkSkillId = skillId,
            defResId = ResSrl,
        };
        request.pos.AddRange(hit.pos);
        Server?.ProtoNpcAtkMonsterRequest(request);
    }
}
