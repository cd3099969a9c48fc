using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Lets whoever lies in shallow water drift on it: on its ground nobody would find him.</summary>
sealed class Drift
{
    /// <summary>Metres of a lying body that stay under water.</summary>
    const float Draught = 0.14f;

    const float Pace = 3;

    bool isLying;
    float wanted;

    /// <summary>How high over his place he is shown, in metres.</summary>
    public float Height { get; private set; }

    /// <param name="lies">Whether he has fallen, or plays dead.</param>
    /// <param name="place">Where he lies.</param>
    public void Update(bool lies, Vector3 place)
    {
        if (lies != isLying)
            wanted = lies ? MathF.Max(DepthAt(place) - Draught, 0) : 0;
        isLying = lies;
        if (Height != wanted)
            Height = Height < wanted ? MathF.Min(Height + Pace * Time.Delta, wanted) : MathF.Max(Height - Pace * Time.Delta, wanted);
    }

    /// <summary>Water is level, and the ground under it lower.</summary>
    static float DepthAt(Vector3 place)
    {
        var depth = 0f;
        foreach (var renderer in World.Current.Get<RenderList>().Renderers)
        {
            if (renderer.Object.Layer == Layers.Water && renderer.Bounds is var water
                && MathF.Abs(place.X - water.Center.X) < water.Extents.X && MathF.Abs(place.Z - water.Center.Z) < water.Extents.Z)
                depth = MathF.Max(depth, renderer.Transform.Position.Y - place.Y);
        }

        return depth;
    }
}
