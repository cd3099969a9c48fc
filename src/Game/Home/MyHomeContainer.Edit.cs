using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class MyHomeContainer
{
    /// <summary>The real time at which the player last began to build.</summary>
    double beganAt;

    /// <summary>Null until the player first builds.</summary>
    public HomeEditUtils? EditUtils { get; private set; }

    bool IsEditing => EditUtils is { IsActive: true };

    /// <summary>Whoever furnishes looks over the walls also before the house is closed. Whoever puts up walls wants to see them.</summary>
    protected override Predicate<HomeCell>? RoomsToSee => !IsEditing ? base.RoomsToSee
        : EditUtils!.ActiveEditType == NetHomeBuild.type_base ? null
        : static cell => cell.HasRoof || cell.FloorSrl > 0;

    public override void AddNewBuild(NetHomeBuild data)
    {
        var isNew = !NetBuildings.ContainsKey(data.BuildSrl);
        base.AddNewBuild(data);
        if (isNew)
            EditUtils?.EditCompleted();
    }

    /// <summary>The player may have turned to another building since he asked, so it is looked for by its serial.</summary>
    public override void MoveBuild(NetHomeBuild data)
    {
        var focus = FocusOn(data.BuildSrl);
        if (NetBuildings.Remove(data.BuildSrl, out var old))
            ClearOccupyCells(old, true);
        if ((old ?? focus?.UnitProp) is not { } shown)
        {
            MyLog.LogWarning("移动中的建筑没有对应的编辑缓存");
            return;
        }

        var info = new HomeNetBuildProp(data);
        if (focus is null)
            SceneUnitContainer.GetUnit<HomeUnit>(shown.UnitSrl)?.ResetProperty(info);
        else
            focus.ResetUnitProperty(info);
        Register(info);
        Post(UIMsg.MsgCode.ChangeMiniMapBuildPos, data.BuildSrl);
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        if (focus is not null)
            EditUtils!.QuitEditPosMode();
    }

    public override void DelBuild(long buildSrl)
    {
        // What the late beat down takes nothing else out of the player's hand.
        if (FocusOn(buildSrl) is not null)
        {
            EditUtils!.EditCompleted();
            EditUtils.Deselect();
        }
        else
            MyLog.Log("删除建筑没有对应的编辑缓存");
        base.DelBuild(buildSrl);
    }

    public override void EditNetBuild(HomeNetBuildProp info)
    {
        if (NetBuildings.Remove(info.BuildSrl))
            ClearOccupyCells(info, true);
        else
            MyLog.LogError("企图编辑非服务器保存建筑");
    }

    public override void QuitEditNetBuild(HomeNetBuildProp info)
    {
        if (NetBuildings.ContainsKey(info.BuildSrl))
            return;

        info.RestoreEdit();
        Register(info);
    }

    public override void ShowRoofs(bool bShow)
    {
        if (!bShow || !IsEditing)
            base.ShowRoofs(bShow);
    }

    public override void ToggleEditMode()
    {
        if (IsEditing)
            EndEditing();
        else
            BeginEditing();
    }

    public override void RefreshBackgroundMode()
    {
        if (EditUtils is null)
            return;

        foreach (var (srl, info) in NetBuildings)
            GetUnit<HomeUnit>(srl)?.SetMode(info.ModelData.iType == EditUtils.ActiveEditType ? HomeUnit.Normal : HomeUnit.Background);
    }

    public void RestoreBackgroundModeUnits()
    {
        foreach (var srl in NetBuildings.Keys)
            GetUnit<HomeUnit>(srl)?.SetMode(HomeUnit.Normal);
    }

    /// <summary>
    /// Roofs are hidden while one builds, so the player is told that he has a house. One whose bed stands outside all the same hears once how
    /// it gets in.
    /// </summary>
    protected override void OnFirstRoof()
    {
        if (IsEditing)
            ShowTip("txt_home_first_roof");
        if (State.HomeData is not { IsRoomForBedTold: false } home || !HasRoomForBed())
            return;

        home.IsRoomForBedTold = true;
        ShowTip("txt_home_room_for_bed");
    }

    bool HasRoomForBed() => NetBuildings.Values.FirstOrDefault(static building => building.BuildInfo is NetHomeBuildBed) is { } bed
        && Ground.GetCell(bed.CellId) is { HasRoof: false } && Ground.HasRoomIndoors(bed.ModelData);

    HomeEditUtil? FocusOn(long buildSrl) => EditUtils?.CurFocus is { } focus && focus.UnitProp?.BuildSrl == buildSrl ? focus : null;

    void BeginEditing()
    {
        beganAt = Time.Real;
        if (EditUtils is null)
        {
            (EditUtils = new HomeEditUtils()).InitGround();
            Post(CameraMsg.MsgCode.LockView, true);
            Post(UIMsg.MsgCode.ShowMainMenuPanelUI, false);
            Post(UIMsg.MsgCode.OpenHomePanel);
        }
        else
        {
            EditUtils.Activate(true);
            Post(CameraMsg.MsgCode.LockView, true);
            Post(UIMsg.MsgCode.OpenHomePanel);
            Post(UIMsg.MsgCode.ShowMainMenuPanelUI, false);
        }

        BuildingView.Begin();
        Post(CharacterMsg.MsgCode.PlayBuildAction, true);
        ShowRoofs(false);
    }

    void EndEditing()
    {
        EditUtils!.Activate(false);
        Post(CameraMsg.MsgCode.LockView, false);
        RestoreBackgroundModeUnits();
        Post(UIMsg.MsgCode.ShowMainMenuPanelUI, true);
        Post(CharacterMsg.MsgCode.PlayBuildAction, false);
        if (State.HomeData?.lBuilds.Exists(build => build.BuiltAt >= beganAt && NetHomeBuild.IsWall(build.ModelData)) == true
            && Ground.IsAlmostClosed())
            ShowTip("txt_home_still_open");
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
            return;

        // He may have built on the spot where he stands.
        GeometryExtensions.GetNearestWalkablePos(player.Position, out var free);
        player.UpdatePosition(GeometryExtensions.OnGround(FindWayOut(free)));
        ShowRoofs(!IsRoofInWay(player.Position));
    }

    /// <summary>Whoever has built himself in, with a bench between him and every door, finds himself before the nearest of them.</summary>
    Vector3 FindWayOut(Vector3 place)
    {
        if (!Ground.IsIndoors(place))
            return place;

        var doors = Ground.Doorways().OrderBy(door => door.Inside.HorizonDistance(place)).ToList();
        var exits = doors.FindAll(door => !Ground.IsIndoors(door.Outside));
        if (exits.Count == 0 || LeadsOut(place, doors))
            return place;

        ShowTip("txt_home_built_in");
        return exits[0].Outside;
    }

    /// <summary>Whether one gets out of the house from a place, through as many rooms as it takes.</summary>
    bool LeadsOut(Vector3 place, List<(Vector3 Inside, Vector3 Outside)> doors)
    {
        const float Near = 0.5f;
        var area = new WalkableArea(new PathUnit(0));
        var rooms = new Queue<Vector3>([place]);
        while (rooms.TryDequeue(out var room))
        {
            foreach (var door in doors.FindAll(door => area.Leads(room, door.Inside, Near)))
            {
                if (!Ground.IsIndoors(door.Outside))
                    return true;

                doors.Remove(door);
                rooms.Enqueue(door.Outside);
            }
        }

        return false;
    }
}
