/*
 * Checks how buffs hold a character, give way to each other and end. Most cases build a row with
 * Row, add it straight to a foe's BuffManager and read the result from ActiveBuffs or FlagsOf. The
 * push test goes the longer way through a skill and its bullet, and the flash test looks at
 * materials only. Time passes only in Arena.Run, so what is read right after AddBuff is the state
 * before any frame.
 */
using System.Numerics;
using CSV;
using Engine;
using Game.Tests.Scene;
using Zell.Character;
using static Zell.Character.EBuffType;

namespace Game.Tests.Combat;

public class BuffTests : IDisposable
{
    /// <summary>
    /// The order gives each letter in the outcomes its meaning: for an old Absorb, "rrjtj" says
    /// that a Freeze, fourth here, takes the body over.
    /// </summary>
    static readonly EBuffType[] actions = [KnockBack, Absorb, Stiff, Freeze, Vertigo];

    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    /// <summary>A letter for each new kind: r replaces the old one, m comes mute, t takes the body over, j joins.</summary>
    [GameTheory]
    [InlineData(KnockBack, "rmmtj")]
    [InlineData(Absorb, "rrjtj")]
    [InlineData(Stiff, "rrrtr")]
    [InlineData(Freeze, "mmmrm")]
    [InlineData(Vertigo, "mmmmm")]
    public void A_buff_that_takes_the_body_meets_another(EBuffType old, string outcomes) =>
        Assert.Equal(outcomes, string.Concat(actions.Select(next =>
        {
            // A fresh foe for each pair, so the new buff is the second of its manager and has
            // number 2.
            var buffs = Arena.Foe(0, 0).BuffMgr!;
            buffs.AddBuff(Row(old), false, 0, default);
            buffs.AddBuff(Row(next), false, 0, default);
            return buffs.ActiveBuffs.Cast<BuffAction>().ToList() switch
            {
                [{ BuffSrl: 2, mbPlayAnim: true }] => 'r',
                [{ mbPlayAnim: true }, { mbPlayAnim: false }] => 'm',
                [{ mbPlayAnim: false }, { mbPlayAnim: true }] => 't',
                [{ mbPlayAnim: true }, { mbPlayAnim: true }] => 'j',
                _ => '?',
            };
        })));

    [GameTheory]
    [InlineData(KnockBack, "held")]
    [InlineData(Stiff, "held invincible")]
    [InlineData(Vertigo, "held deaf")]
    [InlineData(Poison, "")]
    [InlineData(Taunt, "taunted")]
    [InlineData(Arrogance, "arrogant")]
    [InlineData(ImmuneControl, "arrogant")]
    [InlineData(Invincible, "invincible")]
    [InlineData(CannotSelect, "hidden")]
    public void Only_a_knock_back_ends_without_the_server(EBuffType type, string flags)
    {
        var buffs = Arena.Foe(0, 0).BuffMgr!;
        // The attacker's number is 1, which FlagsOf looks for in a taunt.
        buffs.AddBuff(Row(type), false, 1, default);
        Assert.Equal(flags, FlagsOf(buffs));
        arena.Run(1);
        // The server's list names another buff than the one added, so whatever is still active has
        // to go.
        buffs.RefreshAllBuff([(int)type + 1]);
        Assert.Equal("", FlagsOf(buffs));

        buffs.AddBuff(Row(type), false, 1, default);
        // A second is longer than the row's times of 500 and 250, yet without a list from the
        // server the flags stay, except for a knock back.
        arena.Run(1);
        Assert.Equal(type == KnockBack ? "" : flags, FlagsOf(buffs));
    }

    [GameTheory]
    [InlineData("", 3)]
    [InlineData("wall", 2)]
    [InlineData("striking", 1)]
    [InlineData("arrogant", 1)]
    [InlineData("playing dead", 1)]
    public void A_hit_pushes_as_far_as_it_may(string state, float z)
    {
        // The bullet's iListAddEffect names this key. The push of 2 metres takes the foe from z =
        // 1 to 3.
        Arena.Tables.BuffConfigs[7] = Row(KnockBack);
        var push = new CSVEvtBullet { iMoveType = 1, iCheckCount = 1, iAreaType = 1, fListShapeParam = [2, 2], iListAddEffect = [7] };
        Arena.Skill(1, push).fDamage = 9.5f;
        var caster = Arena.Friend(1);
        var foe = Arena.Foe(0, 1);
        foe.IsFakingDeath = state == "playing dead";
        if (state == "wall")
            arena.Grid.Block(0, 24, 39, 24);
        if (state == "arrogant")
            foe.BuffMgr!.AddBuff(Row(Arrogance), false, 0, default);
        // The foe is in the middle of a skill of its own when the blow lands, and so it stays at
        // 1.
        if (state == "striking")
            foe.SkillMgr!.EditorUseSkill(Arena.Skill(2).iSkillID);
        // The inner assignment runs first, so the maximum is 100 before the health is set to it.
        var health = foe.CProperty!.CurHP = (int)(foe.CProperty.Attr[EAttrType.HpMAx] = 100);

        caster.UseSkill(1);
        arena.Run(1);
        Assert.Equal(z, foe.Position.Z, 0.1f);
        // A damage of 9.5 costs 10 whole points, and it does so in all five states: what stops the
        // push does not stop the harm.
        Assert.Equal(health - 10, foe.CProperty.CurHP);
    }

    [GameFact]
    public void A_flash_colours_only_who_is_hit_and_leaves_nothing()
    {
        Material[] shared = [new("Standard")];
        var body = new SceneObject("body").Add<MeshRenderer>();
        body.Materials = shared;
        var light = new CSVEvtLightEffect { fNormalDuration = 0.1f, fArrNormalColor = [1, 0.5f, 0] };
        Arena.Foe(0, 0).AppendPhase(new CharacterAttackedShaderPhase(light, false, [body]), true);
        // The colour shows on the body's own material while the shared one stays clean, so others
        // with the same material do not flash.
        Assert.Equal(new Vector3(1, 0.5f, 0), body.Materials[0].GetVector("_FlashColor").AsVector3());
        Assert.False(shared[0].Has("_FlashColor"));
        // Longer than the flash of 0.1, after which the very same array must be back and not a
        // copy.
        arena.Run(0.2f);
        Assert.Same(shared, body.Materials);
    }

    /// <summary>
    /// The type's number serves as the id as well, which is why a list with another number leaves
    /// the buff out.
    /// </summary>
    static CSVBuffConfig Row(EBuffType type) => new()
    {
        iBuffId = (int)type,
        iBuffType = (int)type,
        iTime = 500,
        iStiffDuraion = 500,
        iDuration = 250,
        fHorizonDistance = 2,
        iRotationType = 2,
    };

    /// <summary>
    /// Puts the flags in a fixed order and drops the nulls, so a manager without any gives an empty
    /// string. "held" needs moving, skills and normal attacks to be forbidden together.
    /// </summary>
    static string FlagsOf(BuffManager buffs) => string.Join(' ', new[]
    {
        buffs is { IsAllowMove: false, IsAllowSkill: false, IsAllowNormalAtk: false } ? "held" : null,
        buffs.IsAllowInput ? null : "deaf",
        buffs.IsInvincible ? "invincible" : null,
        buffs.IsArrogance ? "arrogant" : null,
        buffs.IsCannotSelect ? "hidden" : null,
        buffs.TauntUnitSrl == 1 ? "taunted" : null,
    }.OfType<string>());
}
