using System.Numerics;
using CSV;
using Engine;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;
using static Stage.Driving.Surroundings;

namespace Stage.Steps;

/// <summary>Measures fights: how long they take, and what they cost.</summary>
static class BoutSteps
{
    /// <summary>Seconds that somebody needs to see a wind-up.</summary>
    const float Reaction = 0.25f;

    /// <summary>Metres between which the player strikes or shoots: nearer he can't get away in time.</summary>
    static readonly (float Least, float Most) AtArmsLength = (1.4f, 1.8f), FromAfar = (4.5f, 7);

    const float Ring = 6;

    /// <summary>Metres that somebody who defends his house leaves it by.</summary>
    const float Yard = 12;
    const float Margin = 0.6f;

    /// <summary>Metres beside a lane's middle from which on it is plain to which side one leaves it.</summary>
    const float Clear = 0.15f;
    const int Charged = 2;

    /// <summary>A bullet's area that is a strip ahead.</summary>
    const int Lane = 2;

    /// <summary>Seconds for which somebody strikes who looks up in between, and until he strikes again.</summary>
    static readonly (double Strikes, double Whole) Burst = (1.2, 1.9);

    /// <summary>Seconds for which somebody steps aside who fights to a beat without looking, and until he does so again.</summary>
    static readonly (double Steps, double Whole) Beat = (0.5, 1);

    /// <summary>Degrees from straight behind somebody at which the player stops.</summary>
    const float Behind = 30;

    /// <summary>Steps to one side before he goes back.</summary>
    const int Dance = 8;

    /// <summary>Hit points at which the player is healed, so that a lost fight is measured to its end as well.</summary>
    const int Hurt = 60;

    /// <summary>As many as nobody has, for who shall only be measured.</summary>
    const int Unharmed = 1000;

    const double LongestFight = 180;
    const double Minute = 60;
    const double LongestSiege = 600;

    /// <summary>Seconds after which somebody who has minded only himself looks after his lamp.</summary>
    const double Lingers = 60;
    const double LongestChase = 8;

    /// <summary>Seconds until the fallen are quiet.</summary>
    const double LastCry = 3;

    static CharacterCombat Player => (CharacterCombat)SceneUnitContainer.MainPlayer!;

    /// <summary>Somebody is after the player.</summary>
    static bool IsSought => Standing.Exists(monster => monster.mnLockedTargetSrl == Player.Srl);

    static bool IsAnybodySought => Standing.Exists(static monster => monster.mnLockedTargetSrl != 0);

    /// <summary>Also by those who have come for something else.</summary>
    static bool IsBeset => Standing.Exists(monster => Zell.Character.Danger.IsAfter(monster, Player.Srl));

    /// <summary>In the order in which they came, lest he always minds the nearest.</summary>
    static List<MonsterComponent> Standing => [.. SceneUnitContainer.Mobs.OfType<MonsterComponent>()
        .Where(monster => monster is { IsAlive: true, CProperty.Faction: EFaction.Monster })];

    /// <summary>A shared map hides whoever has left it.</summary>
    static List<MonsterComponent> Shown => Standing.FindAll(static late => late.Object.ActiveSelf);

    /// <summary>Whoever stands at the edge of the plot until the first have had their turn is left there.</summary>
    static List<MonsterComponent> Foes => Standing.FindAll(static late => late is not HomeZombie { IsWaiting: true });

    /// <summary>
    /// "bout 106 3 step" fights three Constables, leaving each wind-up in time; "hold" only holds the key. Those of "102+103" come from two sides.
    /// "rhythm" steps aside and strikes by turns, whatever they do. "behind" runs round behind whoever draws back, for a minute, and fails when a
    /// blow hits him where the ground isn't red.
    /// With "click", "clicks" and "press" it is the mouse that fights: with a click on each of them, with one after the other, or with the button
    /// held. "evade" clicks, and leaves each wind-up with a click on the ground. "once" clicks on the first alone, and "work" only holds the key
    /// for the player's work: both leave the rest to his reflexes. "watch" leaves it all to his companions, and tells as well what it costs them.
    /// </summary>
    [Step("bout")]
    static void Bout(Play play, Line line)
    {
        play.Run("banish");
        foreach (var (index, kind) in line[0].Split('+').Index())
            play.Run($"monster {kind} {(index % 2 == 0 ? 3 : -3)} 0 {line[1]}");
        Measure(play, line, line[^1] == "behind" ? Minute : LongestFight);
    }

    /// <summary>"ambush 120 step" leaves nobody on a map, and then fights whoever comes within so many seconds.</summary>
    [Step("ambush")]
    static void Ambush(Play play, Line line)
    {
        play.Run("banish");
        play.Game.Until(() => Standing.Count > 0, "an ambush", line.Number(0));
        Measure(play, line, LongestFight);
    }

