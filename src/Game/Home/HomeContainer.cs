using System.Numerics;
using Engine;
using Rules;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Shows the buildings of a home, and keeps them written in its grid.</summary>
public abstract partial class HomeContainer : IGroundFocusProvider
{
    const int PlainWall = 2;

    /// <summary>Metres from which a building is reached that stands on the next cell, and one that the player looks at.</summary>
    const float Reach = 1.2f, FacedReach = 2;

    protected static readonly int[] Sides = [NetHomeBuild.ori_back, NetHomeBuild.ori_fwd, NetHomeBuild.ori_left, NetHomeBuild.ori_right];

    /// <summary>The scene serials of the doors.</summary>
    readonly HashSet<int> mAllDoors = [];

    /// <summary>By the server's serial. A building that the player is moving is not among them.</summary>
    public Dictionary<long, HomeNetBuildProp> NetBuildings { get; } = [];

    protected IGroundFocus? mCachedFocus { get; set; }

    protected HomeGround Ground { get; } = HomeSceneContainer.Ground!;

    /// <summary>Shows all that the home holds.</summary>
    public virtual void Fill(NetHomeLand home)
    {
        foreach (var build in home.lBuilds)
            AddNewBuild(build);
    }

    /// <summary>Buildings are not turned to while the player gathers by himself.</summary>
    public bool GetGroundFuncAttr(bool isAuto, long perferSrl, Vector3 curPos, out IGroundFocus? focus)
    {
        if (!isAuto)
            InnerUpdateFocus(curPos);
        focus = isAuto ? null : mCachedFocus;
        return focus is not null;
    }

    public virtual void AddNewBuild(NetHomeBuild data)
    {
        if (NetBuildings.ContainsKey(data.BuildSrl))
        {
            MyLog.LogError("添加重复的建筑");
            return;
        }

        var info = MakeProp(data);
        SpawnCreature(info, true);
        Register(info);
        Post(UIMsg.MsgCode.AddMiniMapBuild, info);
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    public virtual void MoveBuild(NetHomeBuild data)
    {
    }

    public virtual void DelBuild(long buildSrl)
    {
        if (!NetBuildings.Remove(buildSrl, out var info))
            return;

        ClearOccupyCells(info, false);
        if (mCachedFocus == info)
            mCachedFocus = null;
        if (SceneUnitContainer.GetUnit<HomeUnit>(info.UnitSrl) is { } unit)
        {
            mAllDoors.Remove(unit.Srl);
            if (info.ModelData.iSubType == PlainWall)
                Post(CharacterMsg.MsgCode.RefreshNavMesh);
            unit.SetMode(HomeUnit.Normal);
            unit.DestroySelf();
        }
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        if (info.ModelData.iType == NetHomeBuild.type_base)
            UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Dismantling);
    }

    public void ReplaceBuildModelColor(NetHomeBuild data)
    {
        DelBuild(data.BuildSrl);
        AddNewBuild(data);
    }

    public virtual void EditNetBuild(HomeNetBuildProp info)
    {
    }

    public virtual void QuitEditNetBuild(HomeNetBuildProp info)
    {
    }

    public virtual void OnOpenRobBox(long buildSrl)
    {
    }

    public virtual void OnUpdate()
    {
        UpdateRoofs();
        LookUnderRoofs();
    }

    public virtual void ClearScene()
    {
        mAllDoors.Clear();
        ClearRoofs();
        lowMeshes.Clear();
        NetBuildings.Clear();
        mCachedFocus = null;
    }

