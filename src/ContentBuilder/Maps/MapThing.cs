using System.Numerics;
using Engine;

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
sealed record MapThing(MapThingKind Kind, string Name, Vector2 Place, float Turn, float Size, Place Source)
{
    /// <summary>It is gathered or opened.</summary>
    public bool IsFound => Kind is MapThingKind.Point or MapThingKind.Chest;

    /// <summary>The height of its foot; null when it stands on the ground.</summary>
    public float? Height { get; init; }

    /// <summary>When it is there, if not on every visit.</summary>
    public MapTurn? Turns { get; init; }

    public static Vector2 Turned(Vector2 way, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Rotation.ToRadians);
        return new Vector2(way.X * cos + way.Y * sin, way.Y * cos - way.X * sin);
    }

    /// <summary>The member of a group, when the group is put somewhere.</summary>
    public MapThing Moved(Vector2 to, float turn, float size) =>
        this with { Place = to + Turned(Place * size, turn), Turn = Turn + turn, Size = Size * size };
}

/// <summary>Things of one list are there by turns: one set of them on each visit.</summary>
/// <param name="List">Its number among the map's lists.</param>
/// <param name="Set">The number of the set in it.</param>
sealed record MapTurn(int List, int Set);

/// <summary>A named place of a map.</summary>
/// <param name="Place">x and z; null for what has no place of its own.</param>
/// <param name="Up">How far above the ground it lies.</param>
sealed record MapMark(string Name, Vector2? Place, float Turn, float Up, Place Source)
{
    /// <summary>The parameters of a template.</summary>
    public KeyValuePair<string, string>[] Values { get; init; } = [];

    /// <summary>The model that hangs in a door.</summary>
    public string Leaf { get; init; } = "";
}

/// <summary>A part of a map that stays dark, and keeps its monsters, until its door is opened.</summary>
/// <param name="Lid">The model that lies over it until then, a metre square; null where one sees into it.</param>
sealed record MapRoom(string Name, Vector2 Place, Vector2 Size, string? Lid);

/// <summary>Water that stands at a height of its own.</summary>
/// <param name="Room">It runs off when this room is opened; null for water that stays.</param>
sealed record Pond(Vector2 Place, Vector2 Size, float Level, string? Room)
{
    public bool Covers(Vector2 place) => Vector2.Abs(place - Place) is var way && way.X < Size.X / 2 && way.Y < Size.Y / 2;
}

/// <summary>Ground on which nobody fights, parallel to the axes.</summary>
sealed record SafeGround(Vector2 Place, Vector2 Size)
{
    /// <summary>Whether it reaches into a cell. One that it only touches is left out.</summary>
    public bool Covers(Vector2 middle, float cellSize)
    {
        const float Touch = 1e-3f;
        var reach = (Size + new Vector2(cellSize)) / 2 - new Vector2(Touch);
        return MathF.Abs(middle.X - Place.X) < reach.X && MathF.Abs(middle.Y - Place.Y) < reach.Y;
    }
}

/// <summary>Something small that grows or lies all over some grounds, so many to a square metre.</summary>
sealed record MapDetail(string Model, string Grounds, float Many, Vector2 Sizes, Place Source);
