/*
 * Loads the generator row of a creature, then its model and AI rows, and leaves attributes and hit
 * points to others. An unknown generator is logged and leaves the empty model and no AI. The
 * scene's serial is 0 until LinkUnit is called.
 */
using System.Numerics;
using CSV;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A monster or an animal of a kind that the tables describe.</summary>
public abstract class CreatureProperty : CPropertyBase, IAIData
{
    int mnUnitSrl;

    protected CreatureProperty(int generatorId, Queue<Vector3>? pns)
    {
        pathNodes = pns;
        var tables = LocalData.Instance;
        if (!tables.MonsterGenerator.TryGetValue(generatorId, out var row))
        {
            MyLog.LogError($"怪物生成器不存在, id：{generatorId}");
            return;
        }

        CsvGenerator = row;
        ChaseSpeed = row.fChaseSpeed;
        mModelCfg = tables.ModelConfigs.GetValueOrDefault(row.iConfigID, noModel);
        aiData = tables.MonsterAI.GetValueOrDefault(row.iMonsterAI);
    }

    public override int Country => 0;

    public override string Name => CsvGenerator?.sName ?? "";

    public override float RotateSpeed => Attr.TurnSpeed;

    public override string ModelPath => IsCorpse ? mModelCfg.sCorpsePath : mModelCfg.sModelPath;

    public override string AnimPath => IsCorpse ? "" : mModelCfg.sAnimPath;

    public override int UnitSrl => mnUnitSrl;

    public float ChaseSpeed { get; set; }

    public CSVMonsterGenerator? CsvGenerator { get; set; }

    public CSVMonsterAI? aiData { get; set; }

    public Queue<Vector3>? pathNodes { get; set; }

    /// <summary>
    /// Checked on each read, so the paths switch by themselves at death. Hit points start at 0:
    /// until they are set, a creature whose model has a corpse path counts as a corpse.
    /// </summary>
    bool IsCorpse => CurHP <= 0 && mModelCfg.sCorpsePath != "";

    public override void UpdateFaction()
    {
    }

    public void LinkUnit(int srl) => mnUnitSrl = srl;
}