    /// <summary>
    /// "foray 5 hold" goes up to whoever is nearest on a map, five times, and fights until nobody is after him or his companions: it tells for each
    /// of the fights who was in it, and what it cost.
    /// </summary>
    [Step("foray")]
    static void Foray(Play play, Line line)
    {
        var game = play.Game;
        var told = new List<string>();
        var reach = Player.CurMinAtkRange > AtArmsLength.Most ? FromAfar.Most : AtArmsLength.Most + 1;
        for (var fights = 0; fights < line.Number(0) && Foes.MinBy(DistanceTo) is { } prey; fights++)
        {
            new Vitals(game.Server, game.Player).AddHealth(100);
            new Walker(game).Walk(() => prey.IsAlive && !IsAnybodySought ? prey.Position : Player.Position, Ring);
            var start = Time.Now;
            var health = game.Player.Get<VitalState>().Health;
            var lost = 0;
            var met = new HashSet<MonsterComponent>();
            while (Time.Now < start + LongestFight && game.Player.Get<VitalState>().Health > 0 && (prey.IsAlive || IsAnybodySought))
            {
                var hunters = Foes.FindAll(static late => late.mnLockedTargetSrl != 0);
                met.UnionWith(hunters);
                if (line[^1] == "watch")
                    Rest();
                else if (hunters.Count == 0 || hunters.Min(DistanceTo) > reach)
                    Walker.Steer(((hunters.MinBy(DistanceTo) ?? prey).Position - Player.Position).Normalized());
                else
                    Act(hunters, line[^1] == "step", Player.Position);
                game.Frame();
                var now = game.Player.Get<VitalState>().Health;
                lost += Math.Max(0, health - now);
                health = now;
            }

            Rest();
            var kinds = string.Join('+', met.Select(static late => late.myProperty?.CsvGenerator?.iID));
            told.Add($"{kinds} in {Time.Now - start:0} s: {lost}{(health > 0 ? "" : " and fell")}");
            if (health == 0)
                break;
            game.Run(LastCry);
        }

        play.Output.WriteLine($"{line}: {string.Join(", ", told)}");
    }

    /// <summary>
    /// "siege 3 hold" meets the third wave at home, and tells as well how much comfort it has cost, and when others came on, and what he had lost
    /// by then; with "stay" he lets them come, and strikes as slowly as most people do. With "linger" he does so as well, but for a
    /// minute minds only who is after him.
    /// </summary>
    [Step("siege")]
    static void Siege(Play play, Line line)
    {
        play.Run($"gm wave:{line[0]}:10m");
        play.Game.Until(() => Standing.Count > 0, "the wave", 20);
        var comfort = 0;
        var start = Time.Now;
        var waiting = int.MaxValue;
        var parts = "";
        Measure(play, line, LongestSiege, lost =>
        {
            comfort = play.Game.Player.Get<WaveState>().Wave?.costLuxury ?? comfort;
            if (NetData.Instance.ZWaveContext is not { Waiting: var now } || now >= waiting)
                return;

            parts += waiting < int.MaxValue ? $"{waiting - now} more after {Time.Now - start:0} s and {lost}, " : "";
            waiting = now;
        });
        play.Output.WriteLine($"{line}: {parts}{comfort} comfort");
    }

    /// <summary>
    /// "joust 122 9 hold" has somebody come to the player and his companions on a shared map, and fights him from so many metres farther off: he only
    /// walks up as far as his weapon doesn't reach. "step" leaves each wind-up in time.
    /// </summary>
    [Step("joust")]
    static void Joust(Play play, Line line)
    {
        var game = play.Game;
        play.Run("gm banish");
        play.Run($"gm spawn:{line[0]}:3:0");
        game.Until(static () => Shown.Count == 1, "whoever comes", LastCry);
        var foe = Shown[0];
        var place = Player.Position - Vector3.UnitX * line.Number(1);
        play.Run(FormattableString.Invariant($"put {place.X},{place.Z}"));
        var vitals = new Vitals(game.Server, game.Player);
        var start = Time.Now;
        var lost = 0;
        while (foe.IsAlive && Player.IsAlive && Time.Now < start + LongestFight)
        {
            var health = game.Player.Get<VitalState>().Health;
            Act(Shown, line[^1] == "step", place);
            if (line[^1] != "step" && DistanceTo(foe) > Player.CurMinAtkRange)
                Walker.Steer((foe.Position - Player.Position).Normalized());
            game.Frame();
            lost += Math.Max(0, health - game.Player.Get<VitalState>().Health);
            if (game.Player.Get<VitalState>().Health is > 0 and < 2 * Hurt)
                vitals.AddHealth(Unharmed);
        }

        Rest();
        play.Output.WriteLine($"{line}: {Time.Now - start:0} s, {lost}, {foe.CProperty?.CurHP} left of him");
    }

