using System.Numerics;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A dog that guards the home. The server keeps its hit points.</summary>
public class HomePetProperty : CreatureProperty
{
    const float UsualSight = 10;

    /// <summary>In this state a dog has another mind.</summary>
    const int SecondMind = 1;

    public HomePetProperty(long buildSrl, int generatorId, Queue<Vector3>? pns, int state) : base(generatorId, pns)
    {
        HomeBuildSrl = buildSrl;
        MotionState = state;
        if (CsvGenerator is not { } row)
            return;

        var tables = LocalData.Instance;
        Attr[EAttrType.Atk] = row.iAttack * (NetData.Instance.HomeData is RobNetHomeLand ? tables.Globals.PlunderPetAttackRate : 1);
        Attr[EAttrType.Def] = row.iDefense;
        Attr.MaxHP = row.iMaxHP;
        Attr.MoveSpeed = row.fWalkSpeed;
        if (state == SecondMind)
            aiData = tables.MonsterAI.GetValueOrDefault(row.iAI2, aiData!);
        CurHP = (int)Attr.MaxHP;
    }

    public override EFaction Faction => EFaction.Player;

    public override float CombatSight => aiData?.fEyeSight ?? UsualSight;

    /// <summary>The building that the dog belongs to.</summary>
    public long HomeBuildSrl { get; set; }

    public int MotionState { get; set; }

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>Takes the hit points that the server tells. A guard dog never dies.</summary>
    public void OnNetDamaged(int curHp)
    {
        SetLimitedHp(curHp, 1);
        PostUpdateHp();
    }

    /// <summary>Reports what the monsters of the map do to the dog.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        if (SceneUnitContainer.GetUnit(atker) is ICharacterUnit { CProperty: FarmNetMonsterProperty monster })
            Server?.ProtoMonsterAtkHomeDogRequest(new() { dogBuildSrl = HomeBuildSrl, attackResId = monster.ResSrl });
    }

    public override void OnBuffDot(int damage, int buffId) => MyLog.LogError("狗中了buff...");
}
