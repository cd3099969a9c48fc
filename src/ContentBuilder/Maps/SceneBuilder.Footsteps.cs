/*
 * Lays two grids over the map and writes them as strings into the scene: the sound of a step on
 * squares of one metre, and the cost of leaving the roads on cells of half a metre. Fill adds
 * both, the costs only if the map sets a price above zero. Both find a road by the same test, a
 * quick box check and then the exact distance.
 */
using System.Numerics;
using System.Xml.Linq;
using Engine;

namespace ContentBuilder.Maps;

partial class SceneBuilder
{
    /// <summary>
    /// The values go into the scene as bare digits, one for each square, so their order is part of
    /// the data, and a value of ten would shift the squares after it.
    /// </summary>
    enum Underfoot
    {
        Grass,
        Mud,
        Stone,
        Wood,
    }

    /// <summary>The things whose planks can be walked on.</summary>
    PlacedModel[] Decks => field ??= Array.FindAll(Things, thing => DeckOf(thing) is not null);

    static SceneObject? DeckOf(PlacedModel thing) => thing.Model.Template.Root.Find("Deck");

    /// <summary>The marker stands on a corner of the planks, which lie evenly round the model's middle.</summary>
    static bool IsOn(PlacedModel deck, Vector3 foot)
    {
        const float Step = 0.35f;
        var corner = DeckOf(deck)!.Transform.LocalPosition * deck.Size;
        // The foot is turned back into the deck's own axes. As the planks lie evenly round the
        // middle, absolute values let one corner do for four.
        var offset = Vector2.Abs(MapThing.Turned(new Vector2(foot.X, foot.Z) - deck.Flat, -deck.Turn));
        return offset.X <= corner.X && offset.Y <= corner.Z && MathF.Abs(deck.Place.Y + corner.Y - foot.Y) <= Step;
    }

    /// <summary>How steps sound on each square metre, in rows from the south.</summary>
    XElement Footsteps()
    {
        var width = (int)MathF.Ceiling(map.Reach.X * 2);
        var depth = (int)MathF.Ceiling(map.Reach.Y * 2);
        var squares = Enumerable.Range(0, width * depth)
            .Select(i => (int)UnderfootAt(new Vector2(i % width + 0.5f, i / width + 0.5f) - map.Reach));
        return Element(
            "Footsteps",
            ("n", "Footsteps"),
            ("at", Text(-map.Reach.X, 0, -map.Reach.Y)),
            ("width", width),
            ("squares", string.Concat(squares)));
    }

    /// <summary>What keeps ways on the roads, column by column.</summary>
    XElement Costs()
    {
        const float CellSize = 0.5f;
        int width = (int)(map.Walked.X * 2 / CellSize), depth = (int)(map.Walked.Y * 2 / CellSize);
        // Here i runs along Z first, unlike in Footsteps: with a depth of 100, i = 203 is column
        // 2, row 3.
        var costs = Enumerable.Range(0, width * depth).Select(i =>
        {
            var place = new Vector2(i / depth + 0.5f, i % depth + 0.5f) * CellSize - map.Walked;
            return map.Roads.Exists(road => road.IsNear(place, 0) && road.DistanceTo(place) < road.Width / 2) ? 0 : map.Astray;
        });
        return Element(
            "QxCostFactory",
            ("n", "Costs"),
            ("_start", Text(-map.Walked.X, 0, -map.Walked.Y)),
            ("_cellSize", CellSize),
            ("_sizeX", width),
            ("_sizeZ", depth),
            ("_costInfo", string.Join(',', costs)));
    }

    Underfoot UnderfootAt(Vector2 place)
    {
        var ground = land.At(place);
        // Where roads overlap, the last in the list decides.
        var road = map.Roads.FindLast(road => road.IsNear(place, 0) && road.DistanceTo(place) < road.Width / 2);
        // Planks are tested before water, so a bridge sounds of wood and not of mud.
        if (ground.HasPlanks || Decks.Any(deck => IsOn(deck, Raise(place))))
            return Underfoot.Wood;
        if (ground.Height < map.WaterAt(place))
            return Underfoot.Mud;
        if (ground.Paving > 0 || road is { HasSlabs: true })
            return Underfoot.Stone;
        if (road is not null)
            return Underfoot.Mud;
        if (ground.Grass >= 1)
            return Underfoot.Grass;

        return ground is { Litter: >= 1, Gloss: 0 } ? Underfoot.Stone : Underfoot.Mud;
    }
}