    /// <param name="info">What it is and where.</param>
    /// <param name="bFixed">False for a preview, which blocks nobody.</param>
    public HomeUnit SpawnCreature(HomeBuildPropBase info, bool bFixed)
    {
        var item = new SceneObject("CreatureObj", SceneDefine.HomeNode.OrNull()?.Object) { Layer = Layers.Obstacles };
        item.Transform.Position = HomeUnit.PlaceOf(info);
        item.Transform.Rotation = info.Rotation;
        var unit = AddUnit(item, info);
        unit.RegisterToSceneMgr();
        unit.InitData(info, bFixed);
        info.PostUnitSpawned(unit.Srl);
        ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(ModelPathOf(info), unit.Srl));
        return unit;
    }

    public virtual void ToggleEditMode()
    {
    }

    public virtual void RefreshBackgroundMode()
    {
    }

    public virtual void OnMainPlayerMoved(Vector3 pos)
    {
    }

    public virtual void OnAttackBuild(int skillId, long srl)
    {
    }

    public virtual void OnUpdateBuildHp(long srl, int hp)
    {
    }

    public virtual void OnPlayerLevelUp()
    {
    }

    public T? GetUnit<T>(long buildSrl) where T : HomeUnit =>
        NetBuildings.TryGetValue(buildSrl, out var info) ? SceneUnitContainer.GetUnit<T>(info.UnitSrl) : null;

    public void AssignFarmRes2Cells(Vector3 center, long inMapSrl)
    {
        // What grows beside the grid takes none of its cells, and a building keeps its own.
        var cell = Ground.GetCell(center, out var isOutside);
        if (!isOutside && cell.UtilSrl < 1)
            cell.AssignUtil(inMapSrl == 0 ? 0 : HomeCell.MapResource);
    }

    /// <summary>Where a runner goes who means one of the doors; null when he means none. A raider has to break them.</summary>
    public Vector3? DrawIn(Vector3 place, Vector3 stick)
    {
        if (NetData.Instance.HomeData is RobNetHomeLand)
            return null;

        foreach (var srl in mAllDoors)
        {
            if (SceneUnitContainer.GetUnit(srl) is HomeUnitInfra door && door.DrawIn(place, stick) is { } way)
                return way;
        }

        return null;
    }

    public void UpdateBuildState(long buildSrl) => GetUnit<HomeUnit>(buildSrl)?.UpdateState();

    /// <summary>Lifts what stands on a floor that has just come.</summary>
    public void OnFloorLoaded(Vector3 pos) => GetUnit<HomeUnit>(Ground.GetCell(pos, out _).UtilSrl)?.InvalidateHeight();

    public void AssignBuild2Cells(HomeNetBuildProp info)
    {
        Write(info, info.BuildSrl);
        if (!NetHomeBuild.IsDoor(info.ModelData))
            return;

        info.DoorConnectCellId = Ground.GetNeigbourCell(info.CellId, info.Orientation)?.CellID ?? -1;
        mAllDoors.Add(info.UnitSrl);
    }

    /// <param name="info">The building that leaves the grid.</param>
    /// <param name="bEdit">It keeps the list of its cells, to be put back.</param>
    public void ClearOccupyCells(HomeNetBuildProp info, bool bEdit)
    {
        Write(info, 0);
        if (!bEdit)
            info.OccupyCells.Clear();
    }

    protected virtual HomeNetBuildProp MakeProp(NetHomeBuild data) => new(data);

    /// <summary>Gives an object the kind of unit that shows a building.</summary>
    protected virtual HomeUnit AddUnit(SceneObject item, HomeBuildPropBase info) =>
        info.ModelData.iType == NetHomeBuild.type_base ? item.Add<HomeUnitInfra>() : item.Add<HomeUnit>();

    protected virtual void InnerUpdateFocus(Vector3 pos)
    {
    }

    protected void Register(HomeNetBuildProp info)
    {
        NetBuildings[info.BuildSrl] = info;
        AssignBuild2Cells(info);
    }

    /// <summary>Turns to the building on the cell at a place, or to one that stands beside that cell, whichever the player means.</summary>
    protected void FocusBuildAt(Vector3 pos, Func<HomeNetBuildProp, bool> isUsable)
    {
        var cell = Ground.GetCell(pos, out var isOutside);
        mCachedFocus = isOutside ? null : BuildingBeside(pos, cell, isUsable);
        if (!isOutside && NetBuildings.TryGetValue(cell.UtilSrl, out var here) && isUsable(here))
            mCachedFocus = Attention.Nearer(here, mCachedFocus, pos);
    }

    /// <summary>The building that the player means of those whose square he can reach into, though not through a wall.</summary>
    protected HomeNetBuildProp? BuildingBeside(Vector3 pos, HomeCell cell, Func<HomeNetBuildProp, bool> isUsable)
    {
        var nearest = default(HomeNetBuildProp);
        var least = float.MaxValue;
        foreach (var side in Sides)
        {
            if (cell.WallAt(side) > 0 || Ground.GetNeigbourCell(cell.CellID, side) is not { } next)
                continue;

            Consider(next);
            foreach (var turn in Sides)
            {
                var isCorner = turn != side && turn != HomeRules.Opposite(side);
                if (isCorner && next.WallAt(turn) <= 0 && Ground.GetNeigbourCell(next.CellID, turn) is { } corner)
                    Consider(corner);
            }
        }

        return nearest;

        void Consider(HomeCell place)
        {
            if (!NetBuildings.TryGetValue(place.UtilSrl, out var building) || !isUsable(building))
                return;

            var way = Vector3.Abs(pos - place.Center);
            var distance = Attention.DistanceTo(building, pos);
            var reach = Attention.Faces(building, pos) ? FacedReach : Reach;
            if (MathF.Max(way.X, way.Z) - HomeCell.CellSize / 2 >= reach || distance >= least)
                return;

            nearest = building;
            least = distance;
        }
    }

    /// <summary>A box has a model for each of its colours.</summary>
    static string ModelPathOf(HomeBuildPropBase info) =>
        info is HomeNetBuildProp { BuildInfo: NetHomeBuildBox box }
        && info.ModelData.sBuildingMoldeColorPath.Split(';').ElementAtOrDefault(box.BoxColor - 1) is { Length: > 0 } painted
            ? painted
            : info.ModelData.sModelPath;

    void Write(HomeNetBuildProp info, long srl)
    {
        foreach (var id in info.OccupyCells)
        {
            if (NetHomeBuild.IsFloor(info.ModelData))
            {
                Ground.GetCell(id)?.AssignFloor(srl);
            }
            else if (NetHomeBuild.IsWall(info.ModelData))
            {
                Ground.GetCell(id)?.AssignWall(srl, info.Orientation);
                Ground.GetNeigbourCell(id, info.Orientation)?.AssignWall(srl, NetHomeBuild.opposite_ori(info.Orientation));
                mbRoofDirty = true;
            }
            else
            {
                Ground.GetCell(id)?.AssignUtil(srl);
            }
        }

        if (info.ModelData.iFunctionType == NetHomeBuild.Functype_Fence)
            JoinFences(info.CellId);
    }

    /// <summary>Lets the fences around one that has come or gone meet it, or end.</summary>
    void JoinFences(int cellId)
    {
        foreach (var side in Sides)
            GetUnit<HomeUnitFence>(Ground.GetNeigbourCell(cellId, side)?.UtilSrl ?? 0)?.UpdateState();
    }
}
