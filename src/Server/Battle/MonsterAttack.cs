using System.Numerics;
using CSV;
using Rules;

namespace Server;

/// <summary>One thing that a monster of a shared map can do.</summary>
/// <param name="Main">From where, and how often.</param>
/// <param name="Skill">What is played.</param>
/// <param name="Bullet">What it hits.</param>
/// <param name="Leap">Metres that it carries the monster ahead.</param>
/// <param name="Next">What follows at once; null for nothing.</param>
sealed record MonsterAttack(CSVSkillMain Main, CSVSkill Skill, CSVEvtBullet? Bullet, float Leap, MonsterAttack? Next)
{
    const int Circle = 1, Box = 2, Sector = 3;
    const int Charged = 2;

    /// <summary>Metres from the middle of a player to his skin.</summary>
    const float Body = RedGround.Shoulder;

    public long ReadyTime { get; set; }

    /// <summary>Milliseconds from its beginning to the hit.</summary>
    public long WindUp => (long)((Charge + Bullet?.fStartTime + Bullet?.fDelay ?? 0) * 1000);

    /// <summary>Milliseconds until the monster can do something else.</summary>
    public long Length => (long)((Charge + Skill.fSkillTotalTime) * 1000);

    /// <summary>What has no reach only follows other skills.</summary>
    public bool IsChosen => Main.fMaxRange > 0;

    /// <summary>Seconds for which the skill's clock stands still.</summary>
    float Charge => Skill.iCastType == Charged ? Skill.fComboTime : 0;

    public static MonsterAttack? Of(TableSet tables, int mainId)
    {
        if (tables.CSVSkillMain.Find(row => row.iSkillID == mainId) is not { } main)
            return null;

        MonsterAttack? attack = null;
        foreach (var step in main.iListSubSkills.AsEnumerable().Reverse())
        {
            var skill = tables.Skill(step) ?? new CSVSkill { iSkillID = step };
            var leap = tables.CSVEvtMove.Where(move => skill.iListMoves.Contains(move.iMoveID)).Sum(move => move.fSpeed * move.fDuration);
            attack = new MonsterAttack(main, skill, tables.BulletsOf(step).FirstOrDefault(), leap, attack);
        }

        return attack;
    }

    /// <summary>Whether a player stands on the ground that the blow covers, which is what the clients mark before it falls.</summary>
    /// <remarks>Whoever leaps hits only as far as he gets.</remarks>
    public bool Covers(SharedUnit monster, Vector3 place, Ground ground)
    {
        var offset = place - monster.Place;
        var ahead = Vector3.Dot(offset, monster.Direction);
        var aside = Vector3.Cross(offset, monster.Direction).Length();
        return Bullet switch
        {
            { iAreaType: Circle, fListShapeParam: [var radius, ..] } => offset.Length() <= radius + Body,
            { iAreaType: Box, fListShapeParam: [var length, var width, ..] } =>
                ahead >= 0 && ahead <= length + Flight() + Body && aside <= width / 2 + Body,
            { iAreaType: Sector, fListShapeParam: [var radius, var angle, ..] } => offset.Length() <= radius + Body
                && MathF.Atan2(aside, ahead) <= float.DegreesToRadians(RedGround.AngleOf(angle, radius) / 2),
            _ => offset.Length() <= Main.fMaxRange + Body && ahead >= -Body,
        };

        float Flight() => Leap > 0
            ? Vector3.Distance(monster.Place, ground.Slide(monster.Place, monster.Direction, Leap))
            : Bullet.fMoveSpeed * Bullet.fLifeTime;
    }
}