    static void Measure(Play play, Line line, double longest, Action<int>? watch = null)
    {
        var game = play.Game;
        var isWary = line[^1] == "step";
        var isSlow = line[^1] is "stay" or "linger";
        var isWatching = line[^1] == "watch";
        var isBehind = line[^1] == "behind";
        var mouse = Clicker.Knows(line[^1]) ? new Clicker(line[^1]) : null;
        var place = Player.Position;
        new Vitals(game.Server, game.Player).AddInfection(-100);
        var red = new RedWatch(game.Player);
        game.Stepped += red.Note;
        var start = Time.Now;
        var lost = 0;
        var health = game.Player.Get<VitalState>().Health;
        while (Standing.Count > 0 && Time.Now < start + longest)
        {
            var isLingering = line[^1] == "linger" && !IsBeset && Time.Now < start + Lingers;
            if (!isLingering && !isWatching && (!isSlow || Vector3.Distance(Nearest() ?? default, place) < Yard))
                Approach(game, isWary);
            if (isLingering || isWatching || (isSlow && Time.Now % Burst.Whole > Burst.Strikes))
                Rest();
            else if (line[^1] == "work")
                Input.Current.KeyDown(Key.E);
            else if (line[^1] == "rhythm")
                Sway(Time.Now - start);
            else if (isBehind)
                GetBehind(Foes.MinBy(DistanceTo), place);
            else if (mouse is { Evades: true } && Foes.Find(monster => Danger(monster) > 0) is { } blow)
                mouse.Leave(WayOutOf(blow, place));
            else if (mouse is not null && Foes.MinBy(DistanceTo) is { } nearest)
                mouse.Strike(nearest);
            else if (Foes is { Count: > 0 } foes)
                Act(foes, isWary, place);
            else
                Rest();
            game.Frame();
            lost += Math.Max(0, health - game.Player.Get<VitalState>().Health);
            watch?.Invoke(lost);
            if (game.Player.Get<VitalState>().Health < Hurt || isBehind)
                new Vitals(game.Server, game.Player).AddHealth(isBehind ? Unharmed : Hurt);
            health = game.Player.Get<VitalState>().Health;
            red.Forget();
        }

        game.Stepped -= red.Note;
        Rest();
        Input.Current.KeyUp(Key.E);
        mouse?.Rest();
        play.Output.WriteLine($"{line}: {Time.Now - start:0} s, {lost}, {red}");
        if (isBehind && red.Beside.Count > 0)
            throw new StageException($"Hit beside the red ground: {string.Join(", ", red.Beside)}");
        game.Run(LastCry);
        play.Run(FormattableString.Invariant($"put {place.X},{place.Z}"));
    }

    /// <summary>A wave doesn't seek the player, so he goes up to the nearest while nobody comes by himself, nor strikes at him from afar.</summary>
    /// <param name="isWary">He lets them come, rather than walk in among them.</param>
    static void Approach(GameDriver game, bool isWary)
    {
        var near = Player.CurMinAtkRange > AtArmsLength.Most ? FromAfar.Least : AtArmsLength.Least / 2;
        var end = Time.Now + LongestChase;
        if (Nearest() is { } nearest && (isWary ? Vector3.Distance(nearest, Player.Position) > Ring : !IsSought))
            new Walker(game).Walk(() => (IsSought || Time.Now > end || IsBlowComing(isWary) ? null : Nearest()) ?? Player.Position, near);
    }

    static bool IsBlowComing(bool isWary) => isWary && Foes.Exists(static monster => Danger(monster) > 0);

    static Vector3? Nearest() => Foes.MinBy(DistanceTo)?.Position;

    /// <summary>Holds the right keys for the next moment of a fight.</summary>
    /// <param name="foes">Whom he has before him.</param>
    /// <param name="isWary">He leaves blows.</param>
    /// <param name="place">Where he doesn't stray far from.</param>
    internal static void Act(List<MonsterComponent> foes, bool isWary, Vector3 place)
    {
        var blow = isWary ? foes.Find(monster => Danger(monster) > 0) : null;
        var nearest = foes.MinBy(DistanceTo)!;
        var range = Player.CurMinAtkRange > AtArmsLength.Most ? FromAfar : AtArmsLength;
        if (!isWary)
            Walker.Steer(Vector3.Zero);
        else if (blow is not null)
            Walker.Steer(Danger(blow) > Margin ? WayOutOf(blow, place) : Vector3.Zero);
        else
            Walker.Steer(WithinYard(WayInto(range, nearest), place));

        if (blow is null && (!isWary || DistanceTo(nearest) <= range.Most))
            Input.Current.KeyDown(Key.Space);
        else
            Input.Current.KeyUp(Key.Space);
    }

