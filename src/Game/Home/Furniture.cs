using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>What stands along the walls of a house, to be seen when it is cut open.</summary>
static class Furniture
{
    const string Path = "Coder/inside_";

    /// <summary>Metres: nobody lives in what is narrower, whether it is a lorry or a shed.</summary>
    public const float LeastHome = 2.2f;

    /// <summary>Metres: what is shorter in every way is a chimney, and holds nothing.</summary>
    const float LeastRoom = 2;

    /// <summary>Metres between two things, from a wall to them, and how wide the way between two rows is.</summary>
    const float Space = 0.25f, Gap = 0.05f, Aisle = 0.5f, Depth = 0.85f;

    /// <summary>Nothing that one would want to open: nobody gets in there.</summary>
    static readonly string[] home = ["bed", "dresser", "table", "armchair", "stove"];

    /// <summary>Beds are so long that there is one row of them.</summary>
    static readonly string[] ward = ["wardbed", "wardscreen", "wardbed", "wardtrolley", "wardbed", "wardscreen", "wardbed", "wardcabinet"];

    /// <summary>
    /// Where things stand in a room, and which way is right for each. Alike rooms are furnished alike, from wherever one looks into them.
    /// </summary>
    /// <param name="room">The edge of the floor.</param>
    /// <param name="isWard">Whether it belongs to a hospital.</param>
    public static IEnumerable<(Mesh Thing, Vector2 Place, Vector2 Right)> Arrange(Outline room, bool isWard)
    {
        var along = room.Along;
        var aside = AsideOf(along);
        var (near, far) = room.Span(aside);
        var (from, to) = room.Span(along);
        if (MathF.Max(far - near, to - from) < LeastRoom)
            yield break;

        var isHome = far - near > LeastHome;
        var middle = (along * (from + to) + aside * (near + far)) / 2;
        if (isHome && !isWard && Find("rug") is { } rug && Fits(rug.Bounds, room, middle, along))
            yield return (rug, middle, along);

        var number = isWard ? 0 : (int)((to - from) * 10);
        for (var row = 0; row < (!isWard && far - near > 2 * Depth + Aisle ? 2 : 1); row++)
        {
            var right = row == 0 ? along : -along;
            var (start, end) = room.Span(right);
            var wall = room.Span(AsideOf(right)).To - Gap;
            while (start < end)
            {
                // The next thing that fits here.
                var names = isWard ? ward : home;
                for (var tries = 0; tries < names.Length; tries++, number++)
                {
                    if (Find(names[number % names.Length]) is not { Bounds: var size } thing)
                        continue;

                    var place = right * (start + Gap - size.Min.X) + AsideOf(right) * (wall - size.Max.Z);
                    if (!Fits(size, room, place, right))
                        continue;

                    yield return (thing, place, right);
                    start += size.Size.X;
                    number++;
                    break;
                }

                start += Space;
            }
        }
    }

    public static Vector2 AsideOf(Vector2 right) => new(-right.Y, right.X);

    static Mesh? Find(string name) => BuiltIn.Load<Mesh>(Path + name);

    static bool Fits(Bounds size, Outline room, Vector2 place, Vector2 right)
    {
        for (var i = 0; i < 4; i++)
        {
            var corner = right * (i % 2 == 0 ? size.Min.X : size.Max.X) + AsideOf(right) * (i < 2 ? size.Min.Z : size.Max.Z);
            if (room.Inset(place + corner) < 0)
                return false;
        }

        return true;
    }
}
