using System.Numerics;
using Engine;

namespace ContentBuilder.Models;

/// <summary>Reads the lines that put more than shapes on a part: tweens, lamps, colliders, wheels and what the game adds.</summary>
static class PartExtras
{
    /// <summary>What to do with the part's object; null when the line is about something else.</summary>
    public static Action<SceneObject, Quaternion>? Read(string topic, TextLine line) => topic switch
    {
        "tween" => ReadTween(line),
        "lamp" => ReadLamp(line),
        "collider" => ReadCollider(line),
        "wheel" => ReadWheel(line),
        "material" => ReadMaterial(line),
        "layer" => ReadLayer(line),
        "component" => ReadComponent(line),
        _ => null,
    };

    /// <summary>"tween turn to=-80,0,0 time=.5": moves, turns or sizes the part, starting from where it is.</summary>
    static Action<SceneObject, Quaternion> ReadTween(TextLine line)
    {
        var kind = line.Word("the kind of tween");
        if (kind is not ("move" or "turn" or "size"))
            throw new LineException("a tween can move, turn or size");

        var rest = kind == "size" ? Vector3.One : Vector3.Zero;
        var from = line.Option("from", rest);
        var to = line.Option("to", rest);
        var time = line.Option("time", 0.5f);
        var style = line.Flag("loop") ? TweenStyle.Loop : line.Flag("swing") ? TweenStyle.PingPong : TweenStyle.Once;
        return (item, turn) =>
        {
            VectorTween tween = kind switch
            {
                "move" => item.Add<TweenPosition>(),
                "turn" => item.Add<TweenRotation>(),
                _ => item.Add<TweenScale>(),
            };
            var start = kind == "size" ? Vector3.Zero : tween.Value;
            tween.From = start + from;
            tween.To = start + to;
            tween.Duration = time;
            tween.Repeat = style;
            tween.UsesRealTime = false;
            tween.Enabled = style != TweenStyle.Once;
        };
    }

    /// <summary>"lamp x y z #colour range=5 power=1": light from a point of the part.</summary>
    static Action<SceneObject, Quaternion> ReadLamp(TextLine line)
    {
        var place = line.Vector("the place");
        if (!Color.TryParse(line.Word("the colour"), out var color))
            throw new LineException("a colour is written #rrggbb");

        var range = line.Option("range", 5);
        var power = line.Option("power", 1);
        return (item, turn) =>
        {
            var lamp = new SceneObject("Lamp", item);
            lamp.Transform.LocalPosition = Vector3.Transform(place, turn);
            var light = lamp.Add<Light>();
            light.Kind = LightKind.Point;
            light.Color = color;
            light.Range = range;
            light.Intensity = power;
        };
    }

    /// <summary>"collider x y z width height depth": a box, placed in the part, that stops rays and walkers.</summary>
    static Action<SceneObject, Quaternion> ReadCollider(TextLine line)
    {
        var center = line.Vector("the place");
        var size = line.Vector("the size");
        var isTrigger = line.Flag("trigger");
        return (item, turn) =>
        {
            // Its place is told from the middle of the model, as that of a shape.
            var pivot = Vector3.Transform(item.Transform.LocalPosition, Quaternion.Conjugate(item.Transform.LocalRotation));
            var box = item.Add<BoxCollider>();
            box.Center = Vector3.Transform(center, turn) - pivot;
            box.Size = size;
            box.IsTrigger = isTrigger;
        };
    }

    /// <summary>"material Coder/plant": the part's shapes are drawn with a built-in material.</summary>
    static Action<SceneObject, Quaternion> ReadMaterial(TextLine line)
    {
        var material = new Material("Standard") { Name = line.Word("the path") };
        return (item, _) => item.Get<Renderer>()?.Materials = [material];
    }

    static Action<SceneObject, Quaternion> ReadLayer(TextLine line) => Layers.Number(line.Word("the layer")) is >= 0 and var layer
        ? (item, _) => item.Layer = layer
        : throw new LineException("there is no such layer");

    /// <summary>"wheel .4": the part carries a vehicle on a wheel of that radius.</summary>
    static Action<SceneObject, Quaternion> ReadWheel(TextLine line)
    {
        var radius = line.Float("the radius");
        return (item, _) => item.Add<Wheel>().Radius = radius;
    }

    /// <summary>
    /// "component StateSwitcherTree spruce=spruce": a component of the game; other parts are named by their paths from here.
    /// </summary>
    static Action<SceneObject, Quaternion> ReadComponent(TextLine line)
    {
        var element = line.Word("the component's name");
        var values = line.AllOptions();
        return (item, _) =>
        {
            var component = item.Add<GameComponent>();
            component.Element = element;
            component.Values = values;
        };
    }
}
