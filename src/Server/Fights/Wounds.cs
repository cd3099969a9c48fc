using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Counts what players suffer from those who stand on their map.</summary>
sealed class Wounds(LocalServer server, Player player)
{
    /// <summary>The reason that the client is told with lost hit points.</summary>
    public const int ByFight = 2;

    readonly TableSet tables = server.Tables;

    /// <summary>Nobody is hurt by a skill that the attacker doesn't have.</summary>
    public void Suffer(ProtoMapResource attacker, int skillId)
    {
        if (player.IsUp() && Knows(attacker, skillId))
            Suffer(Fighters.Of(server, attacker), skillId);
    }

    public void Suffer(in FightValues attacker, int skillId)
    {
        var defender = Fighters.Of(server, player);
        var vitals = new Vitals(server, player);
        vitals.AddInfection(DamageRule.Infection(attacker, defender));
        vitals.AddHealth(-Fighters.Damage(server, attacker, defender, skillId), ByFight);
        new Wear(server, player).TakeHit();
    }

    /// <summary>The living use what their kind can do, and some have a last thing to say.</summary>
    bool Knows(ProtoMapResource unit, int skillId)
    {
        if (unit.resType == UnitKind.Stranger && tables.Stranger(unit.resDataId) is { } stranger)
            return !unit.isDone && tables.HasStep(SkillsOf(stranger), skillId);

        return tables.Monster(unit.resDataId) is { } monster && tables.Habits(monster) is { } habits
            && tables.HasStep(unit.isDone ? [habits.iDeadSkill] : habits.iListSkills, skillId);
    }

    IEnumerable<int> SkillsOf(CSVBattleNPCGenerator row)
    {
        var weapon = Fighters.ThingsOf(row).Select(tables.Weapon).FirstOrDefault(held => held is not null);
        var habits = tables.CSVMonsterAI.Find(habits => habits.iAIID == row.iMonsterAI);
        return [Fighters.SkillOf(tables, row.iRoleType, weapon), .. habits?.iListSkills ?? []];
    }
}
