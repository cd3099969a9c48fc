using System.Numerics;
using Rules;
using static Zell.Scene.HomeCell;

namespace Zell.Scene;

/// <summary>The grid on which a home is built.</summary>
public sealed partial class HomeGround
{
    const int Unset = int.MaxValue;

    /// <summary>Row by row.</summary>
    public HomeCell[] Cells { get; } =
        [.. Enumerable.Range(0, GroundMaxX * GroundMaxZ).Select(i => new HomeCell(i % GroundMaxX, i / GroundMaxX))];

    public static int GetCellX(int cellId) => cellId >> 16;

    public static int GetCellZ(int cellId) => cellId & 0xFFFF;

    public static int FormatIdx(int x, int z) => Math.Clamp(x, 0, GroundMaxX - 1) + Math.Clamp(z, 0, GroundMaxZ - 1) * GroundMaxX;

    /// <summary>In cells; 0 when one of them is not set.</summary>
    public static float CellDistance(int id1, int id2) =>
        id1 == Unset || id2 == Unset ? 0 : new Vector2(GetCellX(id1) - GetCellX(id2), GetCellZ(id1) - GetCellZ(id2)).Length();

    public HomeCell? GetCell(int x, int z) => ValidX(x) && ValidZ(z) ? Cells[FormatIdx(x, z)] : null;

    public HomeCell? GetCell(int cellId) => GetCell(GetCellX(cellId), GetCellZ(cellId));

    /// <summary>The cell under a position, or the nearest one for a position off the grid.</summary>
    public HomeCell GetCell(Vector3 position, out bool bClamped)
    {
        var x = HomeRules.IndexOf(position.X);
        var z = HomeRules.IndexOf(position.Z);
        bClamped = !HomeRules.IsOnGrid(x, z);
        return Cells[FormatIdx(x, z)];
    }

    public bool IsIndoors(Vector3 position) => GetCell(position, out var isOffGrid).HasRoof && !isOffGrid;

    public int GetCellID(Vector3 position) => GetCell(position, out _).CellID;

    public HomeCell? GetNeigbourCell(int cellId, int ori)
    {
        var (x, z) = HomeRules.Across(GetCellX(cellId), GetCellZ(cellId), ori);
        return GetCell(x, z);
    }

    /// <summary>The cell and the eight around it.</summary>
    public List<HomeCell> GetRoundCells(int cellId) => GetSquare(GetCellX(cellId) - 1, GetCellZ(cellId) - 1, 3);

    public List<string> GetRoundCells2String(int cellId) => GetRoundCells(cellId).ConvertAll(NameOf);

    /// <summary>The cells of a square from its lowest corner, column by column, as far as they lie on the grid.</summary>
    public List<HomeCell> GetSquare(int x, int z, int size)
    {
        var cells = new List<HomeCell>();
        for (var i = 0; i < size * size; i++)
        {
            if (GetCell(x + i / size, z + i % size) is { } cell)
                cells.Add(cell);
        }
        return cells;
    }

    /// <summary>What the cell's decoration is called in the scene.</summary>
    public static string NameOf(HomeCell cell) => $"{GetCellX(cell.CellID)},{GetCellZ(cell.CellID)}";
}
