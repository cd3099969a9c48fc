using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

namespace Zell.Scene;

/// <summary>What shows when a house is sawn off: the ends of its walls, and the floor of the room between them.</summary>
/// <param name="low">Gets the faces.</param>
/// <param name="cut">Where the house is sawn off.</param>
/// <param name="depth">How far below the lowest wall the floor lies.</param>
/// <param name="isWard">Whether beds stand in rows on it.</param>
sealed class LowFloor(List<Vertex> low, Cut cut, float depth, bool isWard = false)
{
    /// <summary>
    /// Metres: what is narrower is solid or, as a chimney, has no floor inside, how thick walls are, how wide a board is.
    /// </summary>
    const float LeastWidth = 1.2f, LeastRoom = 1.3f, Thickness = 0.26f, BoardWidth = 0.55f;

    /// <summary>A piece that is neither as wide nor as high as this is a block of stone, and solid.</summary>
    const float BlockWidth = 1.7f, BlockHeight = 2;

    /// <summary>Metres between two boards, and up to which a side is only a corner that was planed off.</summary>
    const float Gap = 0.05f, Bevel = 0.25f;

    /// <summary>Metres: a longer house has two rooms, with a door between them.</summary>
    const float LeastHouse = 3.4f, FirstRoom = 0.38f, Partition = 0.14f, Door = 0.9f;

    /// <summary>Metres from the walls and over the floor within which corners are dark, and how much light is left in them.</summary>
    const float Shade = 0.7f, Dimmest = 0.4f;

    /// <summary>Where something was sawn through.</summary>
    public const uint EndColor = 0xd02c3036;

    const uint GapColor = 0xff1c2329, WaterColor = 0xffa08a58;

    static readonly uint[] boards = [0xff40566c, 0xff455c73, 0xff3b5065, 0xff425970];

    /// <summary>Plaster, and paper of three colours.</summary>
    static readonly uint[] papers = [0xff849aa8, 0xff7d938a, 0xff988d7e, 0xff7c86a0];

    /// <summary>The direction in which the house stands.</summary>
    readonly Vector3 up = cut.Rise.Normalized();

    /// <summary>How far in this direction the lowest walls reach.</summary>
    readonly float height = cut.Height / cut.Rise.Length();

    readonly Vector3 across = AcrossOf(cut.Rise.Normalized());

    /// <summary>How high the upright walls are where they are lowest.</summary>
    float eaves;

    Outline room;
    uint paper;

    Vector3 Ahead => Vector3.Cross(across, up);

    /// <summary>Whether many faces stand upright or lie flat, as nature makes few.</summary>
    public static bool IsBuilt(Vertex[] corners, Vector3 up) =>
        corners.Count(corner => MathF.Abs(Vector3.Dot(corner.Normal, up)) is < 0.1f or > 0.9f) * 3 > corners.Length;

    /// <summary>Adds the lower part of a piece if it is as wide as a room and reaches higher than the floor.</summary>
    public bool TryAdd(List<Vertex> piece)
    {
        if (!piece.Exists(corner => Vector3.Dot(corner.Position, up) > height))
            return false;

        var outline = OutlineOf(piece);
        if (outline.Corners.Count < 3 || Width(outline) < LeastWidth || (Width(outline) < BlockWidth && HeightOf(piece) < BlockHeight))
            return false;

        outline = outline.Sharpened(Bevel);
        eaves = FindEaves(piece);
        room = outline.Shrink(Thickness);
        paper = papers[(int)(HeightOf(piece) * 10) % papers.Length];
        AddWalls(piece);
        AddEnds(outline.Corners, room.Corners);
        if (IsTank())
        {
            AddFace(up, WaterColor, [.. room.Corners.Select(corner => At(corner, -Thickness))]);
            return true;
        }

        AddBoards();
        foreach (var part in AddPartition())
        {
            foreach (var (thing, place, right) in Furniture.Arrange(part, isWard))
                AddThing(thing, place, right);
        }

        return true;
    }

