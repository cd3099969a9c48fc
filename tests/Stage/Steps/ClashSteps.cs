using CSV;
using Engine;
using Rules;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;
using static System.FormattableString;
using static Stage.Driving.Surroundings;

namespace Stage.Steps;

/// <summary>
/// Fights as somebody with slow hands does: in bursts, with a kit when it hurts, for which he gets clear, and else running from great blows only.
/// </summary>
static class ClashSteps
{
    const float Burst = 1.2f;
    const float Thought = 0.5f;
    const int Hurt = 50;
    const float BetweenKits = 2.5f;

    /// <summary>Metres from which he begins: he goes up to whoever is farther.</summary>
    const float Near = 6;

    /// <summary>Seconds for which he keeps away from everybody with a fresh dressing.</summary>
    const float Clear = 4;

    /// <summary>Seconds of its wind-up that pass before he begins to run.</summary>
    const float Noticed = 0.75f;

    const double LongestFight = 240;

    /// <summary>"clash 121" goes on until the nearest of a kind or the player lies there, and tells how it went.</summary>
    [Step("clash")]
    static void Clash(Play play, Line line)
    {
        var game = play.Game;
        var foe = Monsters.FirstOrDefault(monster => monster.myProperty?.CsvGenerator?.iID == (int)line.Number(0))
            ?? throw new StageException($"There is no monster {line[0]}");
        var log = new Log(game.Player);
        game.Stepped += log.Note;
        var red = new RedWatch(game.Player);
        game.Stepped += red.Note;
        try
        {
            while (foe.IsAlive && !game.Player.Get<DeathState>().IsDead && log.Lasted < LongestFight)
                Act(game, foe, log);
        }
        finally
        {
            game.Stepped -= log.Note;
            game.Stepped -= red.Note;
        }

        play.Output.WriteLine($"{line}: {(foe.IsAlive ? "lost" : "won")}, {log}, {foe.CProperty?.CurHP} left of him, {red}");
        if (foe.IsAlive)
            throw new StageException("The fight is lost");
    }

    static void Act(GameDriver game, MonsterComponent foe, Log log)
    {
        if (log.Health is > 0 and < Hurt && game.Player.Get<Belongings>().Belt.Count > 0 && Time.Now > log.KitUsed + BetweenKits)
        {
            game.Press(Key.Q);
            log.NoteKit();
            GetClear(game);
        }

        if (IsUp && Monsters.All(monster => DistanceTo(monster) > Near))
            new Walker(game).Walk(() => IsUp && foe.IsAlive ? foe.Position : Here, Near - 1);
        for (var end = Time.Now + Burst; Time.Now < end && IsUp; game.Frame())
            Strike(Monsters.FirstOrDefault(IsDrawingBack));
        BoutSteps.Rest();
        game.Run(Thought);
    }

    static void GetClear(GameDriver game)
    {
        for (var end = Time.Now + Clear; Time.Now < end && IsUp && Monsters.MinBy(DistanceTo) is { } nearest; game.Frame())
            Walker.Steer((Here - nearest.Position).Normalized());
        Walker.Steer(default);
    }

    /// <summary>Holds the key, unless he sees the ground turn red.</summary>
    static void Strike(MonsterComponent? threat)
    {
        if (threat is null)
        {
            Walker.Steer(default);
            Input.Current.KeyDown(Key.Space);
        }
        else
        {
            Input.Current.KeyUp(Key.Space);
            Walker.Steer(BoutSteps.WayOutOf(threat, Here));
        }
    }

    /// <summary>Small blows he doesn't mind.</summary>
    static bool IsDrawingBack(MonsterComponent monster) => monster.SkillMgr?.RunningSkill is { } blow && BoutSteps.Danger(monster) > 0
        && (blow is SkillCharge charge
            ? !charge.IsCharging || charge.ChargePercent * blow.Data.fComboTime > Noticed
            : blow.TimePast > Noticed && IsGreat(monster));

    /// <summary>Somebody begins a blow that nobody takes standing.</summary>
    internal static bool IsGreat(MonsterComponent monster) => monster.SkillMgr?.RunningSkill is { Data.iSkillID: var skill }
        && GreatOnes.LeastHarm(
            TableSet.Current, monster.myProperty?.CsvGenerator, skill, SceneUnitContainer.MainPlayer?.CProperty?.Level ?? 1, 100) > 0;

    /// <summary>What a fight has cost so far.</summary>
    sealed class Log(Player player)
    {
        /// <summary>Hit points from which on nobody should fall before he can do something about it.</summary>
        const int Sound = 80;

        readonly double began = Time.Now;
        readonly List<string> blows = [];
        double wasSound = Time.Now;
        string falls = "";
        int kits;

        public int Health { get; private set; } = player.Get<VitalState>().Health;

        public double KitUsed { get; private set; }

        public double Lasted => Time.Now - began;

        public void Note(float seconds)
        {
            var health = player.Get<VitalState>().Health;
            if (health < Health)
                blows.Add(Invariant($"{Lasted:0.0}:{Health - health}"));
            if (health >= Sound)
                wasSound = Time.Now;
            if (health == 0 && Health > 0)
                falls += Invariant($", {Time.Now - wasSound:0.0} s from {Sound} to 0");
            Health = health;
        }

        public void NoteKit()
        {
            KitUsed = Time.Now;
            kits++;
        }

        public override string ToString() =>
            Invariant($"{Lasted:0} s, {kits} kits{falls}, blows {string.Join(' ', blows)}, {Health} health");
    }
}
