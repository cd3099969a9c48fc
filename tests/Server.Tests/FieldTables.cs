using CSV;
using Zell.GameData;

namespace Server.Tests;

/// <summary>A small valley: a map with a monster, a tree, a plant and a chest, and a map that players share.</summary>
static class FieldTables
{
    public const int Bank = 101;
    public const int Lake = 5000;
    public const int Monster = 101;
    public const int Wood = 1000;
    public const int Hatchet = 2000;
    public const int Silver = 1200;
    public const int Swing = 1020;
    public const int Scratch = 2000;

    /// <summary>The drop of cupboards, and how many kinds of food <see cref="MixFood"/> puts into it.</summary>
    public const int Mixed = 2, FoodKinds = 20;

    /// <summary>The numbers of the things on the bank.</summary>
    public const int Walker = 1;
    public const int Willow = 2;
    public const int Reeds = 3;
    public const int Cupboard = 4;

    public static void AddTo(TableSet tables)
    {
        var role = tables.CSVCharacter[0];
        role.iBaseDamage = 6;
        role.iBaseSkill = 1000;
        role.iMaxStamina = 100;
        role.iRoleZombieMonsterId = 131;
        role.fBaseMoveSpeed = 5;
        tables.CSVGlobalParam.AddRange(
        [
            new() { sKey = "WeakMaxTime", sValue = "300" },
            new() { sKey = "MonsterGridNum", sValue = "8" },
        ]);
        tables.CSVMapConfig.AddRange(
        [
            new() { iMapID = 90, iMapType = 1, fArrPosition = [0, 0] },
            new() { iMapID = Bank, iMapType = 2, fArrPosition = [3, 4], iMonsterNumMax = 3 },
            new() { iMapID = 107, iMapType = 2, fArrPosition = [6, 30], iOpenLv = 11 },
            new() { iMapID = 108, iMapType = 2, fArrPosition = [6, 30], sOpenCondition = "3;4" },
            new() { iMapID = Lake, iMapType = 7, iSyncMap = 1, fArrPosition = [32, 0] },
        ]);
        tables.CSVMapCopy.AddRange(
        [
            new() { iMapID = 90, iMapCopyID = 901 },
            new() { iMapID = Bank, iMapCopyID = 1011 },
            new() { iMapID = Lake, iMapCopyID = 50001 },
        ]);
        tables.CSVMapResourceConfig.AddRange(
        [
            new() { iID = 1011001, iMapCopyID = 1011, iInMapSrl = Walker, iDataType = 1, iDataId = Monster, sPosInfo = "10#5#0" },
            new() { iID = 1011002, iMapCopyID = 1011, iInMapSrl = Willow, iDataType = 2, iDataId = 1, sPosInfo = "20#5#0" },
            new() { iID = 1011003, iMapCopyID = 1011, iInMapSrl = Reeds, iDataType = 2, iDataId = 21, sPosInfo = "30#5#0" },
            new() { iID = 1011004, iMapCopyID = 1011, iInMapSrl = Cupboard, iDataType = 9, iDataId = 41, sPosInfo = "40#5#0" },
            new() { iID = 50001001, iMapCopyID = 50001, iInMapSrl = 1, iDataType = 1, iDataId = Monster, sPosInfo = "0#8#0" },
            new() { iID = 50001002, iMapCopyID = 50001, iInMapSrl = 2, iDataType = 9, iDataId = 41, sPosInfo = "4#0#90" },
        ]);
        tables.CSVMount.AddRange(
        [
            new() { iID = 1, fMoveTimeUnit = 3, fSpeedUpStaminaUnit = 2 },
            new() { iID = 2, fMoveTimeUnit = 1, fMoveStaminaUnit = 4 },
        ]);
        tables.CSVMonsterGenerator.AddRange(
        [
            new()
            {
                iID = Monster,
                iMaxHP = 20,
                iAttack = 10,
                fChaseSpeed = 3,
                iMonsterAI = 101,
                iListDropId = [1],
                iAddExp = 6,
                iRefreshTime = 1800,
            },
            new() { iID = 131, iMaxHP = 20, iAttack = 10, iMonsterAI = 101, iRefreshTime = 1800 },
        ]);
        tables.CSVMonsterAI.Add(new() { iAIID = 101, fEyeSight = 12, fChaseRange = 22, iListSkills = [Scratch] });
        tables.CSVSkillMain.AddRange(
        [
            new() { iSkillID = 1000, iListSubSkills = [1000], fMaxRange = 2 },
            new() { iSkillID = Swing, iListSubSkills = [Swing], fMaxRange = 2 },
            new() { iSkillID = Scratch, iListSubSkills = [Scratch], fMaxRange = 2, fCoolTime = 2 },
        ]);
        tables.CSVMapCollectPoint.AddRange(
        [
            new()
            {
                iCollectPointID = 1,
                iCollectType = 4,
                iFunc = 1,
                iMaxHP = 24,
                iListUseWeaponId = [Hatchet],
                iDropRateID = 2,
                iDurabilityCoefficient = 1,
                iSvrRefreshDuration = 1800,
            },
            new() { iCollectPointID = 21, iCollectType = 2, iFunc = 2, iDropRateID = 2, iSvrRefreshDuration = 1800 },
            new() { iCollectPointID = 41, iCollectType = 3, iFunc = 2, iDropRateID = 2, iAddGrid = 6, iSvrRefreshDuration = 7200 },
        ]);
        tables.CSVDropNumber.AddRange(
        [
            new() { iDropID = 1, iDropLimit = 1, iDropCeiling = 1, iListDropGroupID = [11] },
            new() { iDropID = 2, iDropLimit = 1, iDropCeiling = 1, iListDropGroupID = [21] },
        ]);
        tables.CSVDropGroup.AddRange(
        [
            new() { iDropGroupID = 11, iItemID = Silver, iRate = 1, iDropLimit = 2, iDropCeiling = 2 },
            new() { iDropGroupID = 21, iItemID = Wood, iRate = 1, iDropLimit = 3, iDropCeiling = 3 },
        ]);
        tables.CSVItemAll.AddRange(
        [
            new() { iItemID = Wood, iMaxCount = 20, iMultiplayerDrop = 1 },
            new() { iItemID = Hatchet, iItemType = 5, iMultiplayerDrop = 1 },
            new() { iItemID = Silver, iItemType = 21, iMaxCount = 999 },
        ]);
        tables.CSVWeapon.Add(new()
        {
            iWeaponID = Hatchet,
            iDurability = 2,
            iDamage = 6,
            iLifeDamage = 12,
            iPerDurability = 1,
            fAttackTimesPerDurability = 0.5f,
            sListSkillID = [$"1#{Swing}"],
        });
        tables.CSVLevel[0].lExp = 1000;
    }

    /// <summary>Lets the drop of cupboards give one of many kinds of food.</summary>
    public static void MixFood(TableSet tables)
    {
        var kinds = Enumerable.Range(5000, FoodKinds).ToList();
        tables.CSVItemAll.AddRange(kinds.Select(static id => new CSVItemAll { iItemID = id, iItemType = (int)ItemTypes.Food, iMaxCount = 20 }));
        tables.CSVDropGroup.AddRange(kinds.Select(static id =>
            new CSVDropGroup { iDropGroupID = id, iItemID = id, iRate = 1, iDropLimit = 1, iDropCeiling = 1 }));
        tables.CSVDropNumber.Find(static drop => drop.iDropID == Mixed)!.iListDropGroupID = kinds;
    }
}
