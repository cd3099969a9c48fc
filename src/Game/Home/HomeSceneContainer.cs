using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>The way to the buildings of the home that is shown. Outside a home nothing happens.</summary>
public static class HomeSceneContainer
{
    [ThreadStatic] static HomeContainer? _Container;

    /// <summary>What stands where there is no home. Some ask in every frame.</summary>
    [ThreadStatic] static Dictionary<long, HomeNetBuildProp>? none;
    [ThreadStatic] static int floorsOffered;

    [field: ThreadStatic] public static HomeGround? Ground { get; private set; }

    [field: ThreadStatic] public static Template? RoofTemplate { get; set; }

    /// <summary>The type of buildings with which building begins; 0 for floors and walls.</summary>
    [field: ThreadStatic] public static int CustomActiveEditType { get; set; }

    public static IGroundFocusProvider? FocusProvider => _Container;

    public static Dictionary<long, HomeNetBuildProp> NetBuildings => _Container?.NetBuildings ?? (none ??= []);

    /// <summary>Null until the player has begun to build in his own home.</summary>
    public static HomeEditUtils? EditUtils => (_Container as MyHomeContainer)?.EditUtils;

    /// <summary>Whether the roofs of closed rooms hide what is in them.</summary>
    public static bool ShowsRoofs => _Container is { ShowsRoofs: true };

    /// <summary>The side of a new floor, another each time. Its boards lie like all others.</summary>
    public static int FloorInitOri => (++floorsOffered + 1) % 4;

    static NetHomeLand? Home => NetData.Instance.HomeData;

    /// <summary>Builds the home that the state holds.</summary>
    public static void InitScene()
    {
        if (Home is not { } home)
            return;

        // Floors raise the ground, of which the map's own heights know nothing.
        FieldSceneComponent.RealTimeGroundHeight = true;
        Ground = new HomeGround();
        _Container = home is RobNetHomeLand ? new RobHomeContainer() : home.IsMyHome ? new MyHomeContainer() : new FriendHomeContainer();
        _Container.Fill(home);
        home.HideConflictObjWithFloorAndGrass();
    }

    /// <summary>Forgets the home. Its units go with the scene.</summary>
    public static void ClearScene()
    {
        Ground = null;
        RoofTemplate = null;
        CustomActiveEditType = 0;
        floorsOffered = 0;
        _Container?.ClearScene();
        _Container = null;
    }

    public static void OnUpdate() => _Container?.OnUpdate();

    public static void AddNewBuild(NetHomeBuild data)
    {
        if (_Container is null)
            return;

        _Container.AddNewBuild(data);
        Home?.HideConflictObjWithFloorAndGrass(data.CellId, data.ModelData.iSize);
    }

    /// <summary>Shows a building where the server has put it.</summary>
    /// <param name="data">The building, with its new place.</param>
    /// <param name="oldCellId">Where the grass grows again.</param>
    public static void MoveBuild(NetHomeBuild data, int oldCellId)
    {
        if (_Container is null)
            return;

        _Container.MoveBuild(data);
        Home?.ShowConflictObjWithFloorAndGrass(oldCellId);
        Home?.HideConflictObjWithFloorAndGrass(data.CellId, data.ModelData.iSize);
    }

    /// <param name="buildSrl">The building.</param>
    /// <param name="growsBack">What stood in the garden before it comes back. Under the hands of the late nothing sprouts.</param>
    public static void DelBuild(long buildSrl, bool growsBack = true)
    {
        var info = _Container?.NetBuildings.GetValueOrDefault(buildSrl);
        _Container?.DelBuild(buildSrl);
        if (info is not null && growsBack)
            Home?.ShowConflictObjWithFloorAndGrass(info.CellId);
    }

    /// <summary>Where a runner goes who means a door; null when he means none.</summary>
    public static Vector3? DrawIn(Vector3 place, Vector3 stick) => _Container?.DrawIn(place, stick);

    public static void ReplaceBuildModelColor(NetHomeBuild data) => _Container?.ReplaceBuildModelColor(data);

    public static void OnFloorLoaded(Vector3 pos) => _Container?.OnFloorLoaded(pos);

    public static void EditNetBuild(HomeNetBuildProp info) => _Container?.EditNetBuild(info);

    public static void QuitEditNetBuild(HomeNetBuildProp info) => _Container?.QuitEditNetBuild(info);

    /// <summary>A tree or a stone takes the cell at a place; with the serial 0 it is gone.</summary>
    public static void AssignFarmRes2Cells(Vector3 center, long inMapSrl) => _Container?.AssignFarmRes2Cells(center, inMapSrl);

    /// <summary>Lets a building show what it does now.</summary>
    public static void UpdateBuildState(long buildSrl) => _Container?.UpdateBuildState(buildSrl);

    public static void OnOpenRobBox(long buildSrl) => _Container?.OnOpenRobBox(buildSrl);

    public static HomeUnit? SpawnCreature(HomeBuildPropBase info, bool bFixed) => _Container?.SpawnCreature(info, bFixed);

    public static void RefreshRoofModels() => _Container?.RefreshRoofModels();

    public static void ToggleEditMode() => _Container?.ToggleEditMode();

    /// <summary>Ends building, if the player is at it.</summary>
    public static void LeaveEditMode()
    {
        if (EditUtils is { IsActive: true })
            ToggleEditMode();
    }

    public static void RefreshBackgroundMode() => _Container?.RefreshBackgroundMode();

    public static void OnMainPlayerMoved(Vector3 pos) => _Container?.OnMainPlayerMoved(pos);

    public static void OnUpdateBuildHp(long srl, int hp) => _Container?.OnUpdateBuildHp(srl, hp);

    public static void OnAttackBuild(int skillId, long srl) => _Container?.OnAttackBuild(skillId, srl);

    public static void OnPlayerLevelUp() => _Container?.OnPlayerLevelUp();

    /// <summary>The unit that shows a building, if it is of the asked kind.</summary>
    public static T? GetUnit<T>(long buildSrl) where T : HomeUnit => _Container?.GetUnit<T>(buildSrl);

    /// <summary>The middle of some cells, on the ground.</summary>
    public static Vector3 ResolveCreatureCenter(List<int> cells)
    {
        var sum = Vector3.Zero;
        var count = 0;
        foreach (var id in Ground is null ? [] : cells)
        {
            if (Ground!.GetCell(id) is { } cell)
            {
                sum = sum + cell.Center;
                count = count + 1;
            }
            else
                MyLog.LogError("计算摆件的中心位置时出现空cell");
        }
        var center = sum / Math.Max(count, 1);
        return center with { Y = GeometryExtensions.GetGroundHeight(center) };
    }

    /// <summary>A wall has gone: those around it block their cells anew.</summary>
    public static void OnWallObstacleDisabled(int cellId)
    {
        foreach (var cell in Ground?.GetRoundCells(cellId) ?? [])
            InvalidateWallObstacles(HomeGround.GetCellX(cell.CellID), HomeGround.GetCellZ(cell.CellID));
    }

    public static void InvalidateWallObstacles(int x, int z)
    {
        if (Ground?.GetCell(x, z) is not { } cell)
            return;

        foreach (var srl in (ReadOnlySpan<long>)[cell.WallBSrl, cell.WallFSrl, cell.WallLSrl, cell.WallRSrl])
            InvalidateWallObstacles(srl);
    }

    public static void InvalidateWallObstacles(long buildSrl) => GetUnit<HomeUnitInfra>(buildSrl)?.InvalidatObstacle();
}
