using System.Numerics;
using CSV;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A dog that guards the home. The server keeps its hit points.</summary>
public class HomePetProperty : CPropertyBase, IAIData
{
    const float UsualSight = 10;

    /// <summary>In this state a dog has another mind.</summary>
    const int SecondMind = 1;

    int mnUnitSrl;

    public HomePetProperty(long buildSrl, int generatorId, Queue<Vector3>? pns, int state)
    {
        pathNodes = pns;
        HomeBuildSrl = buildSrl;
        MotionState = state;
        var tables = LocalData.Instance;
        if (!tables.MonsterGenerator.TryGetValue(generatorId, out var row))
        {
            MyLog.LogError($"怪物生成器不存在, id：{generatorId}");
            return;
        }

        CsvGenerator = row;
        Attr[EAttrType.Atk] = row.iAttack * (NetData.Instance.HomeData is RobNetHomeLand ? tables.Globals.PlunderPetAttackRate : 1);
        Attr[EAttrType.Def] = row.iDefense;
        Attr.MaxHP = row.iMaxHP;
        Attr.MoveSpeed = row.fWalkSpeed;
        ChaseSpeed = row.fChaseSpeed;
        mModelCfg = tables.ModelConfigs.GetValueOrDefault(row.iConfigID, noModel);
        aiData = tables.MonsterAI.GetValueOrDefault(row.iMonsterAI);
        if (state == SecondMind)
            aiData = tables.MonsterAI.GetValueOrDefault(row.iAI2, aiData!);
        CurHP = (int)Attr.MaxHP;
    }

    public override int Country => 0;

    public override string Name => CsvGenerator?.sName ?? "";

    public override float RotateSpeed => Attr.TurnSpeed;

    public override string ModelPath => IsCorpse ? mModelCfg.sCorpsePath : mModelCfg.sModelPath;

    public override string AnimPath => IsCorpse ? "" : mModelCfg.sAnimPath;

    public override EFaction Faction => EFaction.Player;

    public override float CombatSight => aiData?.fEyeSight ?? UsualSight;

    public override int UnitSrl => mnUnitSrl;

    public float ChaseSpeed { get; set; }

    public CSVMonsterGenerator? CsvGenerator { get; set; }

    public CSVMonsterAI? aiData { get; set; }

    public Queue<Vector3>? pathNodes { get; set; }

    /// <summary>The building that the dog belongs to.</summary>
    public long HomeBuildSrl { get; set; }

    public int MotionState { get; set; }

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    bool IsCorpse => CurHP < 1 && mModelCfg.sCorpsePath != "";

    public override void UpdateFaction()
    {
    }

    public void LinkUnit(int srl) => mnUnitSrl = srl;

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
