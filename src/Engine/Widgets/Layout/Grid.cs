using System.Numerics;

namespace Engine;

/// <summary>Puts its children into cells of one size, each in the middle of its cell.</summary>
[Element("Grid")]
public class Grid : Layout
{
    /// <summary>The size of a cell with the room around it.</summary>
    public Vector2 Cell { get; set; } = new(100);

    /// <summary>Fills column by column instead of row by row; the number of columns then counts rows.</summary>
    public bool IsUpright { get; set; }

    protected override Vector2 Arrange(IReadOnlyList<SceneObject> children)
    {
        var most = Columns > 0 ? Math.Min(Columns, children.Count) : children.Count;
        for (var i = 0; i < children.Count; i++)
        {
            var (row, column) = IsUpright ? (i % most, i / most) : (i / most, i % most);
            var area = children[i].Get<Widget>();
            var middle = area is null ? Vector2.Zero : (area.Low + area.High) / 2;
            Put(children[i], new Vector2(column + 0.5f, -row - 0.5f) * Cell - middle);
        }

        var rows = (children.Count + most - 1) / most;
        return (IsUpright ? new Vector2(rows, most) : new Vector2(most, rows)) * Cell;
    }
}
