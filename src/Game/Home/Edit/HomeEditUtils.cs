using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>Lets the player build at home: turns his clicks into a building in hand, checks his wishes and asks the server.</summary>
public sealed partial class HomeEditUtils
{
    public const int EditMode_Edit = 1;
    public const int EditMode_Create = 2;

    const string MarkerPath = "Coder/home_cell";

    readonly HomeGround ground = HomeSceneContainer.Ground!;
    SceneObject? mGroundRoot;
    TakenSquares? taken;
    HeldSquares? held;
    CameraDriven? mCameraDriven;

    /// <summary>From the middle of the view to where the player last had a building in hand.</summary>
    Vector3 fromMiddle;

    /// <summary>The player has pointed at the place of the last piece. The view rests for the next one that is offered: he may point again.</summary>
    bool hasPointed;

    /// <summary>He has also clicked there, and goes on clicking where he sees the next place.</summary>
    bool hasClicked;

    public int CurEditMode { get; private set; } = EditMode_Edit;

    /// <summary>The type of the buildings that can be chosen.</summary>
    public int ActiveEditType { get; private set; } = NetHomeBuild.type_base;

    public HomeEditUtil? CurFocus { get; private set; }

    /// <summary>What stands in the way of the building in hand; null for nothing.</summary>
    public HomeUnit? Obstacle => CurFocus switch
    {
        { Misfit: Misfit.Taken, ModelData: { } model } =>
            HomeSceneContainer.GetUnit<HomeUnit>(ground.FindObstacle(model, CurFocus.CurCellId, CurFocus.CurOri)),
        { Misfit: Misfit.Doorway, ModelData: { } model } when NetHomeBuild.IsDoor(model) && ground.GetCell(CurFocus.CurCellId) is { } cell =>
            ground.FindInDoorway((cell, CurFocus.CurOri)),
        _ => null,
    };

    /// <summary>The kind of what is being put somewhere, new or moved; null for nothing.</summary>
    public CSVHomeBuildModel? Carried => IsCarrying ? CurFocus?.ModelData : null;

    public bool IsActive => mGroundRoot.Exists() && mGroundRoot.ActiveInHierarchy;

    static NetData State => NetData.Instance;

    static LocalData Tables => LocalData.Instance;

    bool IsCarrying => CurEditMode == EditMode_Create || IsMoving;

    bool IsMoving => CurFocus?.SubMode == BuildEditUtil.SubMode_Move;

    /// <summary>Draws the grid on the ground and begins.</summary>
    public void InitGround()
    {
        if (mGroundRoot is not null || State.HomeData is null)
            return;

        mGroundRoot = new SceneObject("home_root");
        foreach (var cell in ground.Cells)
            LayMarker(MarkerPath, cell, mGroundRoot);
        taken = new TakenSquares(ground, mGroundRoot);
        held = new HeldSquares(ground, mGroundRoot);
        mCameraDriven = Camera.Main?.Object.GetAbove<CameraDriven>();
        Activate(true);
    }

    /// <summary>Lays something that is drawn a metre wide over a cell.</summary>
    internal static SceneObject? LayMarker(string path, HomeCell cell, SceneObject root)
    {
        if (BuiltIn.Load<Template>(path)?.Instantiate(root) is not { } marker)
            return null;

        marker.Transform.LocalRotation = Rotation.Euler(-90, 0, 0);
        marker.Transform.LocalScale = new Vector3(HomeCell.CellSize);
        marker.Transform.Position = cell.Center;
        foreach (var renderer in marker.GetAllBelow<Renderer>())
            renderer.CastsShadow = false;
        return marker;
    }

    /// <summary>Shows which squares what the player has in hand would take, and where there is no place for it.</summary>
    public void ShowSquares()
    {
        taken?.Show(Carried);
        held?.Show(IsCarrying ? CurFocus : null);
    }

    public void Activate(bool active)
    {
        if (mGroundRoot is null)
            return;

        mGroundRoot.SetActive(active);
        fromMiddle = default;
        Begin(Math.Max(HomeSceneContainer.CustomActiveEditType, NetHomeBuild.type_base));
    }

    public void Clear()
    {
        mGroundRoot.OrNull()?.Destroy();
        mGroundRoot = null;
        taken = null;
        held = null;
        CurFocus = null;
        CurEditMode = EditMode_Edit;
        ActiveEditType = NetHomeBuild.type_base;
    }

    public void ClearFocusContext()
    {
        if (CurFocus is null)
            return;

        CurFocus.Deactive();
        CurFocus = null;
        State.HomeData?.MakeWay();
    }

    /// <summary>Lets go of the building in hand and closes its menu.</summary>
    public void Deselect()
    {
        if (CurFocus is null)
            return;

        ClearFocusContext();
        Post(UIMsg.MsgCode.CloseHomeBuildMenu);
    }

    public void SwitchEditType(int buildType)
    {
        if (buildType != ActiveEditType)
            Begin(buildType);
    }

    /// <summary>Keeps the view still for a player who clicks on the plot, and goes on there.</summary>
    public void RestView() => hasPointed = hasClicked = true;

