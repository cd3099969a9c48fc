using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>Counts what players suffer from those who stand on their map.</summary>
sealed class Wounds(LocalServer server, Player player)
{
    /// <summary>The reason that the client is told with lost hit points.</summary>
    public const int ByFight = 2;

    /// <summary>
    /// The parameter types of skills that bring monsters: their kind, '#', their number. Those of the second are used only where the player
    /// has several companions.
    /// </summary>
    public const int CallsOthers = 5, CallsForCrowd = 6;

    /// <summary>No more come while so many of the kind are about.</summary>
    public const int MostCalled = 6;

    /// <summary>Metres from the player at which they rise.</summary>
    public const float CallDistance = 5;

    readonly TableSet tables = server.Tables;

    /// <summary>Nobody is hurt by a skill that the attacker doesn't have, or can't use again yet.</summary>
    /// <param name="field">The player's map.</param>
    /// <param name="attacker">The fighter who strikes.</param>
    /// <param name="skillId">With what.</param>
    /// <param name="place">Where the player stands: x and z.</param>
    public void Suffer(Field field, ProtoMapResource attacker, int skillId, List<int> place)
    {
        if (!player.IsUp() || !Lands(attacker, skillId, player.Id))
            return;

        // Only the game of whose map it is can lead those who come.
        if (tables.Skill(skillId) is { iParamType: CallsOthers or CallsForCrowd } call && field.Owner == player)
            Call(field, ConfigText.ToV2(call.sParameters), place is [var x, var z] ? new Vector2(x, z) : field.PlaceOf(attacker));
        else
            Suffer(Fighters.Of(server, attacker), skillId, KindOf(attacker));
    }

    /// <summary>Counts a reported blow against one of those whom it can hit, and answers whether it hurts.</summary>
    public bool Lands(ProtoMapResource attacker, int skillId, long target)
    {
        if (!Knows(attacker, skillId))
            return false;

        var blow = server.Feature<Blows>().Of(player, FighterKind.Unit, attacker.resId, skillId);
        blow.Report(server, skillId, tables.CSVSkillMain.Find(row => row.iListSubSkills.Contains(skillId))?.fCoolTime ?? 0);
        return blow.Lands(target);
    }

    /// <param name="attacker">What the attacker brings into it.</param>
    /// <param name="skillId">With what he strikes.</param>
    /// <param name="kind">The row of a monster.</param>
    public void Suffer(in FightValues attacker, int skillId, CSVMonsterGenerator? kind = null)
    {
        var defender = Fighters.Of(server, player);
        var vitals = new Vitals(server, player);
        var least = GreatOnes.LeastHarm(tables, kind, skillId, player.Get<RoleState>().Level, vitals.MostHealth);
        vitals.AddInfection(DamageRule.Infection(attacker, defender));
        vitals.AddHealth(-Math.Max(least, Fighters.Damage(server, attacker, defender, skillId)), ByFight);
        new Wear(server, player).TakeHit();
    }

    /// <summary>A call hurts nobody, but the client wears the clothes for it as for any hit.</summary>
    void Call(Field field, Vector2 kindAndCount, Vector2 place)
    {
        var kind = (int)kindAndCount.X;
        var room = MostCalled - field.Units.Count(unit => unit is { resType: UnitKind.Monster, isDone: false } && unit.resDataId == kind);
        var answer = new S2CAddMonsterResource();
        for (var left = Math.Min(room, (int)kindAndCount.Y); left > 0; left--)
        {
            var (x, z) = MathF.SinCos(server.Dice.NextSingle() * MathF.Tau);
            if (field.AddMonster(kind, place + new Vector2(x, z) * CallDistance) is { } unit)
                answer.monster.Add(unit);
        }

        if (answer.monster.Count > 0)
            player.Send(answer);
        new Wear(server, player).TakeHit();
    }

    /// <summary>Null for strangers, who are people.</summary>
    CSVMonsterGenerator? KindOf(ProtoMapResource unit) => unit.resType == UnitKind.Stranger ? null : tables.Monster(unit.resDataId);

    /// <summary>The living use what their kind can do, and some have a last thing to say.</summary>
    bool Knows(ProtoMapResource unit, int skillId)
    {
        if (unit.resType == UnitKind.Stranger && tables.Stranger(unit.resDataId) is { } stranger)
            return !unit.isDone && tables.HasStep(SkillsOf(stranger), skillId);

        return tables.Monster(unit.resDataId) is { } monster && tables.Habits(monster) is { } habits
            && tables.HasStep(unit.isDone ? [habits.iDeadSkill] : tables.SkillsOf(monster), skillId);
    }

    IEnumerable<int> SkillsOf(CSVBattleNPCGenerator row)
    {
        var weapon = Fighters.ThingsOf(row).Select(tables.Weapon).FirstOrDefault(held => held is not null);
        var habits = tables.CSVMonsterAI.Find(habits => habits.iAIID == row.iMonsterAI);
        return [Fighters.SkillOf(tables, row.iRoleType, weapon), .. habits?.iListSkills ?? []];
    }
}
