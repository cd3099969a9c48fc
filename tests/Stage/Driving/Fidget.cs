using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Stage.Driving;

/// <summary>Clicks, drags, types and walks at random. It prefers buttons that it has seldom pressed, so that it gets everywhere.</summary>
public sealed class Fidget(Random dice)
{
    const int TriesToLeave = 24;

    static readonly Key[] HotKeys =
        [Key.Escape, Key.Escape, Key.Enter, Key.Tab, Key.E, Key.Space, Key.B, Key.N, Key.M, Key.J, Key.H, Key.C, Key.X, Key.R, Key.Q];

    static readonly Key[] WalkKeys = [Key.W, Key.A, Key.S, Key.D];
    static readonly string[] Texts =
        ["Ben", "Edda", "3", "-1", "99999999999", " ", "[b]{7}[-]", "txt_ok", "Grüße, 世界", new string('W', 300)];

    readonly Dictionary<string, int> presses = [];

    /// <summary>The buttons that were pressed at least once.</summary>
    public int Reached => presses.Count;

    /// <summary>What it is doing, or did last.</summary>
    public string Deed { get; private set; } = "";

    /// <summary>Nothing covers the main menu of a map or of the world map.</summary>
    public static bool IsFree(GameDriver game) => game.IsInGame && NodePath.Find("\"=Bag\"/^").Any(Hands.CanTouch);

    /// <summary>The text holds a key or a gap because those are among what it types.</summary>
    public static bool MayHaveTyped(string text) =>
        text.Contains("{7}", StringComparison.Ordinal) || text.Contains("txt_ok", StringComparison.Ordinal);

    public void Act(GameDriver game)
    {
        var hands = game.Hands;
        switch (dice.Next(100))
        {
            case < 55:
                hands.Touch(Aim("click"));
                break;
            case < 63 when Aim("double") is var pixel:
                hands.Touch(pixel);
                hands.Touch(pixel);
                break;
            case < 70:
                hands.Drag(Aim("drag"), dice.Next(2) == 0 ? Anywhere() : Aim(Deed + " to"));
                break;
            case < 73:
                hands.Hover(Aim("wheel"));
                Input.Current.Scroll(dice.Next(-6, 4));
                break;
            case < 77 when Any(Texts) is var text:
                Deed = $"type {text[..Math.Min(12, text.Length)]}";
                hands.Type(text);
                break;
            case < 80:
                Deed = "click anywhere";
                hands.Touch(Anywhere());
                break;
            case < 90:
                Hold(game, Any(HotKeys), 0.05);
                break;
            case < 94:
                Hold(game, Any(WalkKeys), 3 * dice.NextDouble());
                break;
            default:
                UseBuilding(game);
                break;
        }

        game.Run(dice.Next(4) == 0 ? 0 : 0.8 * dice.NextDouble());
    }

    /// <summary>Gets back to the main menu with the keys that close and confirm, and gets out of bed; false when they don't do it.</summary>
    public bool Leave(GameDriver game)
    {
        for (var round = 0; round < TriesToLeave && !IsFree(game); round++)
        {
            Hold(game, round % 4 == 1 ? Key.Enter : Key.Escape, 0.05);
            if (game.Seen("WakeUpBtn") is { } button)
                game.Hands.Touch(Hands.PixelOf(button));
            game.Run(0.3 * round);
        }

        return IsFree(game);
    }

    static string PathOf(SceneObject item) =>
        item.Parent is { } parent && parent.Get<UIRoot>() is null ? $"{PathOf(parent)}/{Kind(item)}" : Kind(item);

    static string Kind(SceneObject item) => string.Concat(NodePath.ShortName(item).Where(letter => !char.IsAsciiDigit(letter)));

    T Any<T>(IReadOnlyList<T> things) => things[dice.Next(things.Count)];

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
        Input.Current.KeyDown(key);
        try
        {
            game.Run(seconds);
        }
        finally
        {
            Input.Current.KeyUp(key);
        }

        game.Frame();
    }

    /// <summary>Chance alone would seldom lead it to a bench.</summary>
    void UseBuilding(GameDriver game)
    {
        if (!IsFree(game) || SceneUnitContainer.MainPlayer is not MainPlayerComponent player
            || HomeSceneContainer.NetBuildings.Values.Where(building => building.ModelData.iFunctionType > 0)
                .ToList() is not [_, ..] useful)
            return;

        var building = Any(useful);
        player.UpdatePosition(GeometryExtensions.OnGround(building.Center - Vector3.UnitZ * 2.5f));
        Hold(game, Key.W, 0.7);
        Hold(game, Key.E, 0.05);
        Deed = $"use {building.ModelData.iBuildID}";
        game.Run(1);
    }
}