    public void OnClickedGround(Vector3 hitPos)
    {
        if (State.HomeData is not { IsMyHome: true })
            return;

        RestView();
        var cell = ground.GetCell(hitPos, out var isOutside);
        if (isOutside)
        {
            if (CurFocus is not null && (CurEditMode == EditMode_Create || IsMoving))
                ShowTip("txt_home_off_plot");
            Deselect();
            return;
        }

        ground.ResetInfraUtils();
        if (CurEditMode == EditMode_Create)
        {
            PreviewAt(cell, hitPos);
        }
        else if (IsMoving && CurFocus is { ModelData: { } model })
        {
            CarryTo(cell, hitPos, model);
        }
        else
        {
            Deselect();
            OnClickedBuild(ActiveEditType == NetHomeBuild.type_base ? cell.FloorSrl : cell.UtilSrl, cell);
        }
    }

    /// <summary>A door or a window in hand goes in where the wall stands. Otherwise the player takes hold of the wall.</summary>
    public void OnClickedWall(HomeUnit unit)
    {
        if (unit.BuildingProp is not HomeNetBuildProp info || ground.GetCell(info.CellId) is not { } cell)
            return;

        RestView();
        if (CurEditMode == EditMode_Create && CreatedModel is { } model)
            PreviewAt(cell, cell.Center, model, info.Orientation);
        else
            OnClickedBuild(info.BuildSrl, cell);
    }

    public void OnClickedBuild(long buildSrl, HomeCell cell)
    {
        if (HomeSceneContainer.GetUnit<HomeUnit>(buildSrl) is not { } unit || unit.BuildingProp.ModelData.iType != ActiveEditType)
            return;

        ground.ResetInfraUtils();
        ClearFocusContext();
        unit.SetMode(HomeUnit.InEdit);
        CurFocus = new BuildEditUtil(unit);
        TurnTo(CurFocus);

        // The menu has no button for that.
        if (CurFocus.UnitProp?.BuildInfo is { IsBeaten: true } or NetHomeBuildFixable { IsBroken: true })
            ShowTip("txt_build_is_beaten");
    }

    /// <summary>
    /// Lets the player take hold of what already stands of something that he can have only once, in pieces or whole. Answers false when it doesn't
    /// stand.
    /// </summary>
    public bool TakeStanding(CSVHomeBuildModel model)
    {
        var kinds = HomeRules.WholesOf(model, Tables.HomeBuildRecipe, Tables.HomeBuildModel).Append(model).ToList();
        if (State.HomeData?.lBuilds.Find(build => kinds.Exists(kind => HomeRules.CountTogether(kind, build.ModelData))) is not { } standing
            || ground.GetCell(standing.CellId) is not { } cell)
            return false;

        QuitCreateMode();
        OnClickedBuild(standing.BuildSrl, cell);
        if (CurFocus is not { } held || held.UnitProp?.BuildSrl != standing.BuildSrl)
            return false;

        BuildingView.LeadTo(held.Center);
        return true;
    }

    /// <summary>Puts down the building that is being moved, where the server has it.</summary>
    public void QuitEditPosMode()
    {
        if (IsMoving)
        {
            CurFocus!.EndEditPos();
            State.HomeData?.MakeWay();
            Post(UIMsg.MsgCode.ShowHomeBuildMenu, CurFocus.Center);
        }
        ground.ResetInfraUtils();
    }

    /// <summary>A building has come or gone: what was previewed or carried is done with.</summary>
    public void EditCompleted()
    {
        if (CurEditMode != EditMode_Create && !IsMoving)
            return;

        ClearFocusContext();
        CurEditMode = EditMode_Edit;
        Post(UIMsg.MsgCode.CloseHomeBuildMenu);
    }

    /// <summary>Tells which floor a building needs; 0 for the bare ground.</summary>
    public void SendBuildUtilWarning(int condition)
    {
        if (condition == 0)
            ShowTip("txt_home_util_need_ground");
        else if (Tables.ItemAll.TryGetValue(condition, out var floor))
            ShowTip("txt_home_util_need_floor", Tables.LanguageParseData.GetStringFromNowLanguage(floor.sItemName));
    }

    void TurnTo(HomeEditUtil building)
    {
        NotePlaceOf(building);
        Post(UIMsg.MsgCode.ShowHomeBuildMenu, building.Center);
    }

    void NotePlaceOf(HomeEditUtil building) => fromMiddle = building.Center - (mCameraDriven?.LookAtPos ?? building.Center);

    void Begin(int buildType)
    {
        ClearFocusContext();
        CurEditMode = EditMode_Edit;
        ActiveEditType = buildType;
        ground.ResetInfraUtils();
        HomeSceneContainer.RefreshBackgroundMode();
    }

    /// <summary>A building goes onto the wrong floor too, and shows there that it can't stay.</summary>
    void CarryTo(HomeCell cell, Vector3 place, CSVHomeBuildModel model)
    {
        TellFloorFor(model, cell);
        CurFocus!.ChangeCell(CornerFor(model, cell, CurFocus.CurOri, place));
        TurnTo(CurFocus);
    }

    /// <summary>Tells which floor a building lacks on a cell, if that is what it lacks.</summary>
    void TellFloorFor(CSVHomeBuildModel model, HomeCell cell)
    {
        if (!cell.UtilBuildable(model, out var condition) && condition != HomeCell.NoCondition)
            SendBuildUtilWarning(condition);
    }
}
