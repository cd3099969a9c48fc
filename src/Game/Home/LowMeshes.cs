using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;

namespace Zell.Scene;

/// <summary>
/// The lower parts of walls and houses. Whatever reaches over their height ends there in a face of its own, as if it had been sawn off; a thick one
/// shows the floor between its walls. They are made of few meshes, each of which is sawn once, in the frame in which it is first in the way: what
/// goes through all corners is compiled at its best from the start.
/// </summary>
sealed class LowMeshes
{
    /// <summary>How much higher a thick piece ends than a thin one, in metres a metre: two that lie in each other would flicker.</summary>
    const float Proud = 0.05f;

    /// <summary>Metres that a sign stays below the cut: between two corners a wall may end lower.</summary>
    const float Slack = 0.35f;

    /// <summary>Metres over the ground.</summary>
    const float FloorHeight = 0.16f;

    /// <summary>Metres: nobody could stand between the walls of what is narrower.</summary>
    const float LeastRoomWidth = 1.2f;

    /// <summary>The model of St Agnes.</summary>
    const string Hospital = "hospital";

    readonly Dictionary<(Mesh Whole, Cut Cut), Mesh> made = [];
    readonly Dictionary<Mesh, bool> walled = [];

    /// <summary>What is left of all that hangs over its cut, as a roof does.</summary>
    Mesh nothing = new([]);

    /// <summary>The pieces of the mesh that was looked at last: what has walls is mostly sawn off right afterwards.</summary>
    (Mesh? Whole, List<List<Vertex>> Pieces) last = (null, []);

    /// <summary>Whether enough of a mesh reaches through a height for what is left below to look like walls, and not like legs or a boat.</summary>
    public bool HasWalls(Mesh whole, float height)
    {
        const float LeastShare = 0.42f, LeastLength = 1;
        if (walled.TryGetValue(whole, out var isWalled))
            return isWalled;

        var isBuilt = LowFloor.IsBuilt(whole.Vertices, Vector3.UnitY);
        var length = PiecesOf(whole)
            .Where(piece => (StandsAt(piece, height) && !IsTub(piece, height)) || (isBuilt && IsShip(piece, height)))
            .Select(LengthOf).Where(static length => length > LeastLength).Sum();
        return walled[whole] = length > (whole.Bounds.Size.X + whole.Bounds.Size.Z) * LeastShare;
    }

    /// <summary>Whether a piece is broad and ends soon over a height, as a small boat or a well does. What hides somebody is on it.</summary>
    static bool IsTub(List<Vertex> piece, float height)
    {
        const float Board = 0.35f;
        return Span(piece, Vector3.UnitY).High < height + Board && WidthOf(piece) > LeastRoomWidth;
    }

    /// <summary>Whether a piece that reaches through a height is a hull as wide as a house, of which something handsome is left.</summary>
    static bool IsShip(List<Vertex> piece, float height)
    {
        const float LeastWidth = 4;
        var (low, high) = Span(piece, Vector3.UnitY);
        return low < height && high > height && WidthOf(piece) > LeastWidth;
    }

    /// <summary>Whether a piece reaches through a height with sides that don't lean, as those of a hull do.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static bool StandsAt(List<Vertex> piece, float height)
    {
        const float Lean = 0.2f;
        var corners = CollectionsMarshal.AsSpan(piece);
        var sides = 0;
        var upright = 0;
        for (var i = 0; i + 2 < corners.Length; i += 3)
        {
            var first = corners[i].Position.Y;
            var second = corners[i + 1].Position.Y;
            var third = corners[i + 2].Position.Y;
            if (MathF.Min(first, MathF.Min(second, third)) >= height || MathF.Max(first, MathF.Max(second, third)) <= height)
                continue;

            sides++;
            if (MathF.Abs(corners[i].Normal.Y) < Lean)
                upright++;
        }

        return upright * 2 > sides;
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
        nothing = new Mesh([]);
        walled.Clear();
        last = (null, []);
    }

    Mesh SawOff(Mesh whole, Cut cut)
    {
        var rise = cut.Rise;
        var height = cut.Height;
        var low = new List<Vertex>();
        var isWard = whole.Name == Hospital;
        var pieces = PiecesOf(whole);
        var blocks = pieces.FindAll(piece => IsBlock(piece, rise, height));
        var areStones = blocks.Count > 1;
        var isBuilt = !areStones && LowFloor.IsBuilt(whole.Vertices, rise.Normalized());
        var rooms = pieces.FindAll(piece => Span(piece, rise) is var (from, to) && from < height && to > height && WidthOf(piece) > LeastRoomWidth);
        foreach (var piece in pieces)
        {
            // Of what stands on the walls only the signs of a front stay, and such things. Tiles over a room that is open would hang in the air.
            if (Span(piece, rise).Low >= height)
            {
                if (piece.TrueForAll(corner => Vector3.Dot(corner.Position, rise) < cut.HeightAt(corner.Position) - Slack)
                    && !rooms.Exists(room => IsOver(piece, room)))
                    low.AddRange(piece);
                continue;
            }

            if (isBuilt && Span(piece, rise).High < height && WidthOf(piece) > LeastRoomWidth && rooms.Find(room => IsOver(piece, room)) is { } above)
            {
                new LowFloor(low, cut, 0).AddPlinth(piece, above);
                continue;
            }

            var top = height + WidthOf(piece) * Proud;
            if (!isBuilt || !new LowFloor(low, cut with { Height = top }, top - height + Sinking.LowHeight - FloorHeight, isWard).TryAdd(piece))
                AddSawn(low, piece, cut with { Height = top }, areStones && blocks.Contains(piece) ? null : LowFloor.EndColor);
        }

        return low is [] ? nothing : new Mesh([.. low]) { Name = whole.Name };
    }

