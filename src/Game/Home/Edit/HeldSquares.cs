using CSV;
using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Frames the squares that the building in hand would take, and crosses those that keep it from standing there.</summary>
sealed class HeldSquares(HomeGround ground, SceneObject root)
{
    const string FitPath = "Coder/home_fit", MisfitPath = "Coder/home_misfit";

    readonly List<SceneObject> marks = [];
    (CSVHomeBuildModel? Held, int Cell, Misfit Misfit, int Buildings) shown;

    /// <param name="held">What is being put somewhere; null for nothing.</param>
    public void Show(HomeEditUtil? held)
    {
        var now = (held?.ModelData, held?.CurCellId ?? 0, held?.Misfit ?? Misfit.None, HomeSceneContainer.NetBuildings.Count);
        if (now == shown)
            return;

        shown = now;
        marks.ForEach(static mark => mark.Destroy());
        marks.Clear();
        if (held?.ModelData is not { iType: not NetHomeBuild.type_base } model)
            return;

        var cells = ground.GetSquare(HomeGround.GetCellX(held.CurCellId), HomeGround.GetCellZ(held.CurCellId), model.iSize);
        var refusing = cells.FindAll(cell => !cell.Placable(model, held.CurOri));

        // A wall or a doorway is in the way of them all.
        if (refusing.Count == 0 && held.Misfit != Misfit.None)
            refusing = cells;
        foreach (var cell in cells)
        {
            if (HomeEditUtils.LayMarker(refusing.Contains(cell) ? MisfitPath : FitPath, cell, root) is { } mark)
                marks.Add(mark);
        }
    }
}
