using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>
/// The lower parts of walls. Whatever reaches over their height ends there in a face of its own, as if it had been sawn off. Walls are made of few
/// meshes, each of which is sawn once.
/// </summary>
sealed class LowMeshes
{
    /// <summary>How much higher a thick piece ends than a thin one, in metres a metre: two that lie in each other would flicker.</summary>
    const float Proud = 0.05f;

    readonly Dictionary<(Mesh Whole, float Height), Mesh> made = [];

    public Mesh Of(Mesh whole, float height)
    {
        height = MathF.Round(height, 2);
        if (!made.TryGetValue((whole, height), out var low))
            made[(whole, height)] = low = SawOff(whole, height);
        return low;
    }

    public void Clear()
    {
        foreach (var low in made.Values)
            low.Unload();
        made.Clear();
    }

    static Mesh SawOff(Mesh whole, float height)
    {
        var corners = whole.Vertices;
        var pieces = FindPieces(corners);
        var bounds = new Dictionary<int, Bounds>();
        for (var i = 0; i < corners.Length; i++)
        {
            var place = corners[i].Position;
            var known = bounds.GetValueOrDefault(pieces[i], new Bounds(place, default));
            bounds[pieces[i]] = Bounds.Between(Vector3.Min(known.Min, place), Vector3.Max(known.Max, place));
        }

        var low = new List<Vertex>();
        for (var i = 0; i < corners.Length; i++)
        {
            var piece = bounds[pieces[i]];
            var top = height + MathF.Min(piece.Size.X, piece.Size.Z) * Proud;
            if (piece.Min.Y < height)
                low.Add(corners[i] with { Position = corners[i].Position with { Y = MathF.Min(corners[i].Position.Y, top) } });
        }

        return new Mesh([.. low]) { Name = whole.Name };
    }

    /// <summary>Tells of each corner to which piece it belongs: a board, a post, a pane. Pieces share no corners.</summary>
    static int[] FindPieces(Vertex[] corners)
    {
        var firsts = new Dictionary<Vector3, int>();
        var links = new int[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            links[i] = i;
            if (!firsts.TryAdd(corners[i].Position, i))
                Link(i, firsts[corners[i].Position]);
            if (i % 3 > 0)
                Link(i, i - 1);
        }

        for (var i = 0; i < links.Length; i++)
            links[i] = Find(i);
        return links;

        void Link(int one, int other) => links[Find(one)] = Find(other);

        int Find(int corner)
        {
            while (links[corner] != corner)
                corner = links[corner] = links[links[corner]];
            return corner;
        }
    }
}
