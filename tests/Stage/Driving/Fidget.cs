using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.UI;

namespace Stage.Driving;

/// <summary>Clicks, drags, types and walks at random. It prefers buttons that it has seldom pressed, so that it gets everywhere.</summary>
public sealed class Fidget(Random dice)
{
    const int TriesToLeave = 24;

    /// <summary>Seconds of a frame while the hands rest.</summary>
    const float LongFrame = 0.125f;

    /// <summary>Metres from which it walks up to what it visits.</summary>
    const float RunUp = 2.5f;

    /// <summary>Metres within which it points at something.</summary>
    const float InView = 9;

    static readonly Key[] HotKeys =
    [
        Key.Escape, Key.Escape, Key.Enter, Key.Tab, Key.E, Key.F, Key.Space, Key.B, Key.N, Key.M, Key.J, Key.H, Key.C, Key.X, Key.R, Key.Q,
    ];

    static readonly Key[] WalkKeys = [Key.W, Key.A, Key.S, Key.D];
    static readonly string[] Texts =
        ["Ben", "Edda", "3", "-1", "99999999999", " ", "[b]{7}[-]", "txt_ok", "Grüße, 世界", new string('W', 300)];

    readonly Dictionary<string, int> presses = [];
    readonly SortedSet<string> scenes = new(StringComparer.Ordinal);

    /// <summary>Where it has been, and what it has pressed there.</summary>
    public string Reach => $"{presses.Count} kinds of buttons were pressed in {string.Join(' ', scenes)}, on "
        + string.Join(' ', presses.Keys.Select(path => path.Split('/')[0]).Distinct().Order(StringComparer.Ordinal));

    /// <summary>What it is doing, or did last.</summary>
    public string Deed { get; private set; } = "";

    /// <summary>The text holds a key or a gap because those are among what it types.</summary>
    public static bool MayHaveTyped(string text) =>
        text.Contains("{7}", StringComparison.Ordinal) || text.Contains("txt_ok", StringComparison.Ordinal) || text.Contains("txt_W", StringComparison.Ordinal)
        || text.Contains("Grüße", StringComparison.Ordinal);

    public void Act(GameDriver game)
    {
        var hands = game.Hands;
        scenes.Add(game.Scene);
        switch (dice.Next(100))
        {
            case < 55:
                hands.Touch(Aim("click"));
                break;
            case < 63 when Aim("double") is var pixel:
                hands.DoubleClick(pixel);
                break;
            case < 70:
                hands.Drag(Aim("drag"), dice.Next(2) == 0 ? Anywhere() : Aim(Deed + " to"));
                break;
            case < 73:
                hands.Hover(Aim("wheel"));
                Input.Current.Scroll(dice.Next(-6, 4));
                break;
            case < 77 when dice.Any(Texts) is var text:
                Deed = $"type {text[..Math.Min(12, text.Length)]}";
                hands.Type(text);
                break;
            case < 80:
                Deed = "click anywhere";
                hands.Touch(Anywhere());
                break;
            case < 90:
                Hold(game, dice.Any(HotKeys), 0.05);
                break;
            case < 93:
                Hold(game, dice.Any(WalkKeys), 3 * dice.NextDouble());
                break;
            case < 96:
                Point(game);
                break;
            default:
                Visit(game);
                break;
        }

        game.Run(dice.Next(4) == 0 ? 0 : 0.8 * dice.NextDouble(), LongFrame);
    }

    /// <summary>Gets back to the map or the login with the keys that close and confirm, and gets out of bed.</summary>
    /// <returns>All that hindered it when that doesn't do; else null.</returns>
    public string? Leave(GameDriver game)
    {
        var met = new List<string>();
        while (game.Scene is not (LoadingConfig.login or LoadingConfig.selectRole) && Hindrance(game) is { } hindrance)
        {
            if (met.Count == TriesToLeave)
                return string.Join(", or ", met.Distinct());

            Hold(game, met.Count % 4 == 1 ? Key.Enter : Key.Escape, 0.05);
            if (game.Seen("WakeUpBtn") is { } button)
                game.Hands.Touch(Hands.PixelOf(button));
            game.Run(0.3 * met.Count, LongFrame);
            met.Add(hindrance);
        }

        return null;
    }

    /// <summary>What keeps the player from playing on a map or the world map; null when nothing does.</summary>
    static string? Hindrance(GameDriver game)
    {
        var root = World.Current.Scenes.Current.Roots.Select(item => item.GetBelow<NUIController>()).FirstOrDefault(ui => ui is not null);
        if (LoadingSceneComponent.isLoading || !NodePath.Find("\"=Bag\"/^").Any(Hands.CanTouch))
        {
            var shown = NodePath.Screens().SelectMany(screen => screen.Children).Where(item => item.ActiveSelf);
            return $"this can't be left: {string.Join(' ', shown.Select(NodePath.ShortName))}";
        }

        if (((root as FieldUIController)?.FullScreenPanel ?? (root as MapPanelCtrl)?.FullScreenPanel) is { } panel)
            return $"{panel.GetType().Name} stays open";
        if (root is FieldUIController { Stick.Enabled: false } && SceneUnitContainer.MainPlayer is MainPlayerComponent { IsDriving: false })
            return "the player can't walk";
        if (Camera.Main is not { IsRunning: true })
            return "the map isn't drawn";
        if (Input.Current.IsHeld(Key.Space))
            return "a key stays down";

        return game.Server.Players.Of(NetData.Instance.LoginInfo?.AccName ?? "").Any(role => role.IsPlaying) ? null : "no server listens";
    }

