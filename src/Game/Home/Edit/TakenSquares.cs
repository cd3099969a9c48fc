using CSV;
using Engine;
using Rules;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Hatches the squares on which something stands, while the player has something in hand that can't stand there too.</summary>
sealed class TakenSquares(HomeGround ground, SceneObject root)
{
    const string MarkPath = "Coder/home_taken";

    readonly Dictionary<HomeCell, SceneObject> marks = [];
    (CSVHomeBuildModel? Held, int Buildings) shown;

    /// <param name="held">What the player has in hand; null for nothing.</param>
    public void Show(CSVHomeBuildModel? held)
    {
        var now = (held, HomeSceneContainer.NetBuildings.Count);
        if (now == shown)
            return;

        shown = now;
        foreach (var cell in ground.Cells)
        {
            if (IsTaken(cell, held))
                MarkOf(cell)?.SetActive(true);
            else if (marks.TryGetValue(cell, out var mark))
                mark.SetActive(false);
        }
    }

    static bool IsTaken(HomeCell cell, CSVHomeBuildModel? held) => held is not null && cell.UtilSrl != 0 && !HomeRules.IsWall(held)
        && !cell.Placable(held, NetHomeBuild.ori_fwd);

    SceneObject? MarkOf(HomeCell cell)
    {
        if (!marks.ContainsKey(cell) && HomeEditUtils.LayMarker(MarkPath, cell, root) is { } mark)
            marks[cell] = mark;
        return marks.GetValueOrDefault(cell);
    }
}