    /// <summary>He stands before somebody until the ground turns red, and then runs round him. In between he doesn't stray off the map.</summary>
    static void GetBehind(MonsterComponent? foe, Vector3 place)
    {
        if (foe is null)
            return;

        var way = (Player.Position - foe.Position).HorizonDirection().Normalized();
        var side = new Vector3(way.Z, 0, -way.X);
        if (Danger(foe) > 0 && Rotation.Angle(way, -foe.Direction) > Behind)
            Walker.Steer(Vector3.Dot(side, foe.Direction) < 0 ? side : -side);
        else
            Walker.Steer(Danger(foe) > 0 ? Vector3.Zero : Vector3.Distance(Player.Position, place) > Ring
                ? (place - Player.Position).Normalized()
                : WayInto(AtArmsLength, foe));
    }

    static void Sway(double seconds)
    {
        var side = seconds % (2 * Dance * Beat.Whole) < Dance * Beat.Whole ? Vector3.UnitX : -Vector3.UnitX;
        var isStepping = seconds % Beat.Whole < Beat.Steps;
        Walker.Steer(isStepping ? side : Vector3.Zero);
        if (isStepping)
            Input.Current.KeyUp(Key.Space);
        else
            Input.Current.KeyDown(Key.Space);
    }

    internal static bool IsLane(MonsterComponent blow) => BulletOf(blow.SkillMgr?.RunningSkill) is { iAreaType: Lane };

    /// <summary>Straight back, but out of a lane to the side.</summary>
    internal static Vector3 WayOutOf(MonsterComponent blow, Vector3 place)
    {
        var away = (Player.Position - blow.Position).Normalized();
        if (IsLane(blow))
            return (Player.Position - blow.Position - blow.Direction * Ahead(blow)).HorizonDirection() is var side && side.Length() > Clear
                ? side.Normalized() : new Vector3(away.Z, 0, -away.X);
        return Vector3.Distance(Player.Position, place) > Ring ? Aside(away, place - Player.Position) : away;
    }

    /// <summary>Towards a foe who is too far off, away from one who is too near, or nowhere.</summary>
    static Vector3 WayInto((float Least, float Most) range, MonsterComponent foe)
    {
        var towards = (foe.Position - Player.Position).Normalized();
        if (DistanceTo(foe) > range.Most)
            return towards;

        return DistanceTo(foe) > range.Least ? Vector3.Zero : -towards;
    }

    /// <summary>Nobody who keeps his distance backs off the map.</summary>
    static Vector3 WithinYard(Vector3 way, Vector3 place) =>
        way != Vector3.Zero && Vector3.Distance(Player.Position + way, place) > Ring ? Aside(way, place - Player.Position) : way;

    /// <summary>Half away and half to that side on which the way back is. Whoever runs to one side already doesn't turn round.</summary>
    static Vector3 Aside(Vector3 away, Vector3 back)
    {
        var side = new Vector3(away.Z, 0, -away.X);
        return (away + (Vector3.Dot(side, back.Normalized() + 2 * Player.Direction) < 0 ? -2 * side : 2 * side)).Normalized();
    }

    internal static void Rest()
    {
        Walker.Steer(Vector3.Zero);
        Input.Current.KeyUp(Key.Space);
    }

    /// <summary>How deep the player stands in the reach of a blow that he has seen coming, with a margin; 0 when none is.</summary>
    internal static float Danger(MonsterComponent monster)
    {
        if (monster.SkillMgr?.RunningSkill is not { } skill || BulletOf(skill) is not { iSkipDamage: 0 } bullet
            || skill.TimePast > bullet.fStartTime + bullet.fLifeTime || (skill.Data.iCastType != Charged && skill.TimePast < Reaction))
            return 0;

        var reach = bullet.fArrOffset[^1] + bullet.fListShapeParam[0] + bullet.fMoveSpeed * bullet.fLifeTime + 2 * Margin;
        var depth = MathF.Max(0, reach - DistanceTo(monster));
        if (bullet.iAreaType != Lane || depth == 0)
            return depth;

        var aside = (Player.Position - monster.Position - monster.Direction * Ahead(monster)).Length();
        return Ahead(monster) < 0 ? 0 : MathF.Max(0, bullet.fListShapeParam[1] / 2 + 2 * Margin - aside);
    }

    static float Ahead(MonsterComponent monster) => Vector3.Dot(Player.Position - monster.Position, monster.Direction);

    static CSVEvtBullet? BulletOf(SKillRuntime? skill) =>
        skill?.Data.iListBullets is [var first, ..] ? LocalData.Instance.EvtBullets.GetValueOrDefault(first) : null;
}
