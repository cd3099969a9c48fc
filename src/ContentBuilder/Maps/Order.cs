using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>One thing, or a group of things around its middle.</summary>
sealed record Choice(MapThing[] Members, bool IsGroup);

/// <summary>A line that leaves it to the builder where exactly things stand.</summary>
abstract record Order;

/// <summary>Things end to end along straight lines; from west to east they face south. Roads go through, unless the row is whole.</summary>
/// <param name="Gaps">The part of them that is missing.</param>
sealed record RowOrder(Choice[] Choices, float Step, Vector2[] Corners, float Gaps, float? Height, bool IsWhole) : Order;

/// <summary>Things along the edge of where people walk, wherever it runs over some grounds.</summary>
sealed record EdgeOrder(Choice[] Choices, float Step, string Grounds) : Order;

/// <summary>Ground that stays free of what is spread.</summary>
sealed record ClearOrder(Vector2 Place, float Radius) : Order;

/// <summary>Things in the emptiest places of some grounds.</summary>
/// <param name="Gap">The least metres to anything else.</param>
/// <param name="Turn">Where they face, more or less; null lets single things face anywhere and groups the sun.</param>
/// <param name="IsOutside">They stand beyond the edge, where nobody walks.</param>
/// <param name="Within">Two corners of the part of the map that is meant; null for all of it.</param>
sealed record SpreadOrder(
    Choice[] Choices, string Grounds, int Count, float Gap, Vector2 Sizes,
        float? Turn, bool IsOutside, Vector2[]? Within, int Seed) : Order;
