using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// A fence, whole or in ruins. Where others end at its side it meets them, so that a ring has no gaps at its corners. In somebody else's home
/// it hurts the player who leans on it.
/// </summary>
public sealed class HomeUnitFence : HomeUnit
{
    const string Arm = "Arm";

    readonly List<SceneObject> mlNormal = [];
    readonly List<SceneObject> mlWreckage = [];

    /// <summary>The halves of a fence that doesn't go straight on, from the middle to one side each.</summary>
    readonly Dictionary<Sides, SceneObject> arms = [];

    BoxCollider? board;
    Vector3 boardSize;
    bool mbMainPlayerIn;
    bool isBeingBuilt;

    [Flags]
    enum Sides
    {
        None = 0,
        Right = 1,
        Left = 2,
        Front = 4,
        Back = 8,
    }

    public override bool IsBarrier => GetBuildInfo() is { CurHp: > 0 };

    public void SetMainPlayerIn(bool bIn) => mbMainPlayerIn = bIn;

    public NetHomeBuildFence? GetBuildInfo() => Building as NetHomeBuildFence;

    /// <summary>Whether somebody of some width touches the fence.</summary>
    public bool IsInRange(Vector3 pos, float radius)
    {
        foreach (var cell in mCoveredCells)
        {
            if (Vector3.Distance(pos, cell.Position) < cell.Grid.CellSize + radius)
                return true;
        }
        return false;
    }

    /// <summary>Whether the fence crosses the straight way from one place to another.</summary>
    public bool LiesBetween(Vector3 from, Vector3 to)
    {
        var way = (to - from).HorizonDirection();
        foreach (var cell in mCoveredCells)
        {
            var aside = (cell.Position - from).HorizonDirection();
            var part = Math.Clamp(Vector3.Dot(aside, way) / MathF.Max(way.LengthSquared(), float.Epsilon), 0, 1);
            if (Vector3.Distance(aside, way * part) <= cell.Grid.CellSize / 2)
                return true;
        }

        return false;
    }

    public override Vector3 NearestPart(Vector3 place)
    {
        var nearest = Position;
        foreach (var cell in mCoveredCells)
        {
            if (cell.Position.HorizonDistance(place) < nearest.HorizonDistance(place))
                nearest = cell.Position;
        }

        return nearest;
    }

    public override void UpdateState()
    {
        if (GetBuildInfo() is { } fence)
            UpdateState(fence.CurHp < 1);
    }

    public void UpdateState(bool bBroken)
    {
        const Sides Straight = Sides.Right | Sides.Left;
        var sides = bBroken ? Straight : FindSides();
        var isStraight = (sides & Straight) == Straight;
        foreach (var part in mlNormal)
            part.SetActive(!bBroken && isStraight);
        foreach (var part in mlWreckage)
            part.SetActive(bBroken);
        foreach (var (side, arm) in arms)
            arm.SetActive((sides & side) != 0 && !(isStraight && (Straight & side) != 0));
        FitBoard(sides);
        if (bBroken)
            DisableObstacles();
        else
            EnableObstacles();
        if (isBeingBuilt && IsRing())
            ShowTip("txt_home_ring_closed");
        isBeingBuilt = false;
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        base.PostInitiateModel(model);
        isBeingBuilt = HomeSceneContainer.EditUtils is { IsActive: true };
        board = model.Get<BoxCollider>();
        boardSize = board?.Size ?? default;
        foreach (var renderer in model.GetAllBelow<MeshRenderer>())
        {
            var part = renderer.Object;
            if (!part.Name.StartsWith(Arm, StringComparison.Ordinal) || !Enum.TryParse<Sides>(part.Name.AsSpan(Arm.Length), out var side))
            {
                (part.ActiveInHierarchy ? mlNormal : mlWreckage).Add(part);
                continue;
            }

            arms[side] = part;
            part.Transform.LocalRotation = Rotation.Yaw(TurnOf(side));
        }
    }

    protected override void OnUpdate()
    {
        if (!mbMainPlayerIn || GetBuildInfo() is not { IsBroken: false, IsAggresive: true } fence
            || SceneUnitContainer.MainPlayer is not MainPlayerComponent { IsAlive: true, CProperty: CPropertyBase property } player
            || !IsInRange(player.Position, property.ColliderRadius) || !player.OnHomeBuildDamage(fence.BuildSrl))
            return;

        fence.OnDamaged();
        UpdateState();
    }

    /// <summary>The degrees by which an arm is turned: in the model all lead to the right.</summary>
    static int TurnOf(Sides side) => side switch
    {
        Sides.Back => 90,
        Sides.Left => 180,
        Sides.Front => 270,
        _ => 0,
    };

    /// <summary>
    /// The sides of its square to which the fence leads: those of its board, and where another one ends. At a corner of the two it leaves out
    /// the end that would stick out.
    /// </summary>
    Sides FindSides()
    {
        var joints = (EndsAt(Direction) ? Sides.Front : Sides.None) | (EndsAt(-Direction) ? Sides.Back : Sides.None);
        var board = Sides.Right | Sides.Left;
        if (joints == Sides.None)
            return board;

        var taken = (IsOpen(RightDir) ? Sides.None : Sides.Right) | (IsOpen(-RightDir) ? Sides.None : Sides.Left);
        return taken == Sides.None && joints != (Sides.Front | Sides.Back) ? joints | board : joints | taken;
    }

    /// <summary>Whether the fence on the next square leads here from the side.</summary>
    bool EndsAt(Vector3 way) =>
        Beside(way) is { } cell && HomeSceneContainer.NetBuildings.GetValueOrDefault(cell.UtilSrl) is { BuildInfo: NetHomeBuildFence } other
        && (other.Orientation + BuildingProp.Orientation) % 2 != 0;

    /// <summary>Nothing stands on the next square that the fence would lead to.</summary>
    bool IsOpen(Vector3 way) => Beside(way) is null or { UtilSrl: 0, FloorSrl: 0 };

    HomeCell? Beside(Vector3 way)
    {
        var isOutside = true;
        var cell = HomeSceneContainer.Ground?.GetCell(Position + way * HomeCell.CellSize, out isOutside);
        return isOutside ? null : cell;
    }

    /// <summary>No way leads from one side of the fence to another any more. A flower bed beside it, or the gap before that, is no side.</summary>
    bool IsRing()
    {
        const float Aside = 0.7f, Near = 0.25f;
        Vector3 right = RightDir * Aside, front = Direction * Aside;
        var corners = new[] { right + front, right - front, front - right, -right - front }.Select(way => Position + way)
            .Where(static corner => GeometryExtensions.GetWayOut(corner) == corner).ToList();
        var area = new WalkableArea(new PathUnit(0));
        return corners.Exists(corner => !area.Leads(corners[0], corner, Near));
    }

    /// <summary>The box of the board ends where the board does.</summary>
    void FitBoard(Sides sides)
    {
        if (board is null)
            return;

        var right = (sides & Sides.Right) != 0 ? boardSize.X / 2 : boardSize.Z / 2;
        var left = (sides & Sides.Left) != 0 ? boardSize.X / 2 : boardSize.Z / 2;
        board.Size = boardSize with { X = right + left };
        board.Center = board.Center with { X = (right - left) / 2 };
    }
}
