using System.Globalization;
using System.Numerics;
using Engine;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;

namespace Stage.Steps;

/// <summary>What a script does with mouse and keys.</summary>
static class HandSteps
{
    /// <summary>Seconds after a deed of the hand: the server answers, and two clicks don't make a double one.</summary>
    const double Pause = 0.4;

    [Step("click")]
    static void Click(Play play, Line line) => Do(play, hands => hands.Click(Pixel(play, line[0])));

    [Step("double")]
    static void Double(Play play, Line line) => Do(play, hands => hands.DoubleClick(Pixel(play, line[0])));

    [Step("drag")]
    static void Drag(Play play, Line line) => Do(play, hands =>
    {
        var from = Pixel(play, line[0]);
        hands.Drag(from, Goal(play, line[1], from));
    });

    [Step("press")]
    static void Press(Play play, Line line)
    {
        Input.Current.Press(Pixel(play, line[0]));
        play.Game.Frame();
    }

    [Step("move")]
    static void Move(Play play, Line line) => play.Game.Hands.Slide(Goal(play, line[0], Input.Current.Pointer));

    [Step("release")]
    static void Release(Play play, Line line) => Do(play, _ => Input.Current.Release());

    [Step("right")]
    static void ClickRight(Play play, Line line) => Do(play, hands =>
    {
        hands.Hover(Pixel(play, line[0]));
        Input.Current.ClickRight();
    });

    [Step("wheel")]
    static void Wheel(Play play, Line line) => Do(play, hands =>
    {
        hands.Hover(Goal(play, line[0], Input.Current.Pointer));
        Input.Current.Scroll(line.Number(1));
    });

    [Step("type")]
    static void Type(Play play, Line line) => play.Game.Type(line.ToString() is ['"', .. var inner, '"'] ? inner : line.ToString());

    [Step("key")]
    static void Tap(Play play, Line line)
    {
        Input.Current.KeyDown(line.Choice<Key>(0));
        play.Game.Run(line.Count > 1 ? line.Seconds(1) : 0.05);
        Input.Current.KeyUp(line.Choice<Key>(0));
        play.Game.Run(0.1);
    }

    [Step("down")]
    static void Down(Play play, Line line) => Input.Current.KeyDown(line.Choice<Key>(0));

    [Step("up")]
    static void Up(Play play, Line line) => Input.Current.KeyUp(line.Choice<Key>(0));

    [Step("walk")]
    static void Walk(Play play, Line line)
    {
        var walker = new Walker(play.Game);
        if (Ground(line[0]) is { } place)
        {
            walker.Walk(() => place, line.Number(1, 0.4f));
            return;
        }

        play.Game.Until(() => Nearest(play, line[0]) is not null, line[0]);
        var goal = Nearest(play, line[0])!;
        walker.Walk(() => goal.Exists() ? goal.Transform.Position : throw new StageException($"{line[0]} is gone"), line.Number(1, 1.5f));
    }

    /// <summary>Sets the player down somewhere, to prepare a journey or a picture.</summary>
    [Step("put")]
    static void Put(Play play, Line line)
    {
        var player = SceneUnitContainer.MainPlayer as MainPlayerComponent ?? throw new StageException("There is no player");
        player.UpdatePosition(GeometryExtensions.OnGround(Ground(line[0]) ?? throw new StageException($"{line[0]} is no place")));
        if (play.Game.Server.Feature<Server.SharedMaps>().Of(play.Game.Player) is { } shared)
            shared.Put(shared.Find(play.Game.Player)!, player.Position);
        play.Game.Run(1);
    }

    /// <summary>Sets the player's vehicle down somewhere, facing so many degrees from north.</summary>
    [Step("park")]
    static void Park(Play play, Line line)
    {
        var car = SceneUnitContainer.Car as ChariotComponent ?? throw new StageException("There is no vehicle");
        var place = Ground(line[0]) ?? throw new StageException($"{line[0]} is no place");
        car.RefreshPosOrDir(GeometryExtensions.OnGround(place), Engine.Rotation.Yaw(line.Number(1)));
        play.Game.Run(1);
    }

    static void Do(Play play, Action<Hands> deed)
    {
        deed(play.Game.Hands);
        play.Game.Run(Pause);
    }

    /// <summary>A living monster, a value of the game behind "=", or a thing of the world by its path.</summary>
    static SceneObject? Nearest(Play play, string name)
    {
        var things = name switch
        {
            "monster" => SceneUnitContainer.Mobs.Where(mob => mob.IsAlive).OfType<Component>().Select(mob => mob.Object),
            ['=', .. var value] => new Values(play).Read(value) is Component unit ? [unit.Object] : [],
            _ => NodePath.Find(name).Where(item => !Hands.IsWidget(item)),
        };
        return things.MinBy(item => Vector3.Distance(item.Transform.Position, SceneUnitContainer.MainPlayer?.Position ?? default));
    }

    static Vector2 Pixel(Play play, string target) =>
        Place(target, Input.Current.Pointer) ?? FeetOf(play, target) ?? Hands.PixelOf(play.Game.Reach(target));

    /// <summary>Where the pointer goes needn't be a button.</summary>
    static Vector2 Goal(Play play, string target, Vector2 from) => Place(target, from) ?? FeetOf(play, target)
        ?? Hands.PixelOf(play.Game.Seen(target) ?? throw new StageException($"{target} isn't shown"));

    /// <summary>Of somebody whom a value of the game behind "=" is about; null for any other target.</summary>
    static Vector2? FeetOf(Play play, string target) => target is ['=', .. var value] && new Values(play).Read(value) is Component unit
        ? Hands.PixelOf(unit.Transform.Position)
        : null;

    /// <summary>3,-4 on the ground; px:640,100 in a picture, from its upper left corner; by:-200,0 from where the pointer is.</summary>
    static Vector2? Place(string target, Vector2 from) => target.Split(':') switch
    {
        ["px", var pair] when Pair(pair) is { } pixel => new Vector2(pixel.X, Screen.Current.Height - pixel.Y),
        ["by", var pair] when Pair(pair) is { } way => from + way with { Y = -way.Y },
        _ => Ground(target) is { } place ? Hands.PixelOf(place) : null,
    };

    static Vector3? Ground(string text) =>
        Pair(text) is { } pair ? new Vector3(pair.X, SceneUnitContainer.MainPlayer?.Position.Y ?? 0, pair.Y) : null;

    static Vector2? Pair(string text) => text.Split(',') is [var first, var second]
        && float.TryParse(first, CultureInfo.InvariantCulture, out var x)
        && float.TryParse(second, CultureInfo.InvariantCulture, out var y)
        ? new Vector2(x, y)
        : null;
}
