using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;
using static System.FormattableString;
using static Stage.Driving.Surroundings;

namespace Stage.Steps;

/// <summary>Lets all who play stand by one of them against the late, with slow hands, and tells what the night costs each.</summary>
static class PairSteps
{
    const double LongestNight = 420;

    /// <summary>"pair 8 3" meets the eighth wave on the fourth night of whose turn it is. Whoever else plays has to be his guest.</summary>
    [Step("pair", IsOutside = true)]
    static void Pair(Play play, Line line)
    {
        var host = play.Game.Player;
        host.Get<WaveState>().Nights = (int)line.Number(1);
        play.Run($"gm wave:{line[0]}:10m");
        play.Run("until SceneUnitContainer.Mobs.Count > 1 within 20");
        var fighters = new List<(string Name, Seat Seat, SlowFighter Fighter)>();
        play.Everybody(() => play.Seat.Run(() => fighters.Add((play.Account, play.Seat, new SlowFighter(play.Game)))));
        var lasted = 0.0;
        while (lasted < LongestNight && host.Get<WaveState>().Wave is not null)
        {
            fighters.ForEach(static one => one.Seat.Run(one.Fighter.Act));
            play.Seat.Run(() =>
            {
                play.Game.Frame();
                lasted += Time.Delta;
            });
            fighters.ForEach(static one => one.Seat.Run(one.Fighter.Note));
        }

        fighters.ForEach(static one => one.Seat.Run(BoutSteps.Rest));
        play.Output.WriteLine(Invariant($"{line}: {lasted:0} s, ") + string.Join(", ", fighters.Select(static one => $"{one.Name} {one.Fighter}")));
    }

    /// <summary>Goes up to the nearest, strikes in bursts, runs from great blows only, and gets clear to dress a wound.</summary>
    sealed class SlowFighter(GameDriver game)
    {
        /// <summary>Metres beyond his weapon's reach from which he goes up to somebody, and those from his place that he follows one.</summary>
        const float Near = 2, Yard = 14;

        /// <summary>Seconds for which he strikes, until he does so again, and of a wind-up that pass before he begins to run.</summary>
        const double Strikes = 1.2, Whole = 1.7, Noticed = 0.75;

        /// <summary>Seconds from one kit to the next, and for which he keeps away from everybody with a fresh dressing.</summary>
        const double BetweenKits = 2.5, Clear = 3;
        const int Hurt = 50;

        readonly Walker walker = new(game);
        readonly RedWatch red = new(game.Player);
        readonly Vector3 place = Here;
        int health = game.Player.Get<VitalState>().Health;
        int lost, kits, falls;
        double kitUsed = double.NegativeInfinity;
        double fought;

        int Health => game.Player.Get<VitalState>().Health;

        public void Act()
        {
            BoutSteps.Rest();
            Input.Current.KeyUp(Key.Q);
            var foes = Monsters
                .Where(static foe => foe is { AwaitsTurn: false, Object.ActiveSelf: true } and not HomeZombie { IsWaiting: true }).ToList();
            if (!IsUp || foes.Count == 0)
                return;

            if (Health < Hurt && game.Player.Get<Belongings>().Belt.Count > 0 && Time.Now > kitUsed + BetweenKits)
            {
                Input.Current.KeyDown(Key.Q);
                kitUsed = Time.Now;
                kits++;
            }

            var nearest = foes[0];
            if (foes.Find(IsDrawingBack) is { } threat)
                Walker.Steer(BoutSteps.WayOutOf(threat, place));
            else if (Time.Now < kitUsed + Clear)
                Walker.Steer((Here - nearest.Position).HorizonDirection().Normalized());
            else if (DistanceTo(nearest) <= Near + ((CharacterCombat)SceneUnitContainer.MainPlayer!).CurMinAtkRange)
                Strike();
            else if (Vector3.Distance(nearest.Position, place) < Yard)
                walker.Step(nearest.Position, 1);
        }

        public void Note()
        {
            red.Note(Time.Delta);
            lost += Math.Max(0, health - Health);
            falls += Health == 0 && health > 0 ? 1 : 0;
            health = Health;
            fought += Danger.IsHunted() ? Time.Delta : 0;
        }

        public override string ToString() => Invariant($"lost {lost}, {kits} kits, {falls} falls, {fought:0} s in a fight, {red}");

        static void Strike()
        {
            if (Time.Now % Whole < Strikes)
                Input.Current.KeyDown(Key.Space);
        }

        static bool IsDrawingBack(MonsterComponent foe) => foe.SkillMgr?.RunningSkill is { } blow && BoutSteps.Danger(foe) > 0
            && (blow is SkillCharge charge
                ? !charge.IsCharging || charge.ChargePercent * blow.Data.fComboTime > Noticed
                : blow.TimePast > Noticed && ClashSteps.IsGreat(foe));
    }
}
