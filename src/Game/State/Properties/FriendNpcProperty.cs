/*
 * Describes a friendly person by one number that is looked up in two tables: what he says, and his
 * body and strength. The constructor copies the attributes from the generator row, and the
 * overrides below replace a player's clothes, bag and skill with empty answers. Model and
 * animation depend on the hit points at the time of reading.
 */
using System.Numerics;
using CSV;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A person who means well.</summary>
public class FriendNpcProperty : PlayerProperty, IAIData
{
    public FriendNpcProperty(int generatorId, Queue<Vector3>? pns)
    {
        pathNodes = pns;
        var tables = LocalData.Instance;
        // Comes before the check below, so the words are kept even if the generator is unknown.
        // Having no such row is normal and isn't logged.
        NpcData = tables.FriendNPC.GetValueOrDefault(generatorId);
        if (!tables.MonsterGenerator.TryGetValue(generatorId, out var row))
        {
            MyLog.LogError($"怪物生成器不存在, id：{generatorId}");
            return;
        }

        CsvGenerator = row;
        Attr[EAttrType.Atk] = row.iAttack;
        Attr[EAttrType.Def] = row.iDefense;
        Attr.MaxHP = row.iMaxHP;
        Attr.MoveSpeed = row.fWalkSpeed;
        Attr.TurnSpeed = row.fRotSpeed;
        ChaseSpeed = row.fChaseSpeed;
        mModelCfg = tables.ModelConfigs.GetValueOrDefault(row.iConfigID, noModel);
        aiData = tables.MonsterAI.GetValueOrDefault(row.iMonsterAI);
        // Needs MaxHP from above; the person starts unhurt.
        CurHP = (int)Attr.MaxHP;
    }

    public override int Country => 0;

    public override string Name => CsvGenerator?.sName ?? "";

    public override float RotateSpeed => Attr.TurnSpeed;

    public override string ModelPath => IsCorpse ? mModelCfg.sCorpsePath : mModelCfg.sModelPath;

    public override string AnimPath => IsCorpse ? "" : mModelCfg.sAnimPath;

    public override EFaction Faction => EFaction.Player;

    public override float CombatSight => aiData?.fEyeSight ?? 0;

    /// <summary>
    /// Without a generator row number 0 is looked up; a number that the table lacks gives null.
    /// </summary>
    public override WeaponInfo? EquipedWeapon => LocalData.Instance.Weapon.GetValueOrDefault(CsvGenerator?.iNPCWeapon ?? 0);

    public override BagpackInfo? EquipedBagpack => null;

    public override List<int> EquipEffectIds => [];

    // The whole person is one model.
    public override string ClothePath => "";

    public override string FeetPath => "";

    public override string LegPath => "";

    public override string HeadPath => "";

    public override int AtkSkillID => 0;

    public override float CrawlSpeed => 0;

    public float ChaseSpeed { get; set; }

    public CSVMonsterGenerator? CsvGenerator { get; set; }

    public CSVMonsterAI? aiData { get; set; }

    public Queue<Vector3>? pathNodes { get; set; }

    /// <summary>What the person has to say; null for somebody who says nothing.</summary>
    protected CSVFriendNPCGenerator? NpcData { get; }

    /// <summary>
    /// A model without a corpse path keeps its usual model and animations after death.
    /// </summary>
    bool IsCorpse => CurHP < 1 && mModelCfg.sCorpsePath != "";

    public override void UpdateFaction()
    {
    }

    /// <summary>
    /// Left empty so that the attributes from the generator row stay as the constructor set them.
    /// </summary>
    public override void RefreshAttr()
    {
    }
}
