/*
 * Asks a spawned character's animation controller for movements and checks which one its body then
 * shows. The constructor sets up a small world and a walker with a known list of movements, and
 * the test framework builds it anew for each case. Most cases are words that Do turns into calls
 * on the controller or the walker, with frames run in between; the remaining tests time the frames
 * themselves. Movements that the walker lacks lead to logged messages, which a test must expect.
 */
using System.Numerics;
using Zell.Character;

namespace Game.Tests.Character;

/// <summary>Which movement plays when one is asked for: at once, later, again or never.</summary>
public class AnimationTests : IDisposable
{
    readonly PlayerWorld game = new();
    readonly Walker walker;

    public AnimationTests()
    {
        foreach (var state in new[] { "wound", "standIdle", "crouch_enter", "crouch_stand" })
            Bodies.Configure(state, state);
        Bodies.Configure("aim", "standcombat", weaponStyle: 3);
        // The body has just these movements, so asking for "Dance" below finds none.
        walker = Walker.Spawn(
            Vector3.UnitX, "stand*", "move*", "dead", "wound", "Attack_Skill", "Cut_01", "aim*", "crouch_enter", "crouch_stand*");
        game.World.Frames(2);
    }

    BaseAnimController Body => (BaseAnimController)walker.AnimController!;

    /// <summary>
    /// The name comes from the animator and not from the controller's own record, so it tells what
    /// is visible; for a hidden body it is empty.
    /// </summary>
    string Shown => walker.BodyEquip!.Go!.Get<Engine.Animator>()!.Current.Name;

    public void Dispose() => game.Dispose();

    /// <summary>Each word of the first text is done in turn, with a frame behind it.</summary>
    [GameTheory]
    [InlineData("move", "move")]
    [InlineData("move stop", "stand")]
    [InlineData("skill stop", "skill1")]
    [InlineData("skill second", "skill2")]
    [InlineData("skill move", "move")]
    [InlineData("wound", "wound")]
    [InlineData("dead", "dead")]
    [InlineData("crouch", "crouch_enter")]
    [InlineData("crouch wait", "crouch_stand")]
    [InlineData("hide skill move", "")]
    [InlineData("hide skill move show", "move")]
    [InlineData("move hide show", "move")]
    [InlineData("move hide dead show", "dead")]
    [InlineData("hide dead pause show resume", "dead")]
    [InlineData("pause move", "stand")]
    [InlineData("pause move resume", "stand")]
    [InlineData("pause resume move", "move")]
    [InlineData("skill idle", "stand")]
    [InlineData("skill idleFromMove", "skill1")]
    public void The_body_shows_what_was_asked_for_last(string steps, string shown)
    {
        foreach (var step in steps.Split(' '))
        {
            Do(step);
            // Ten frames are too few for crouch_enter to end, hence "crouch" shows it still. With
            // "wait" the total is 10 + 70 + 10 = 90, and crouch_stand has taken over.
            game.World.Frames(10);
        }

        Assert.Equal(shown, Shown);
    }

    [GameFact]
    public void Movements_of_skills_are_numbered_and_those_of_weapons_stand_in_for_plain_ones()
    {
        Assert.Equal(("overlay1", "stand"), (Body.GetState(3, "standcombat"), Body.GetState(3, "stand")));
        Body.OnSkill("Dance", 1);
        game.World.Expect("角色不存在技能动作：Dance");
        // The unknown skill is only logged; the body keeps standing.
        Assert.Equal("stand", Body.CurPlayParameter!.MState);
    }

    [GameFact]
    public void A_movement_that_has_just_ended_does_not_overrule_the_next()
    {
        Do("crouch");
        // Steps one frame at a time until the end event is gone, so that the skill is asked for
        // right after crouch_enter has ended, when a late follow-up could still replace it.
        while (Body.CurPlayParameter is { endEvt: not null })
            game.World.Frames(1);
        Do("skill");
        game.World.Frames(10);
        Assert.Equal("skill1", Shown);
    }

    [GameFact]
    public void Time_goes_on_for_a_hidden_body()
    {
        Body.OnSkill("Cut_01", 1);
        game.World.Frames(2);
        walker.Show(false, false);
        game.World.Frames(30);
        walker.Show(true, false);
        // The movement resumes about halfway, as 30 hidden frames count like visible ones.
        // Starting it anew would give 0.
        Assert.InRange(Body.CurPlayParameter!.startNormalizeTime, 0.5f, 0.6f);
    }

    [GameFact]
    public void Death_is_told_once_when_the_body_has_fallen()
    {
        Body.Dead(0);
        Body.Dead(0);
        // The fall is still under way after 50 frames and over by 80. The second call to Dead must
        // neither restart it nor report it twice.
        game.World.Frames(50);
        Assert.Equal(0, walker.Deaths);
        game.World.Frames(30);
        Assert.Equal((1, "dead"), (walker.Deaths, Shown));
    }

    [GameFact]
    public void Without_a_movement_death_is_told_at_once_and_once()
    {
        // This walker has no "dead" movement to wait for, so Deaths is already 1 without a single
        // frame being run.
        var other = Walker.Spawn(Vector3.UnitZ, "stand*");
        other.AnimController!.Dead(0);
        other.AnimController.Dead(0);
        game.World.Expect("角色不存在 dead 动作");
        Assert.Equal(1, other.Deaths);
    }

    /// <summary>
    /// A word without a case does nothing, so a misspelt step would pass unnoticed as ten idle
    /// frames.
    /// </summary>
    void Do(string step)
    {
        switch (step)
        {
            case "move":
                Body.OnMove(5, false, Vector3.UnitZ, false);
                break;
            case "stop":
                Body.OnStop();
                break;
            case "skill":
                Body.OnSkill("Attack_Skill", 1);
                break;
            case "second":
                Body.OnSkill("Cut_01", 1);
                break;
            case "wound":
                Body.Wound(1);
                break;
            case "dead":
                Body.Dead(0);
                break;
            case "crouch":
                walker.ToggleCrouching();
                break;
            case "wait":
                game.World.Frames(70);
                break;
            case "hide":
                walker.Show(false, false);
                break;
            case "show":
                walker.Show(true, false);
                break;
            case "pause":
                Body.Pause();
                break;
            case "resume":
                Body.Resume();
                break;
            case "idle":
                Body.ResumeIdle(0);
                break;
            case "idleFromMove":
                // Naming Move as the state to leave keeps a running skill going, whereas 0 in the
                // case above returns to standing from the skill.
                Body.ResumeIdle(AnimatorMState.Move);
                break;
        }
    }
}
