using System.Numerics;
using System.Xml.Linq;

namespace ContentBuilder.Maps;

partial class SceneBuilder
{
    enum Underfoot
    {
        Grass,
        Mud,
        Stone,
        Wood,
    }

    /// <summary>How steps sound on each square metre, in rows from the south.</summary>
    XElement Footsteps()
    {
        var (width, depth) = ((int)MathF.Ceiling(map.Reach.X * 2), (int)MathF.Ceiling(map.Reach.Y * 2));
        var squares = Enumerable.Range(0, width * depth)
            .Select(i => (int)UnderfootAt(new Vector2(i % width + 0.5f, i / width + 0.5f) - map.Reach));
        return Element(
            "Footsteps",
            ("n", "Footsteps"),
            ("at", Text(-map.Reach.X, 0, -map.Reach.Y)),
            ("width", width),
            ("squares", string.Concat(squares)));
    }

    Underfoot UnderfootAt(Vector2 place)
    {
        var ground = land.At(place);
        var road = map.Roads.FindLast(road => road.IsNear(place, 0) && road.DistanceTo(place) < road.Width / 2);
        return ground.HasPlanks ? Underfoot.Wood
            : ground.Height < map.Water ? Underfoot.Mud
            : ground.Paving > 0 || road is { HasSlabs: true } ? Underfoot.Stone
            : ground.Grass >= 1 && road is null ? Underfoot.Grass
            : ground is { Litter: >= 1, Gloss: 0 } && road is null ? Underfoot.Stone
            : Underfoot.Mud;
    }
}
