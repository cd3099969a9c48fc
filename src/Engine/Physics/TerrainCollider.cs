namespace Engine;

/// <summary>Ground with a height at every place; its low corner stands at the object's place.</summary>
[Element("TerrainCollider")]
public sealed class TerrainCollider : Collider
{
    HeightField? heights;

    public HeightField? Heights
    {
        get => heights;
        set
        {
            heights = value;
            Reshape();
        }
    }

    public override Bounds LocalBounds => heights.Exists() ? heights.Bounds : default;

    public override bool Cast(Ray ray, float length, out float distance)
    {
        distance = 0;
        return heights.Exists() && ToLocal(ray, out var origin, out var direction) && heights.Cast(origin, direction, length, out distance);
    }

    /// <summary>A box touches the ground when it reaches below the height at its middle.</summary>
    internal override bool Touches(in TurnedBox box)
    {
        if (heights.Missing())
            return false;

        var place = Transform.ToLocal(box.Center with { Y = box.Bottom });
        return heights.HeightAt(place.X, place.Z) >= place.Y;
    }
}