    /// <summary>Adds what a house stands on, without the part of its top that would cover the floor.</summary>
    public void AddPlinth(List<Vertex> piece, List<Vertex> house)
    {
        room = OutlineOf(house);
        for (var i = 0; i + 2 < piece.Count; i += 3)
        {
            var face = piece.GetRange(i, 3);
            if (Vector3.Dot(face[0].Normal, up) < 0.9f)
            {
                low.AddRange(face);
                continue;
            }

            var above = Vector3.Dot(face[0].Position, up) - height;
            var rest = OutlineOf(face);
            for (var side = 0; side < room.Corners.Count; side++)
            {
                var corner = room.Corners[side];
                var way = (room.Corners[(side + 1) % room.Corners.Count] - corner).Normalized();
                var outwards = new Vector2(way.Y, -way.X);
                var distance = Vector2.Dot(corner, outwards);
                AddFace(up, face[0].Color, [.. rest.Beyond(outwards, distance).Corners.Select(place => At(place, above))]);
                rest = rest.Beyond(-outwards, -distance);
            }
        }
    }

    static Vector3 AcrossOf(Vector3 up) => Vector3.Cross(up, MathF.Abs(up.Z) < 0.9f ? Vector3.UnitZ : Vector3.UnitX).Normalized();

    bool IsTank()
    {
        var (from, to) = room.Span(room.Along);
        return room.Corners.Count > 4 && to - from < Width(room) * 1.2f;
    }

    Outline OutlineOf(List<Vertex> piece) =>
        Outline.Around(piece.Select(corner => new Vector2(Vector3.Dot(corner.Position, across), Vector3.Dot(corner.Position, Ahead))));

    float HeightOf(List<Vertex> piece) =>
        piece.Max(corner => Vector3.Dot(corner.Position, up)) - piece.Min(corner => Vector3.Dot(corner.Position, up));

    float FindEaves(List<Vertex> piece)
    {
        var tops = piece.Where(corner => MathF.Abs(Vector3.Dot(corner.Normal, up)) < 0.1f && Vector3.Dot(corner.Position, up) > height);
        return tops.Select(corner => Vector3.Dot(corner.Position, up)).DefaultIfEmpty(height).Min();
    }

    static float Width(Outline outline)
    {
        var along = outline.Along;
        var (from, to) = outline.Span(new Vector2(-along.Y, along.X));
        return to - from;
    }

    /// <summary>Adds all but the roof.</summary>
    void AddWalls(List<Vertex> piece)
    {
        for (var i = 0; i + 2 < piece.Count; i += 3)
        {
            var face = piece.GetRange(i, 3);
            if (MathF.Abs(Vector3.Dot(face[0].Normal, up)) > 0.1f && face.TrueForAll(corner => Vector3.Dot(corner.Position, up) > height))
                continue;

            foreach (var corner in face)
                low.Add(corner with { Position = cut.Lower(corner.Position) });
        }
    }

    void AddEnds(IReadOnlyList<Vector2> outline, IReadOnlyList<Vector2> room)
    {
        for (var i = 0; i < outline.Count; i++)
        {
            var next = (i + 1) % outline.Count;
            var outer = EndAt(outline[i], outline[i]);
            var outerNext = EndAt(outline[next], outline[next]);
            var inner = EndAt(room[i], outline[i]);
            var innerNext = EndAt(room[next], outline[next]);
            AddFace(up, EndColor, outer, outerNext, innerNext, inner);
            AddFace(inner - outer + innerNext - outerNext, paper, inner, innerNext, At(room[next], -depth), At(room[i], -depth));
        }
    }

    /// <summary>Boards lie along the longer side.</summary>
    void AddBoards()
    {
        var along = room.Along;
        var aside = new Vector2(-along.Y, along.X);
        var (from, to) = room.Span(aside);
        var (start, end) = room.Span(along);
        var shade = MathF.Min(Shade, (end - start) / 2);
        AddFace(up, GapColor, [.. room.Corners.Select(corner => At(corner, -depth - Gap / 2))]);
        for (var number = 0; to - from > LeastRoom && from + number * BoardWidth < to; number++)
        {
            var edge = from + number * BoardWidth;
            var board = room.Beyond(aside, edge).Beyond(-aside, Gap - edge - BoardWidth);

            // Its ends are darker than its middle.
            foreach (var part in (ReadOnlySpan<Outline>)
                [
                    board.Beyond(-along, -start - shade), board.Beyond(along, start + shade).Beyond(-along, shade - end), board.Beyond(along, end - shade),
                ])
                AddFace(up, boards[number * 7 % boards.Length], [.. part.Corners.Select(corner => At(corner, -depth))]);
        }
    }

