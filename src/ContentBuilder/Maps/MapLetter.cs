using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>What a letter of a map stands for, when it is more than ground.</summary>
/// <param name="Name">The model's file, or the id in its table.</param>
/// <param name="Ground">The letter of the ground below it.</param>
/// <param name="Sizes">The least and the greatest size.</param>
/// <param name="Turn">Degrees about the vertical axis; null when each stands as it likes.</param>
readonly record struct MapLetter(MapThingKind Kind, string Name, char Ground, Vector2 Sizes, float? Turn);
