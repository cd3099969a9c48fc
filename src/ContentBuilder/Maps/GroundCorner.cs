using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>A corner of the ground's triangles.</summary>
readonly record struct GroundCorner(Vector3 Place, Vector3 Color, float Light, float Gloss)
{
    public Vector2 Flat => new(Place.X, Place.Z);
}