    /// <summary>What can be used or fought on this map, and with which key.</summary>
    static IEnumerable<(string Kind, Key Key, Vector3 Place)> Sights()
    {
        var map = NetData.Instance.FarmMapResource;
        foreach (var building in HomeSceneContainer.NetBuildings.Values.Where(building => building.ModelData.iFunctionType > 0))
            yield return ($"building {building.ModelData.iBuildID}", Key.E, building.Center);
        foreach (var point in map?.FarmAllUnits.OfType<NetFarmResProperty>().Where(point => !point.IsDone) ?? [])
            yield return ($"point {point.CollectData?.iCollectPointID}", Key.E, point.SpawnPos);
        foreach (var trader in map?.mCollectableRes.Values.OfType<NpcExchangeProperty>() ?? [])
            yield return ("trader", Key.E, trader.Center);
        foreach (var monster in SceneUnitContainer.Mobs)
            yield return ("monster", Key.Space, monster.Position);
        if (SceneUnitContainer.Car is { } car)
            yield return ("vehicle", Key.F, car.Position);
    }

    static void Hold(GameDriver game, Action press, Action release, double seconds)
    {
        press();
        try
        {
            game.Run(seconds);
        }
        finally
        {
            release();
        }

        game.Frame();
    }

    static string PathOf(SceneObject item) =>
        item.Parent is { } parent && parent.Get<UIRoot>() is null ? $"{PathOf(parent)}/{Kind(item)}" : Kind(item);

    static string Kind(SceneObject item) => string.Concat(NodePath.ShortName(item).Where(letter => !char.IsAsciiDigit(letter)));

    Vector2 Anywhere() => new(dice.Next(Screen.Current.Width), dice.Next(Screen.Current.Height));

    Vector2 Aim(string verb)
    {
        var (path, button) = NodePath.Screens().SelectMany(root => root.GetAllBelow<PointerListener>(false))
            .Select(listener => (Path: PathOf(listener.Object), listener.Object))
            .OrderBy(found => dice.NextDouble() * (1 + presses.GetValueOrDefault(found.Path)))
            .FirstOrDefault(found => Hands.CanTouch(found.Object));
        Deed = $"{verb} {path}";
        if (button is null)
            return Anywhere();

        presses[path] = presses.GetValueOrDefault(path) + 1;
        return Hands.PixelOf(button);
    }

    void Hold(GameDriver game, Key key, double seconds)
    {
        Deed = $"key {key}";
        Hold(game, () => Input.Current.KeyDown(key), () => Input.Current.KeyUp(key), seconds);
    }

    /// <summary>The player, if he is free to go about on a map; else null.</summary>
    MainPlayerComponent? Free(GameDriver game)
    {
        for (var tries = 0; tries < 2 && Hindrance(game) is not null; tries++)
            Hold(game, Key.Escape, 0.2);
        return Hindrance(game) is null && SceneUnitContainer.MainPlayer is MainPlayerComponent { IsDriving: false } player ? player : null;
    }

    /// <summary>Works and fights with the mouse alone: clicks on what is near, or on the ground, a few times or for a while.</summary>
    void Point(GameDriver game)
    {
        if (Free(game) is not { } player)
            return;

        var places = Sights().Select(sight => sight.Place).Where(place => Vector3.Distance(place, player.Position) < InView).ToList();
        for (var clicks = dice.Next(1, 6); clicks > 0; clicks--)
        {
            var ground = player.Position + new Vector3(dice.Next(-5, 6), 0, dice.Next(-4, 5));
            var pixel = Hands.PixelOf(places.Count == 0 || dice.Next(3) == 0 ? ground : dice.Any(places));
            if (Hands.IsOnScreen(pixel))
                Hold(game, () => Input.Current.Press(pixel), Input.Current.Release, dice.Next(3) == 0 ? 2 * dice.NextDouble() : 0.07);
            game.Run(dice.NextDouble());
        }

        Deed = "point about";
    }

    /// <summary>Chance alone would seldom lead it to a bench, a chest, a vehicle or a monster.</summary>
    void Visit(GameDriver game)
    {
        if (Free(game) is not { } player || Sights().GroupBy(sight => sight.Kind).ToList() is not [_, ..] kinds)
            return;

        var (kind, key, place) = dice.Any([.. dice.Any(kinds)]);
        var start = Enumerable.Range(0, 8).Select(_ => place + Vector3.Transform(Vector3.UnitZ * RunUp, Rotation.Yaw(dice.Next(360))))
            .FirstOrDefault(side => GeometryExtensions.IsWalkable(side), player.Position);
        player.UpdatePosition(GeometryExtensions.OnGround(start));
        game.Run(0.25, LongFrame);
        Hold(game, () => Walker.Steer((place - start).Normalized()), () => Walker.Steer(default), 0.4);
        Hold(game, key, key == Key.Space ? 2 : 0.05);
        Deed = $"visit {kind}";
        game.Run(1.5, LongFrame);
    }
}

public static class Chance
{
    public static T Any<T>(this Random dice, IReadOnlyList<T> things) => things[dice.Next(things.Count)];
}
