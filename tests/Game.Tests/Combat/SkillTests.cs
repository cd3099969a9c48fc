/*
 * Plays skills out in a small arena and compares the notes a caster leaves, such as cast1, end1 or
 * cancel1, with an expected line, often together with the hits a foe took. A test fills the static
 * tables through Arena first, then makes the caster, starts a skill and lets time pass with
 * arena.Run, acting in between. Some tests swap in another skill manager before casting.
 */
using CSV;
using Zell.Character;

namespace Game.Tests.Combat;

public class SkillTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    /// <summary>Skill 1 strikes at 0.7 s; skill 2 follows its end and skill 3 its break.</summary>
    [GameTheory]
    [InlineData(0.3f, "", "cast1 end1 cast2", 1)]
    [InlineData(0.3f, "move", "cast1 end1 cast2", 1)]
    [InlineData(0.5f, "move", "cast1 cancel1", 0)]
    [InlineData(0.3f, "break", "cast1 cancel1 cast3 end3", 0)]
    [InlineData(0.8f, "break", "cast1 cancel1 cast3", 1)]
    [InlineData(0.3f, "cast", "cast1 cast3 end3", 0)]
    [InlineData(0.5f, "cast", "cast1 end1 cast3", 0)]
    [InlineData(0.5f, "again", "cast1 end1 cast1", 1)]
    public void A_skill_ends_as_what_ends_it_demands(float time, string what, string notes, int hits)
    {
        var skill = Arena.Skill(1, Strike(0.7f));
        skill.iEndSkill = Arena.Skill(2).iSkillID;
        skill.iBreakSkill = Arena.Skill(3).iSkillID;
        var caster = Arena.Friend(1, 2, 3);
        var foe = Arena.Foe(0, 1);
        caster.UseSkill(1);
        arena.Run(time);
        // Moving is refused at 0.3 s; at 0.5 s it cancels skill 1 and starts neither skill 2 nor
        // 3. A forced stop cancels too, but brings on skill 3. Casting skill 3 at 0.3 s replaces
        // skill 1 without an end1 or cancel1 note, while at 0.5 s end1 comes first.
        if (what == "move")
            Assert.Equal(time > 0.4f, caster.SkillMgr!.OnMove());
        else if (what == "break")
            caster.SkillMgr!.ForceStopSkill();
        else if (what != "")
            caster.SkillMgr!.UseSkill(what == "again" ? 1 : 3);
        if ((time, what) == (0.3f, "move"))
            arena.World.Expect("不可打断");

        // A row covers 1.4 s in all. For "again" the one hit is the second cast's, since the first
        // ends before its strike at 0.7 s.
        arena.Run(1.4f - time);
        Assert.Equal((notes, hits), (string.Join(' ', caster.Notes), foe.Hits));
    }

    [GameTheory]
    [InlineData(0.3f, "cast1 cancel1", 0)]
    [InlineData(0.7f, "cast1 end1", 1)]
    [InlineData(null, "cast1", 0)]
    public void A_charge_holds_the_clock_and_fails_when_let_go_early(float? held, string notes, int hits)
    {
        Charged(Arena.Skill(1, Strike(0)));
        var caster = Arena.Friend();
        var foe = Arena.Foe(0, 1);
        var skills = caster.SkillMgr = new DummySkillMgr(caster, 1);
        skills.UseSkill(1);
        // The strike is set for time 0, yet even three seconds of holding bring no hit. Letting go
        // after 0.3 s cancels, after 0.7 s it releases the strike.
        arena.Run(held ?? 3);
        Assert.Equal(0, foe.Hits);
        if (held is not null)
            skills.OnChargeStop();
        arena.Run(1.2f);
        Assert.Equal((notes, hits), (string.Join(' ', caster.Notes), foe.Hits));
    }

    [GameTheory]
    [InlineData(false, "cast1 end1 cast2 end2 cast3 end3")]
    [InlineData(true, "cast1 cancel1")]
    public void A_monster_casts_a_whole_group_unless_it_is_dazed(bool isDazed, string notes)
    {
        Arena.Skill(1);
        Charged(Arena.Skill(2));
        Arena.Skill(3);
        // No skill 9 is set up, and the group passes over it. The cooldown of 5 s counts from the
        // cast, dazed or not: the group is barred at 4.5 s and free at 5.1 s.
        Arena.Tables.SkillMains[1] = new() { iSkillID = 1, iListSubSkills = [1, 9, 2, 3], fCoolTime = 5 };
        var caster = Arena.Friend(1);
        caster.UseSkill(1);
        arena.Run(0.5f);
        if (isDazed)
            caster.BuffMgr!.AddBuff(new() { iBuffType = (int)EBuffType.Vertigo, iTime = 500 }, false, 0, default);
        arena.Run(4);
        Assert.Equal(notes, string.Join(' ', caster.Notes));
        Assert.False(caster.SkillMgr!.CanUseSkillGroup(1));
        arena.Run(0.6f);
        Assert.True(caster.SkillMgr.CanUseSkillGroup(1));
    }

    [GameTheory]
    [InlineData(0, 3)]
    [InlineData(1, 1)]
    public void The_player_strikes_on_while_the_button_is_held(int continueCast, int casts)
    {
        Arena.Skill(1);
        Arena.Tables.SkillMains[1].iContinueCast = continueCast;
        var caster = Arena.Friend();
        caster.playerProperty!.csvData.iBaseSkill = 1;
        var skills = new SkillManagerMain(caster);
        caster.SkillMgr = skills;
        skills.AutoCastStart(1);
        arena.Run(1);
        // A second after this call no skill is running, so the repeating of the first row has
        // stopped as well.
        skills.OnWeaponChanged();
        arena.Run(1);
        Assert.Equal(casts, caster.Notes.Count(note => note == "cast1"));
        Assert.Null(skills.RunningSkill);
    }

    /// <summary>A blow lasts a second.</summary>
    [GameTheory]
    [InlineData(0.2f, false, 1)]
    [InlineData(0.5f, false, 2)]
    [InlineData(0.5f, true, 1)]
    public void A_tap_shortly_before_a_blow_is_over_starts_the_next(float time, bool isBroken, int casts)
    {
        Arena.Skill(1).fCtrlLimitTime = 1;
        var caster = Arena.Friend();
        caster.playerProperty!.csvData.iBaseSkill = 1;
        var skills = new SkillManagerMain(caster);
        caster.SkillMgr = skills;
        skills.CastOnce(1);
        arena.Run(time);
        // A tap at 0.2 s is dropped, one at 0.5 s is kept for later, and a forced stop discards
        // the kept one.
        skills.CastOnce(1);
        if (isBroken)
            skills.ForceStopSkill();
        arena.Run(3);
        Assert.Equal(casts, caster.Notes.Count(note => note == "cast1"));
    }

    static CSVEvtBullet Strike(float time) =>
        new() { fStartTime = time, iMoveType = 1, iCheckCount = 1, fLifeTime = 0.1f, iAreaType = 1, fListShapeParam = [2, 2] };

    /// <summary>
    /// Changes the given skill in place and writes animations 1 and 2 into the shared tables, the
    /// first looping and the second not.
    /// </summary>
    static void Charged(CSVSkill skill)
    {
        skill.iCastType = 2;
        skill.iListAnimations = [1, 2];
        Arena.Tables.EvtAnimations[1] = new() { sAnimName = "skill_a", fSpeed = 1, iIsLoop = 1 };
        Arena.Tables.EvtAnimations[2] = new() { sAnimName = "skill_b", fSpeed = 1 };
    }
}
