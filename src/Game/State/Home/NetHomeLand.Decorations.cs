using CSV;
using Engine;
using Rules;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

partial class NetHomeLand
{
    const string Terrain = "Terrain_homelandAndNpc";

    /// <summary>The grass of each cell, by its name.</summary>
    readonly Dictionary<string, SceneObject> mCellDic = [];
    readonly Dictionary<string, SceneObject> mHiddenDic = [];

    /// <summary>What was left in the garden.</summary>
    readonly List<GardenThing> mThings = [];

    /// <summary>Where its owner has cleared the ground for good.</summary>
    private protected List<int> ClearedCells { get; set; } = [];

    SceneObject? garden;

    /// <summary>A building has left, and what stood there before could come back.</summary>
    bool isGardenWaiting;

    bool isGardenTold;

    /// <summary>What has made way on these cells stays away, whatever stands there now.</summary>
    public void NoteCleared(List<int> cells)
    {
        ClearedCells = cells;
        HideThingsUnderBuildings();
    }

    /// <summary>Clears the ground around all buildings.</summary>
    public void HideConflictObjWithFloorAndGrass()
    {
        foreach (var build in lBuilds)
            HideGrass(build.CellId, build.ModelData.iSize);
        HideThingsUnderBuildings();
    }

    /// <summary>Clears a cell and those around it of grass, and all that a larger building stands on.</summary>
    public void HideConflictObjWithFloorAndGrass(int cellId, int size = 1)
    {
        HideGrass(cellId, size);
        HideThingsUnderBuildings();
    }

    /// <summary>Lets one cell grow over again, unless something stands on it or beside it.</summary>
    public void ShowConflictObjWithFloorAndGrass(int cellId)
    {
        if (HomeSceneContainer.Ground is { } ground && ground.GetCell(cellId) is { } cell
            && !ground.GetRoundCells(cellId).Exists(near => near.FloorSrl >= 1 || near.UtilSrl >= 1)
            && mHiddenDic.Remove(HomeGround.NameOf(cell), out var decoration))
            decoration.OrNull()?.SetActive(true);
        HideThingsUnderBuildings();
    }

    /// <summary>The player has gone a few steps: what he no longer sees may come back.</summary>
    public void LetGardenReturn()
    {
        if (isGardenWaiting)
            HideThingsUnderBuildings();
    }

    /// <summary>What would go for the building in hand is out of sight already, so that the player knows before he clicks.</summary>
    public void MakeWay()
    {
        if (HomeSceneContainer.Ground is not { } ground)
            return;

        var wanted = HomeSceneContainer.EditUtils?.CurFocus is { ModelData: { } model, Misfit: Misfit.None } held
            ? CellsFor(ground, model, held.CurCellId, held.CurOri).ToHashSet()
            : [];
        foreach (var thing in mThings)
            thing.Holder.OrNull()?.SetActive(!thing.IsTakenAway && !thing.Cells.Any(wanted.Contains));
    }

    /// <summary>The names of the cells that a building needs for itself: nobody finds a flower bed before his door.</summary>
    static IEnumerable<string> CellsFor(HomeGround ground, CSVHomeBuildModel model, int cellId, int ori)
    {
        if (!NetHomeBuild.IsWall(model))
            return CellsUnder(ground, cellId, model.iSize);

        return HomeRules.IsDoor(model)
            ? new[] { ground.GetCell(cellId), ground.GetNeigbourCell(cellId, ori) }.OfType<HomeCell>().Select(HomeGround.NameOf)
            : [];
    }

    static IEnumerable<string> CellsUnder(HomeGround ground, int cellId, int size) =>
        ground.GetSquare(HomeGround.GetCellX(cellId), HomeGround.GetCellZ(cellId), size).Select(HomeGround.NameOf);

    void HideGrass(int cellId, int size)
    {
        if (HomeSceneContainer.Ground is not { } ground || !FindDecorations())
            return;

        foreach (var name in ground.GetRoundCells2String(cellId).Union(CellsUnder(ground, cellId, size)))
        {
            if (!mCellDic.TryGetValue(name, out var decoration))
                MyLog.LogError($"未找到 {name} 节点");
            else if (mHiddenDic.TryAdd(name, decoration))
                decoration.SetActive(false);
        }
    }

    /// <summary>
    /// A flower bed beside a building stays; one that would stick out of it makes way. Once a building is taken back it is there again, but before
    /// nobody's eyes, unless he is building.
    /// </summary>
    void HideThingsUnderBuildings()
    {
        if (HomeSceneContainer.Ground is not { } ground || !FindDecorations())
            return;

        var covered = lBuilds.SelectMany(build => CellsFor(ground, build.ModelData, build.CellId, build.Orientation))
            .Concat(ClearedCells.Select(cell => ground.GetCell(cell)).OfType<HomeCell>().Select(HomeGround.NameOf)).ToHashSet();
        mThings.RemoveAll(static thing => thing.Holder.Missing());
        foreach (var thing in mThings)
        {
            var isBuiltOver = thing.Cells.Any(covered.Contains);
            if (isBuiltOver && !thing.IsTakenAway && !isGardenTold && HomeSceneContainer.EditUtils is { IsActive: true })
            {
                isGardenTold = true;
                ShowTip("txt_home_garden_gives");
            }

            thing.IsAwaited = !isBuiltOver && thing.IsTakenAway && HomeSceneContainer.EditUtils is not { IsActive: true } && thing.IsSeen(ground);
            thing.IsTakenAway = isBuiltOver || thing.IsAwaited;
            thing.Stand();
        }

        isGardenWaiting = mThings.Exists(static thing => thing.IsAwaited);
        MakeWay();
    }

    /// <summary>News may come while the scene that the player leaves still stands.</summary>
    bool FindDecorations()
    {
        if (garden.Missing())
        {
            garden = World.Current.Scenes.Current.Find(Terrain);
            mCellDic.Clear();
            mHiddenDic.Clear();
            mThings.Clear();
            foreach (var decoration in garden?.Find("listPoint")?.Children ?? [])
                mCellDic.TryAdd(decoration.Name, decoration);
            foreach (var thing in garden?.Find("things")?.Children ?? [])
                mThings.Add(new GardenThing(thing));
        }

        return mCellDic.Count > 0;
    }
}
