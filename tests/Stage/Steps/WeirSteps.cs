using Engine;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;
using static Stage.Driving.Surroundings;

namespace Stage.Steps;

/// <summary>Defends the weir as somebody does who steps out of blows that he sees coming.</summary>
static class WeirSteps
{
    const int Hurt = 80;

    const int Burst = 2030;

    /// <summary>Seconds for which a dressing heals.</summary>
    const double Dressing = 6;

    /// <summary>Metres from which whoever is after him counts, and to which he goes up to the others.</summary>
    const float Near = 4;

    /// <summary>Fights until that wave or the defence is over, and tells what it has cost him. Struck down, he waits for help.</summary>
    [Step("repel")]
    static void Repel(Play play, Line line)
    {
        var game = play.Game;
        if (game.Server.Feature<ClanActivities>().Defences is not [var defence])
            throw new StageException("Nobody defends the weir");

        var wave = defence.Wave;
        var before = defence.Damage.ToDictionary();
        var health = game.Player.Get<VitalState>().Health;
        var lost = 0;
        var dressed = double.NegativeInfinity;
        while (wave == defence.Wave && defence.EndTime == 0 && defence.Map.Find(game.Player) is { } fighter)
        {
            if (!fighter.IsUp)
            {
                BoutSteps.Rest();
                game.Frame();
                continue;
            }

            if (game.Player.Get<VitalState>().HealthInSight < Hurt && Time.Now > dressed + Dressing && game.Player.Get<Belongings>().Belt.Count > 0)
            {
                game.Press(Key.Q);
                dressed = Time.Now;
            }

            Act(game);
            game.Frame();
            lost += Math.Max(0, health - game.Player.Get<VitalState>().Health);
            health = game.Player.Get<VitalState>().Health;
        }

        BoutSteps.Rest();
        var own = DealtBy(person => person == game.Player);
        var share = 100 * own / Math.Max(1, DealtBy(static _ => true));
        play.Output.WriteLine($"repel, wave {wave}: {lost} lost, {health} left, {share}% of the blows are his");

        int DealtBy(Func<Player, bool> isMeant) =>
            defence.Damage.Where(dealt => isMeant(dealt.Key)).Sum(dealt => dealt.Value - before.GetValueOrDefault(dealt.Key));
    }

    /// <summary>A fallen Lodger harms whoever stays with him.</summary>
    static bool IsBursting(MonsterComponent late) => late.SkillMgr?.RunningSkill is { Data.iSkillID: Burst };

    static void Act(GameDriver game)
    {
        var foes = SceneUnitContainer.Mobs.OfType<MonsterComponent>()
            .Where(static late => DistanceTo(late) < Near && (late.IsAlive || IsBursting(late))).ToList();
        if (foes.Count > 0)
        {
            BoutSteps.Act(foes, isWary: true, Here);
            return;
        }

        BoutSteps.Rest();
        if (Monsters.FirstOrDefault() is not null)
            new Walker(game).Walk(static () => IsUp && Monsters.FirstOrDefault() is { } nearest ? nearest.Position : Here, Near - 1);
    }
}
