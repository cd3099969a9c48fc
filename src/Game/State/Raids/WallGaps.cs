using System.Globalization;
using System.Numerics;
using Engine;
using Rules;
using Zell.Character;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>Where a wall stood: a side of a cell, seen from indoors.</summary>
public readonly record struct WallGap(int CellId, int Side, int Wall)
{
    public Vector3 Outward => HomeRules.Across(0, 0, Side) is var (x, z) ? new(x, 0, z) : default;
}

/// <summary>
/// The walls of the player's home that the late have beaten down, until something stands there again. The device remembers them.
/// </summary>
public sealed class WallGaps(long playerId)
{
    const char Space = ' ';

    readonly List<WallGap> gaps = Recall(playerId);
    readonly List<WallGap> open = [];

    public static WallGaps Current => NetData.Instance.WallGaps ??= new(NetData.Instance.MainPlayerData?.PlayerId ?? 0);

    /// <summary>Notes a wall that is about to go.</summary>
    public void Note(NetHomeBuild wall)
    {
        gaps.Add(SeenFromIndoors(new(wall.CellId, wall.Orientation, wall.BuildID)));
        Remember();
    }

    /// <summary>Those that still gape, while the player is at home. Where the floor has gone as well nobody misses a wall.</summary>
    public List<WallGap> FindOpen()
    {
        open.Clear();
        if (gaps.Count == 0 || NetData.Instance.HomeData is not MyNetHomeLand || HomeSceneContainer.Ground is not { } ground)
            return open;

        for (var i = gaps.Count - 1; i >= 0; i--)
        {
            var cell = ground.GetCell(gaps[i].CellId);
            if (cell?.WallAt(gaps[i].Side) > 0)
            {
                gaps.RemoveAt(i);
                Remember();
            }
            else if (cell is { FloorSrl: > 0 })
            {
                open.Add(gaps[i]);
            }
        }

        return open;
    }

    static WallGap SeenFromIndoors(WallGap gap) =>
        HomeSceneContainer.Ground is { } ground && ground.GetCell(gap.CellId) is not { HasRoof: true }
            && ground.GetNeigbourCell(gap.CellId, gap.Side) is { HasRoof: true } indoors
            ? new(indoors.CellID, HomeRules.Opposite(gap.Side), gap.Wall)
            : gap;

    void Remember()
    {
        Settings.Current.Set(KeyOf(playerId), string.Join(Space, gaps.Select(static gap => $"{gap.CellId}{Space}{gap.Side}{Space}{gap.Wall}")));
        Settings.Current.Save();
    }

    static List<WallGap> Recall(long playerId) =>
    [
        .. from parts in Settings.Current.GetText(KeyOf(playerId)).Split(Space).Chunk(3)
           where parts.Length == 3 && parts.All(static part => int.TryParse(part, CultureInfo.InvariantCulture, out _))
           select new WallGap(Numbers.ToInt(parts[0]), Numbers.ToInt(parts[1]), Numbers.ToInt(parts[2])),
    ];

    static string KeyOf(long playerId) => $"gaps.{playerId}";
}
