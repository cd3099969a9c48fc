using System.Numerics;
using Game.ServerCore.pb;
using Rules;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>Where a wall stood: a side of a cell, seen from indoors.</summary>
public readonly record struct WallGap(int CellId, int Side, int Wall)
{
    public Vector3 Outward => HomeRules.Across(0, 0, Side) is var (x, z) ? new(x, 0, z) : default;
}

/// <summary>The walls of the player's home that the late have beaten down, until something stands there again.</summary>
public sealed class WallGaps(List<ProtoHomeBuilding> walls)
{
    readonly List<WallGap> gaps = walls.ConvertAll(static wall => new WallGap(wall.buildPos, wall.buildDir, wall.buildId));
    readonly List<WallGap> open = [];

    /// <summary>Those that still gape, while the player is at home. Where the floor has gone as well nobody misses a wall.</summary>
    public static IReadOnlyList<WallGap> FindOpen() => NetData.Instance is { HomeData.IsMyHome: true, WallGaps: { } gaps }
        && HomeSceneContainer.Ground is { } ground ? gaps.FindOpen(ground) : [];

    IReadOnlyList<WallGap> FindOpen(HomeGround ground)
    {
        open.Clear();
        for (var i = gaps.Count - 1; i >= 0; i--)
        {
            var cell = ground.GetCell(gaps[i].CellId);
            if (cell?.WallAt(gaps[i].Side) > 0)
                gaps.RemoveAt(i);
            else if (cell is { FloorSrl: > 0 })
                open.Add(gaps[i]);
        }

        return open;
    }
}
