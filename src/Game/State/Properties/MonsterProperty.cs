using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A monster of a kind that the tables describe. Its attributes come from elsewhere.</summary>
public class MonsterProperty : CPropertyBase, IAIData
{
    /// <summary>Two monsters of a kind run at speeds that differ by up to a tenth.</summary>
    const int SpeedSpread = 10;

    int mnUnitSrl;

    public MonsterProperty(int generatorId, Queue<Vector3>? pns)
    {
        pathNodes = pns;
        var tables = LocalData.Instance;
        if (!tables.MonsterGenerator.TryGetValue(generatorId, out var row))
        {
            MyLog.LogError($"怪物生成器不存在, id：{generatorId}");
            return;
        }

        CsvGenerator = row;
        ChaseSpeed = row.fChaseSpeed * (1 + World.Current.Random.Range(-SpeedSpread, SpeedSpread) / 100f);
        mModelCfg = tables.ModelConfigs.GetValueOrDefault(row.iConfigID, noModel);
        aiData = tables.MonsterAI.GetValueOrDefault(row.iMonsterAI);
        CurHP = (int)Attr.MaxHP;
    }

    public override int Country => 0;

    public override string Name => CsvGenerator?.sName ?? "";

    public override float RotateSpeed => Attr.TurnSpeed;

    public override string ModelPath => IsCorpse ? mModelCfg.sCorpsePath : mModelCfg.sModelPath;

    public override string AnimPath => IsCorpse ? "" : mModelCfg.sAnimPath;

    public override EFaction Faction => EFaction.Monster;

    /// <summary>A monster without a mind sees nobody.</summary>
    public override float CombatSight => aiData?.fEyeSight ?? 0;

    public override int UnitSrl => mnUnitSrl;

    public float ChaseSpeed { get; set; }

    public CSVMonsterGenerator? CsvGenerator { get; set; }

    public CSVMonsterAI? aiData { get; set; }

    public Queue<Vector3>? pathNodes { get; set; }

    bool IsCorpse => CurHP <= 0 && mModelCfg.sCorpsePath != "";

    public override void UpdateFaction()
    {
    }

    public void LinkUnit(int srl) => mnUnitSrl = srl;
}
