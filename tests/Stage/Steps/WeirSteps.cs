using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Scene;

namespace Stage.Steps;

/// <summary>A plain defender of the weir, who dodges no blow: he shows how hard its waves are.</summary>
static class WeirSteps
{
    const int Hurt = 70;
    const float Reach = 1.8f;

    /// <summary>Strikes the nearest of the wave, and dresses bad wounds, until that wave, the defence or the player is done for.</summary>
    [Step("repel")]
    static void Repel(Play play, Line line)
    {
        var game = play.Game;
        if (game.Server.Feature<ClanActivities>().Defences is not [var defence])
            throw new StageException("Nobody defends the weir");

        var wave = defence.Wave;
        while (wave == defence.Wave && defence.EndTime == 0 && defence.Map.Find(game.Player) is { } me)
        {
            if (me.IsUp && game.Player.Get<VitalState>().HealthInSight < Hurt && game.Player.Get<Belongings>().Belt.Count > 0)
            {
                game.Press(Key.Q);
                GetClear(game);
            }
            else if (me.IsUp && Nearest() is not null)
            {
                new Walker(game).Walk(() => (me.IsUp ? Nearest() : null) ?? Here, Reach);
                game.Press(Key.Space);
            }

            game.Run(0.2);
        }
    }

    /// <summary>Nobody ties a bandage under blows.</summary>
    static void GetClear(GameDriver game)
    {
        const double Dressing = 2;
        for (var end = Time.Now + Dressing; Time.Now < end && Nearest() is { } threat; game.Frame())
            Walker.Steer((Here - threat).Normalized());
        Walker.Steer(default);
    }

    static Vector3 Here => SceneUnitContainer.MainPlayer?.Position ?? default;

    static Vector3? Nearest() =>
        SceneUnitContainer.Mobs.Where(mob => mob.IsAlive).MinBy(mob => Vector3.Distance(mob.Position, Here))?.Position;
}