    /// <summary>Gives the rooms on its two sides. A hull or a tank, which isn't square, has none.</summary>
    Outline[] AddPartition()
    {
        var along = room.Along;
        var aside = new Vector2(-along.Y, along.X);
        var (from, to) = room.Span(along);
        if (room.Corners.Count > 4 || to - from < LeastHouse || Width(room) < Furniture.LeastHome)
            return [room];

        var start = from + (to - from) * FirstRoom;
        var wall = room.Beyond(along, start).Beyond(-along, -start - Partition);
        var (near, far) = wall.Span(aside);
        var door = (near + far - Door) / 2;
        AddBlock(wall.Beyond(-aside, -door).Corners);
        AddBlock(wall.Beyond(aside, door + Door).Corners);
        return [room.Beyond(-along, -start), room.Beyond(along, start + Partition)];
    }

    void AddBlock(IReadOnlyList<Vector2> outline)
    {
        if (outline.Count < 3)
            return;

        AddFace(up, EndColor, [.. outline.Select(corner => At(corner, 0))]);
        var middle = At(outline.Aggregate(static (sum, corner) => sum + corner) / outline.Count, 0);
        for (var i = 0; i < outline.Count; i++)
        {
            var next = outline[(i + 1) % outline.Count];
            var edge = At(outline[i], 0) + At(next, 0);
            AddFace(edge - 2 * middle, paper, At(outline[i], 0), At(next, 0), At(next, -depth), At(outline[i], -depth));
        }
    }

    /// <summary>The end of the wall at a corner: where the cut is, but no higher than the wall was.</summary>
    Vector3 EndAt(Vector2 place, Vector2 corner)
    {
        var above = (cut.HeightAt(At(corner, 0)) - cut.Height) / cut.Rise.Length();
        return At(place, MathF.Min(above, eaves - height));
    }

    Vector3 At(Vector2 place, float above) => across * place.X + Ahead * place.Y + up * (height + above);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void AddThing(Mesh thing, Vector2 place, Vector2 right)
    {
        var x = across * right.X + Ahead * right.Y;
        var z = Vector3.Cross(x, up);
        var start = At(place, -depth);
        low.EnsureCapacity(low.Count + thing.Vertices.Length);
        foreach (var corner in thing.Vertices)
        {
            var way = corner.Position;
            var normal = corner.Normal;
            low.Add(corner with { Position = start + x * way.X + up * way.Y + z * way.Z, Normal = x * normal.X + up * normal.Y + z * normal.Z });
        }
    }

    /// <summary>The colour in the light that a corner gets: it is dark where floor and walls meet.</summary>
    uint Lit(uint color, Vector3 corner)
    {
        var inset = room.Inset(new Vector2(Vector3.Dot(corner, across), Vector3.Dot(corner, Ahead)));
        if (inset < -0.01f)
            return color;

        var above = Vector3.Dot(corner, up) - height + depth;
        var light = Dimmest + (1 - Dimmest) * Math.Clamp((MathF.Max(inset, 0) + MathF.Max(above, 0)) / Shade, 0, 1);
        var lit = 0u;
        for (var part = 0; part < 32; part += 8)
            lit |= (uint)((color >> part & 255) * light) << part;
        return lit;
    }

    /// <summary>Adds a flat face that looks in about this direction.</summary>
    void AddFace(Vector3 direction, uint color, params ReadOnlySpan<Vector3> corners)
    {
        for (var i = 2; i < corners.Length; i++)
        {
            var second = corners[i - 1];
            var third = corners[i];
            if (Vector3.Dot(Vector3.Cross(second - corners[0], third - corners[0]), direction) < 0)
                (second, third) = (third, second);
            var normal = Vector3.Cross(second - corners[0], third - corners[0]).Normalized();
            foreach (var corner in (ReadOnlySpan<Vector3>)[corners[0], second, third])
                low.Add(new Vertex(corner, normal, Lit(color, corner), 0));
        }
    }
}
