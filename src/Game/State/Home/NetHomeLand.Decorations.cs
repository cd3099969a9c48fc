using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

partial class NetHomeLand
{
    const string Terrain = "Terrain_homelandAndNpc";

    /// <summary>What grows and lies on each cell, by its name.</summary>
    readonly Dictionary<string, SceneObject> mCellDic = [];
    readonly Dictionary<string, SceneObject> mHiddenDic = [];

    /// <summary>Clears the ground around all buildings.</summary>
    public void HideConflictObjWithFloorAndGrass()
    {
        foreach (var build in lBuilds)
            HideConflictObjWithFloorAndGrass(build.CellId, build.ModelData.iSize);
    }

    /// <summary>Clears a cell and those around it, and all that a larger building stands on.</summary>
    public void HideConflictObjWithFloorAndGrass(int cellId, int size = 1)
    {
        if (HomeSceneContainer.Ground is not { } ground || !FindDecorations())
            return;

        var covered = ground.GetSquare(HomeGround.GetCellX(cellId), HomeGround.GetCellZ(cellId), size).Select(HomeGround.NameOf);
        foreach (var name in ground.GetRoundCells2String(cellId).Union(covered))
        {
            if (!mCellDic.TryGetValue(name, out var decoration))
                MyLog.LogError($"未找到 {name} 节点");
            else if (mHiddenDic.TryAdd(name, decoration))
                decoration.SetActive(false);
        }
    }

    /// <summary>Lets one cell grow over again, unless something stands on it or beside it.</summary>
    public void ShowConflictObjWithFloorAndGrass(int cellId)
    {
        if (HomeSceneContainer.Ground is { } ground && ground.GetCell(cellId) is { } cell
            && !ground.GetRoundCells(cellId).Exists(near => near.FloorSrl >= 1 || near.UtilSrl >= 1)
            && mHiddenDic.Remove(HomeGround.NameOf(cell), out var decoration))
            decoration.OrNull()?.SetActive(true);
    }

    bool FindDecorations()
    {
        if (mCellDic.Count == 0)
        {
            foreach (var decoration in World.Current.Scenes.Current.Find(Terrain)?.Find("listPoint")?.Children ?? [])
                mCellDic.TryAdd(decoration.Name, decoration);
        }
        return mCellDic.Count > 0;
    }
}
