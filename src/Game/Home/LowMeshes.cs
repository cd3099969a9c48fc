using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>
/// The lower parts of walls and houses. Whatever reaches over their height ends there in a face of its own, as if it had been sawn off; a thick one
/// shows the floor between its walls. They are made of few meshes, each of which is sawn once.
/// </summary>
sealed class LowMeshes
{
    /// <summary>How much higher a thick piece ends than a thin one, in metres a metre: two that lie in each other would flicker.</summary>
    const float Proud = 0.05f;

    /// <summary>Metres over the ground.</summary>
    const float FloorHeight = 0.1f;

    readonly Dictionary<(Mesh Whole, Cut Cut), Mesh> made = [];
    readonly Dictionary<Mesh, bool> walled = [];

    /// <summary>The pieces of the mesh that was looked at last: what has walls is mostly sawn off right afterwards.</summary>
    (Mesh? Whole, List<List<Vertex>> Pieces) last = (null, []);

    /// <summary>Whether enough of a mesh reaches through a height for what is left below to look like walls, and not like legs or a hull.</summary>
    public bool HasWalls(Mesh whole, float height)
    {
        const float LeastShare = 0.42f, LeastLength = 1;
        if (walled.TryGetValue(whole, out var isWalled))
            return isWalled;

        var length = PiecesOf(whole)
            .Where(piece => StandsAt(piece, height))
            .Select(static piece => MathF.Max(Extent(piece, 0), Extent(piece, 2))).Where(static length => length > LeastLength).Sum();
        return walled[whole] = length > (whole.Bounds.Size.X + whole.Bounds.Size.Z) * LeastShare;
    }

    /// <summary>Whether a piece reaches through a height with sides that don't lean, as those of a hull do.</summary>
    static bool StandsAt(List<Vertex> piece, float height)
    {
        const float Lean = 0.2f;
        var sides = piece.Chunk(3).Where(face => face.Any(corner => corner.Position.Y < height) && face.Any(corner => corner.Position.Y > height))
            .ToArray();
        return sides.Count(static face => MathF.Abs(face[0].Normal.Y) < Lean) * 2 > sides.Length;
    }

    public Mesh Of(Mesh whole, float height) => Of(whole, new Cut(Vector3.UnitY, height));

    public Mesh Of(Mesh whole, Cut cut)
    {
        cut = cut.Rounded();
        if (!made.TryGetValue((whole, cut), out var low))
            made[(whole, cut)] = low = SawOff(whole, cut);
        return low;
    }

    public void Clear()
    {
        foreach (var low in made.Values)
            low.Unload();
        made.Clear();
        walled.Clear();
        last = (null, []);
    }

    Mesh SawOff(Mesh whole, Cut cut)
    {
        var rise = cut.Rise;
        var height = cut.Height;
        var low = new List<Vertex>();
        var pieces = PiecesOf(whole);
        var isBuilt = LowFloor.IsBuilt(whole.Vertices, rise.Normalized()) && pieces.Count(piece => IsBlock(piece, rise, height)) < 2;
        foreach (var piece in pieces)
        {
            // Of what stands on the walls only the signs of a front stay, and such things.
            if (piece.TrueForAll(corner => Vector3.Dot(corner.Position, rise) >= height))
            {
                if (piece.TrueForAll(corner => Vector3.Dot(corner.Position, rise) < cut.HeightAt(corner.Position)))
                    low.AddRange(piece);
                continue;
            }

            var top = height + MathF.Min(Extent(piece, 0), Extent(piece, 2)) * Proud;
            if (!isBuilt || !new LowFloor(low, cut with { Height = top }, top - height + Sinking.LowHeight - FloorHeight).TryAdd(piece))
                AddSawn(low, piece, cut with { Height = top });
        }

        return new Mesh([.. low]) { Name = whole.Name };
    }

    /// <summary>Whether a piece that is sawn off is as wide as a room, but lower than any. Several side by side are stones, and solid.</summary>
    static bool IsBlock(List<Vertex> piece, Vector3 rise, float height)
    {
        const float LeastWidth = 1.2f, LeastRoom = 1.7f;
        var low = piece.Min(corner => Vector3.Dot(corner.Position, rise));
        var high = piece.Max(corner => Vector3.Dot(corner.Position, rise));
        return low < height && high > height && high - low < LeastRoom && MathF.Min(Extent(piece, 0), Extent(piece, 2)) > LeastWidth;
    }

    static float Extent(List<Vertex> piece, int axis) =>
        piece.Max(corner => corner.Position[axis]) - piece.Min(corner => corner.Position[axis]);

    static void AddSawn(List<Vertex> low, List<Vertex> piece, Cut cut)
    {
        foreach (var corner in piece)
            low.Add(corner with { Position = cut.Lower(corner.Position) });
    }

    List<List<Vertex>> PiecesOf(Mesh whole)
    {
        if (last.Whole != whole)
            last = (whole, [.. FindPieces(whole.Vertices).Values]);
        return last.Pieces;
    }

    /// <summary>The faces of each board, post or pane. Two that share no corner are two pieces.</summary>
    static Dictionary<int, List<Vertex>> FindPieces(Vertex[] corners)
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

        var pieces = new Dictionary<int, List<Vertex>>();
        for (var i = 0; i < links.Length; i++)
        {
            var piece = Find(i);
            if (!pieces.TryGetValue(piece, out var found))
                pieces[piece] = found = [];
            found.Add(corners[i]);
        }

        return pieces;

        void Link(int one, int other) => links[Find(one)] = Find(other);

        int Find(int corner)
        {
            while (links[corner] != corner)
                corner = links[corner] = links[links[corner]];
            return corner;
        }
    }
}
