using System.Numerics;

namespace Engine.Tests.Paths;

/// <summary>A grid drawn in letters, the far row first: '#' is blocked, digits are heights, other letters name open cells.</summary>
sealed class GridMap
{
    readonly string[] rows;

    public GridMap(string text, float cellSize = 1, Vector3 origin = default)
    {
        rows = [.. text.Split('\n').Select(row => row.Trim()).Where(row => row.Length > 0).Reverse()];
        var heights = rows.SelectMany(row => row).Select(letter => char.IsDigit(letter) ? letter - '0' : 0f).ToArray();
        var data = new GridData(rows[0].Length, rows.Length, cellSize, heights.Any(height => height > 0) ? heights : null);
        for (var i = 0; i < data.Blocked.Length; i++)
            data.Blocked[i] = rows[i / data.SizeX][i % data.SizeX] == '#';
        Grid = new PathGrid(data, origin);
        Grids.Current.Add(Grid);
    }

    public PathGrid Grid { get; }

    /// <summary>The middle of the cell with a letter.</summary>
    public Vector3 this[char letter]
    {
        get
        {
            var z = Array.FindIndex(rows, row => row.Contains(letter));
            return Grid.CellAt(rows[z].IndexOf(letter), z).Position;
        }
    }
}
