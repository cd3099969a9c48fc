using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>What a thing on a map is: the numbers are those of the table of placed things.</summary>
enum MapThingKind
{
    /// <summary>Part of the scene itself.</summary>
    Model = 0,
    Late = 1,
    Point = 2,
    Chest = 9,
}

/// <summary>Something that stands on a map.</summary>
/// <param name="Name">The model's file, or the id in its table.</param>
/// <param name="Place">x and z in metres from the middle.</param>
/// <param name="Turn">Degrees about the vertical axis.</param>
/// <param name="Size">1 for the size of the model.</param>
/// <param name="Source">Where it was written.</param>
sealed record MapThing(MapThingKind Kind, string Name, Vector2 Place, float Turn, float Size, Place Source);
