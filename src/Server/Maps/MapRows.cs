using CSV;

namespace Server;

/// <summary>Finds the rows about maps and what stands there.</summary>
static class MapRows
{
    public static CSVMapConfig? Map(this TableSet tables, int id) => tables.CSVMapConfig.Find(row => row.iMapID == id);

    public static CSVMapCopy? FirstCopy(this TableSet tables, int mapId) => tables.CSVMapCopy.Find(row => row.iMapID == mapId);

    public static CSVMapCollectPoint? Point(this TableSet tables, int id) =>
        tables.CSVMapCollectPoint.Find(row => row.iCollectPointID == id);

    public static CSVMonsterGenerator? Monster(this TableSet tables, int id) => tables.CSVMonsterGenerator.Find(row => row.iID == id);

    public static CSVMonsterAI? Habits(this TableSet tables, CSVMonsterGenerator monster) =>
        tables.CSVMonsterAI.Find(row => row.iAIID == monster.iMonsterAI);

    /// <summary>What somebody can do, in either half of a fight.</summary>
    public static IEnumerable<int> SkillsOf(this TableSet tables, CSVMonsterGenerator monster) => tables.CSVMonsterAI
        .Where(row => row.iAIID == monster.iMonsterAI || (monster.iAI2 > 0 && row.iAIID == monster.iAI2)).SelectMany(static row => row.iListSkills);

    public static CSVBattleNPCGenerator? Stranger(this TableSet tables, int id) => tables.CSVBattleNPCGenerator.Find(row => row.iID == id);

    public static CSVCharacter? Role(this TableSet tables, int kind) => tables.CSVCharacter.Find(row => row.iRoleType == kind);

    public static CSVSkill? Skill(this TableSet tables, int id) => tables.CSVSkill.Find(row => row.iSkillID == id);

    /// <summary>Whether a step of a skill belongs to one of these skills.</summary>
    public static bool HasStep(this TableSet tables, IEnumerable<int> skills, int step) =>
        tables.CSVSkillMain.Exists(row => row.iListSubSkills.Contains(step) && skills.Contains(row.iSkillID));
}