    /// <summary>Whether the middle of a piece lies over a room.</summary>
    static bool IsOver(List<Vertex> piece, List<Vertex> room) => IsWithin(piece, room, Vector3.UnitX) && IsWithin(piece, room, Vector3.UnitZ);

    static bool IsWithin(List<Vertex> piece, List<Vertex> room, Vector3 axis)
    {
        var (low, high) = Span(piece, axis);
        var (from, to) = Span(room, axis);
        return (low + high) / 2 > from && (low + high) / 2 < to;
    }

    /// <summary>Whether a piece that is sawn off is as wide as a room, but lower than any. Several side by side are stones, and solid.</summary>
    static bool IsBlock(List<Vertex> piece, Vector3 rise, float height)
    {
        const float LeastRoom = 1.7f;
        var (low, high) = Span(piece, rise);
        return low < height && high > height && high - low < LeastRoom && WidthOf(piece) > LeastRoomWidth;
    }

    static float LengthOf(List<Vertex> piece) => MathF.Max(Extent(piece, Vector3.UnitX), Extent(piece, Vector3.UnitZ));

    static float WidthOf(List<Vertex> piece) => MathF.Min(Extent(piece, Vector3.UnitX), Extent(piece, Vector3.UnitZ));

    static float Extent(List<Vertex> piece, Vector3 axis)
    {
        var (low, high) = Span(piece, axis);
        return high - low;
    }

    /// <summary>How far a piece reaches along a direction.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static (float Low, float High) Span(List<Vertex> piece, Vector3 direction)
    {
        var low = float.MaxValue;
        var high = float.MinValue;
        foreach (ref var corner in CollectionsMarshal.AsSpan(piece))
        {
            var place = Vector3.Dot(corner.Position, direction);
            low = MathF.Min(low, place);
            high = MathF.Max(high, place);
        }

        return (low, high);
    }

    /// <param name="endColor">What shows where it is sawn off; null for what is the same inside.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void AddSawn(List<Vertex> low, List<Vertex> piece, Cut cut, uint? endColor)
    {
        var up = cut.Rise.Normalized();
        foreach (ref var corner in CollectionsMarshal.AsSpan(piece))
        {
            var place = cut.Lower(corner.Position);
            var isEnd = place != corner.Position && Vector3.Dot(corner.Normal, up) > 0.9f;
            low.Add(corner with { Position = place, Color = isEnd && endColor is { } color ? color : corner.Color });
        }
    }

    List<List<Vertex>> PiecesOf(Mesh whole)
    {
        if (last.Whole != whole)
            last = (whole, FindPieces(whole.Vertices));
        return last.Pieces;
    }

    /// <summary>The faces of each board, post or pane. Two that share no corner are two pieces.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static List<List<Vertex>> FindPieces(Vertex[] corners)
    {
        var links = FindFirsts(corners);
        for (var i = 0; i < corners.Length; i++)
        {
            if (i % 3 > 0)
                links[Find(links, i)] = Find(links, i - 1);
        }

        var pieces = new List<List<Vertex>>();
        var numbers = new int[corners.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            ref var number = ref numbers[Find(links, i)];
            if (number == 0)
            {
                pieces.Add([]);
                number = pieces.Count;
            }

            pieces[number - 1].Add(corners[i]);
        }

        return pieces;
    }

    /// <summary>The first corner at the place of each. A dictionary takes several times as long for the first houses.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static int[] FindFirsts(Vertex[] corners)
    {
        var firsts = new int[corners.Length];
        var known = new int[BitOperations.RoundUpToPowerOf2((uint)corners.Length * 2 + 1)];
        for (var i = 0; i < corners.Length; i++)
        {
            var place = corners[i].Position;
            var slot = place.GetHashCode() & (known.Length - 1);
            while (known[slot] > 0 && corners[known[slot] - 1].Position != place)
                slot = (slot + 1) & (known.Length - 1);
            if (known[slot] == 0)
                known[slot] = i + 1;
            firsts[i] = known[slot] - 1;
        }

        return firsts;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static int Find(int[] links, int corner)
    {
        while (links[corner] != corner)
            corner = links[corner] = links[links[corner]];
        return corner;
    }
}
