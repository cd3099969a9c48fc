using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;
using static Stage.Driving.Surroundings;

namespace Stage.Steps;

/// <summary>Fights as somebody does who has learnt to watch the ground.</summary>
static class DuelSteps
{
    const int Smash = 2040;
    const float SmashTime = 1.25f;
    const int GreatBlow = 2110, NightBlow = 2420, StrangersBlow = 2422;
    const float GreatBlowTime = 0.45f;
    const int Hurt = 40;
    const float Reach = 2.1f;
    const float Safe = 4;

    /// <summary>Metres that he steps out of a lane.</summary>
    const float Aside = 2.2f;
    const double LongestFight = 600;

    static CharacterCombat Player => (CharacterCombat)SceneUnitContainer.MainPlayer!;

    [Step("duel")]
    static void Duel(Play play, Line line)
    {
        var game = play.Game;
        var end = Time.Now + LongestFight;
        var foe = Monsters.FirstOrDefault(monster => monster.myProperty?.CsvGenerator?.iID == (int)line.Number(0))
            ?? throw new StageException($"There is no monster {line[0]}");
        for (var values = foe.CProperty!; values.CurHP > 0; game.Run(0.1))
        {
            if (Time.Now > end || game.Player.Get<DeathState>().IsDead)
                throw new StageException($"The fight is lost, with {values.CurHP} hit points to go");
            if (Player.IsAlive)
                Act(game);
        }
    }

    static void Act(GameDriver game)
    {
        if (Threat() is { } monster)
        {
            var away = RefugeFrom(monster);
            Go(game, () => Threat() == monster ? away : Player.Position, 0.5f);
        }
        else if (game.Player.Get<VitalState>().HealthInSight < Hurt && game.Player.Get<Belongings>().Belt.Count > 0)
        {
            game.Press(Key.Q);
        }
        else if (!Monsters.Any(other => IsSmashing(other) && DistanceTo(other) < 2 * Safe))
        {
            Go(game, () => Threat() is null && Monsters.FirstOrDefault() is { } nearest ? nearest.Position : Player.Position, Reach);
            if (Threat() is null)
                game.Press(Key.Space);
        }
    }

    /// <summary>A free place out of reach, as straight away as may be, from which he doesn't walk off the map.</summary>
    static Vector3 RefugeFrom(MonsterComponent striker)
    {
        var threat = striker.Position;
        var way = BoutSteps.WayOutOf(striker, Player.Position);
        if (BoutSteps.IsLane(striker))
            return Player.Position + (PointSteps.IsFree(Player.Position + way * Aside) ? way : -way) * Aside;

        var away = way * (Safe + 1);
        int[] turns = [0, 30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180];
        return turns.Select(turn => threat + Vector3.Transform(away, Rotation.Yaw(turn))).FirstOrDefault(PointSteps.IsFree, threat + away);
    }

    static void Go(GameDriver game, Func<Vector3> goal, float near) =>
        new Walker(game).Walk(() => Player.IsAlive ? goal() : Player.Position, near);

    static MonsterComponent? Threat() => Monsters.FirstOrDefault(static monster => IsSmashing(monster)
        && (DistanceTo(monster) < Safe || BoutSteps.Danger(monster) > 0));

    static bool IsSmashing(MonsterComponent monster) =>
        monster.SkillMgr?.RunningSkill is { Data.iSkillID: Smash, TimePast: < SmashTime }
            or { Data.iSkillID: GreatBlow or NightBlow or StrangersBlow, TimePast: < GreatBlowTime }
        || (ClashSteps.IsGreat(monster) && BoutSteps.Danger(monster) > 0);
}
