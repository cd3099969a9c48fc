using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Gives the roof of one cell the form that it needs for a single ridge over the house. Wide houses have several side by side.</summary>
static class RoofShape
{
    const int MostCells = 4;

    /// <summary>Metres by which a roof rises over one cell.</summary>
    const float Rise = 1;

    public static void Give(SceneObject roof, HomeGround ground, HomeCell cell)
    {
        var before = Count(ground, cell, -1);
        var all = before + 1 + Count(ground, cell, 1);
        var ridges = (all + MostCells - 1) / MostCells;
        var ridge = before * ridges / all;
        var left = before - (ridge * all + ridges - 1) / ridges;
        var right = ((ridge + 1) * all + ridges - 1) / ridges - 1 - before;

        var steps = Math.Min(left, right);
        Show(roof, "Gable", left == right, steps);
        Show(roof, "Left", left < right, steps);
        Show(roof, "Right", left > right, steps);
        Show(roof, "Ridge", left + 1 == right, steps);
        Show(roof, "Attic", left == right && steps > 0, steps - 1);
        Show(roof, "Fill", steps > 0, 0);
        roof.Find("Fill")?.Transform.LocalScale = new Vector3(1, steps * Rise, 1);
    }

    /// <summary>How many cells in a row, beside one, have a roof.</summary>
    static int Count(HomeGround ground, HomeCell cell, int step)
    {
        var x = HomeGround.GetCellX(cell.CellID);
        var z = HomeGround.GetCellZ(cell.CellID);
        var count = 0;
        while (ground.GetCell(x + (count + 1) * step, z) is { HasRoof: true })
            count++;
        return count;
    }

    static void Show(SceneObject roof, string part, bool isShown, int steps)
    {
        if (roof.Find(part) is not { } found)
            return;

        found.SetActive(isShown);
        if (part != "Fill")
            found.Transform.LocalPosition = new Vector3(0, steps * Rise, 0);
    }
}
