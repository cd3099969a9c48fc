using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.Scene;

partial class HomeUnit
{
    public const int Normal = 0;

    /// <summary>Of another type than those that the player works on.</summary>
    public const int Background = 1;
    public const int ValidHot = 2;
    public const int InvalidHot = 3;

    /// <summary>Chosen.</summary>
    public const int InEdit = 4;

    /// <summary>The size of what can't stay where the player holds it.</summary>
    const float Swollen = 1.04f;

    static readonly string[] LookPaths =
        ["", "Coder/home_sel_background", "Coder/home_sel_valid", "Coder/home_sel_invalid", "Coder/home_sel_edit"];

    /// <summary>The materials of each renderer, by look. Those that were off when the model came keep their own.</summary>
    readonly Dictionary<Renderer, Material[]?[]> looks = [];
    int mMatMode;

    /// <summary>The look that is asked for.</summary>
    public int CurMode { get; set; }

    /// <summary>Why the building can't stand where the player holds it.</summary>
    public Misfit Misfit { get; private set; }

    public void SetMode(int mode)
    {
        CurMode = mode;
        RefreshMatMode();
    }

    /// <summary>All buildings share the material of a look, so that they are still drawn together.</summary>
    public void RefreshMatMode()
    {
        if (CurMode == mMatMode || mLoadedGo is null)
            return;

        mMatMode = CurMode;
        foreach (var (renderer, byLook) in looks)
            renderer.Materials = byLook[mMatMode] ??= ReplaceMaterial(LookPaths[mMatMode], byLook[Normal]!);
    }

    /// <summary>The player lifts the building.</summary>
    public void EnterEditMode()
    {
        DisableObstacles();
        RefreshMoveState(BuildingProp.Orientation);
    }

    /// <summary>The building stands where its record says.</summary>
    public void QuitEditMode()
    {
        TakePlace();
        EnableObstacles();
        UpdateState();
    }

    public virtual void ResetProperty(HomeBuildPropBase info)
    {
        BuildingProp = info;
        info.PostUnitSpawned(Srl);
        QuitEditMode();
    }

    /// <summary>Goes to where the player holds the building, and shows whether it fits there.</summary>
    public virtual void RefreshMoveState(int curOri)
    {
        TakePlace();
        Misfit = HomeSceneContainer.Ground?.FindMisfit(Model, BuildingProp.CellId, curOri) ?? Misfit.Edge;
        if (Misfit == Misfit.None && IsDoorShutBy(curOri))
            Misfit = Misfit.Doorway;
        SetMode(Misfit == Misfit.None ? ValidHot : InvalidHot);

        // It may lie right in another of its kind, and would flicker with it.
        if (Misfit != Misfit.None || HomeSceneContainer.Ground?.GetCell(BuildingProp.CellId)?.GivesWay(Model, curOri) == true)
            Transform.LocalScale = new Vector3(Swollen);
    }

    /// <summary>Whether its boxes keep people from a door at a side of a cell.</summary>
    public bool IsInDoorway((HomeCell Cell, int Side) door) =>
        mLoadedGo?.GetAllBelow<BoxCollider>(false).Any(box => HomeGround.IsInDoorway(box.Bounds, door)) == true;

    /// <summary>Whether nobody could get through a door any more if it faced that way where it stands.</summary>
    public bool WouldShutDoor(int ori)
    {
        var now = Transform.Rotation;
        Transform.Rotation = HomeBuildPropBase.Facing(ori);
        var isShut = IsDoorShutBy(ori);
        Transform.Rotation = now;
        return isShut;
    }

    /// <summary>Whether nobody could get through a door any more, or through this one.</summary>
    bool IsDoorShutBy(int curOri)
    {
        if (HomeSceneContainer.Ground is not { } ground)
            return false;
        if (NetHomeBuild.IsDoor(Model))
            return ground.GetCell(BuildingProp.CellId) is { } cell && ground.FindInDoorway((cell, curOri)) is not null;

        return Model.iType != NetHomeBuild.type_base && ground.DoorsOf(BuildingProp.OccupyCells).Any(IsInDoorway);
    }

    static Material[] ReplaceMaterial(string path, Material[] own) =>
        BuiltIn.Load<Material>(path) is { } look ? [.. Enumerable.Repeat(look, Math.Max(own.Length, 1))] : own;

    void NoteOwnLook(SceneObject model)
    {
        mMatMode = Normal;
        looks.Clear();
        foreach (var renderer in model.GetAllBelow<Renderer>(false))
        {
            looks[renderer] = new Material[]?[LookPaths.Length];
            looks[renderer][Normal] = renderer.Materials;
        }
    }

    void TakePlace()
    {
        Transform.Position = PlaceOf(BuildingProp);
        Transform.Rotation = BuildingProp.Rotation;
        Transform.LocalScale = Vector3.One;
        SceneUnitContainer.PostUnitMoved(this, false);
    }
}
