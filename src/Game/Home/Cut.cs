using System.Numerics;

namespace Zell.Scene;

/// <summary>Where a mesh is sawn off: at a height, or along a slope that begins there and rises towards whoever looks at it.</summary>
/// <param name="Rise">How much higher in the world a metre along each axis of the mesh leads: things may lean.</param>
/// <param name="Height">The height in the world over the mesh's own place.</param>
/// <param name="Slope">How much higher the cut is for each metre along the axes of the mesh; 0 for a level one.</param>
/// <param name="Start">How much higher it would be at the mesh's own place. Nowhere is it lower than the height.</param>
readonly record struct Cut(Vector3 Rise, float Height, Vector3 Slope = default, float Start = 0)
{
    const float Step = 100;

    public float HeightAt(Vector3 place) => Height + MathF.Max(Start + Vector3.Dot(place, Slope), 0);

    /// <summary>Brings a place that is higher than the cut down to it.</summary>
    public Vector3 Lower(Vector3 place)
    {
        var over = Vector3.Dot(place, Rise) - HeightAt(place);
        return over > 0 ? place - Rise * (over / Rise.LengthSquared()) : place;
    }

    /// <summary>Houses that stand nearly alike share their lower parts.</summary>
    public Cut Rounded() =>
        new(Vector3.Round(Rise * Step) / Step, MathF.Round(Height, 2), Vector3.Round(Slope * Step) / Step, MathF.Round(Start, 1));
}
