using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A floor, a wall, or a door that opens for the player.</summary>
public partial class HomeUnitInfra : HomeUnit
{
    /// <summary>Far enough back that nobody in the doorway stands in the leaf, and none of it in a wall at a corner.</summary>
    const float OpenAngle = 130;

    const float FullSwingTime = 0.3f;
    const float ShortestSwingTime = 0.1f;

    /// <summary>How near one steps up to a door for it to open, in metres from the doorway's middle line.</summary>
    const float Threshold = 1.1f;

    /// <summary>The same for a door at which somebody beats: one can hold it shut, unless one pushes against it.</summary>
    const float BesetThreshold = 0.8f;

    /// <summary>Seconds for which a door is held shut after a blow.</summary>
    const double HoldTime = 6;

    /// <summary>How far from that line there is room beside a shut door.</summary>
    const float BesideDoor = 0.6f;

    const float BeforeDoor = 1.3f;

    /// <summary>So many metres from the door a companion who comes after the player finds it open.</summary>
    const float FollowersRange = 8;

    /// <summary>Half the width between the posts of a door.</summary>
    const float HalfDoorway = 0.56f;

    /// <summary>
    /// How far beside the middle of a doorway one fits through, and from where a runner is drawn in: on the door's own piece of wall, or also on
    /// the next when he runs straight at it.
    /// </summary>
    const float Through = 0.4f, Drawn = 1.25f, DrawnStraight = 2.7f;

    /// <summary>The cosines of the angle to the way in, from which on a runner goes past, and up to which he runs straight.</summary>
    const float Past = 0.6f, Straight = 0.9f;

    /// <summary>
    /// How far before the middle line and behind it the player holds the doorway against the late, how near they come to him then, and how far
    /// beside its middle they would still slip past.
    /// </summary>
    const float HeldBefore = 0.45f, HeldBehind = 0.9f, HoldGap = 0.7f, HoldWidth = 1;

    /// <summary>The door in which the player stands; null for none.</summary>
    [ThreadStatic] static HomeUnitInfra? held;

    /// <summary>The cells in which the posts of an open door stand.</summary>
    readonly List<GridCell> postCells = [];

    SceneObject? mDoor;
    bool mbDoorOpen;
    float doorAngle;
    float swingStart;
    float mfDoorRotPast;
    float mfDoorRotDuration = 1;

    public bool IsWall => NetHomeBuild.IsWall(Model);

    public bool IsDoor => NetHomeBuild.IsDoor(Model);

    public override bool IsBarrier => IsWall;

    /// <summary>Where one stands who knocks at the door, so many metres aside of its middle.</summary>
    public Vector3 Doorstep(float aside) => WallPlace + Direction * (OutwardSide() * BeforeDoor) + RightDir * aside;

    public override Vector3 SignPlace => (IsWall ? WallPlace : Position) + Vector3.UnitY * (IsSunk ? LowHeight : SignHeight);

    float WantedAngle => mbDoorOpen ? OpenAngle : 0;

    /// <summary>The middle of a wall, which stands at the edge of its cell.</summary>
    public Vector3 WallPlace => Position + Direction * (HomeCell.CellSize / 2);

    public static bool IsPlayerInDoorway => held.OrNull() is not null;

    /// <summary>Whether the player stands in a doorway through which a step would lead: nobody squeezes past him.</summary>
    public static bool IsHeldAgainst(Vector3 from, Vector3 to) => held.OrNull()?.KeepsOut(from, to) == true;

    public override void RefreshMoveState(int curOri)
    {
        base.RefreshMoveState(curOri);
        if (NetHomeBuild.IsWall(Model))
            ValidateWallFace(curOri);
    }

    public override bool UnregisterToSceneMgr()
    {
        if (NetHomeBuild.IsWall(Model))
            HomeSceneContainer.OnWallObstacleDisabled(BuildingProp.CellId);
        return base.UnregisterToSceneMgr();
    }

    /// <summary>
    /// A door is open while the player stands right before it, on one of its two cells, unless he is a raider. It stays open for those who
    /// come after him, and opens for other players and for whoever follows while nobody beats at it.
    /// </summary>
    public override void UpdateState()
    {
        if (Building is null || HomeSceneContainer.Ground is not { } ground || NetData.Instance.HomeData is RobNetHomeLand
            || SceneUnitContainer.MainPlayer is not { } player)
            return;

        var cell = ground.GetCellID(player.Position);
        var isAtDoor = cell == BuildingProp.CellId || cell == BuildingProp.DoorConnectCellId;
        var threshold = Time.Now - LastBlow < HoldTime ? BesetThreshold : Threshold;
        if (isAtDoor && player.IsAlive && StandsIn(player.Position))
            held = this;
        else if (held == this)
            held = null;
        if ((isAtDoor && MathF.Abs(DepthOf(player.Position)) < threshold) || (threshold == Threshold && IsFriendAtDoor()))
            OpenDoor();
        else if (!IsHeldOpen(player))
            CloseDoor();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (held == this)
            held = null;
    }

    /// <summary>All boards of a house lie along it, whichever way their pieces were built.</summary>
    void LayAlong(SceneObject model) => model.Transform.LocalRotation =
        Rotation.Yaw(BuildingProp.Orientation is NetHomeBuild.ori_left or NetHomeBuild.ori_right ? 90 : 0);

    /// <summary>All walls along a line show the same face, from whichever cell they were built.</summary>
    public void ValidateWallFace(int ori)
    {
        if (mLoadedGo?.Find("Wall") is { } face)
            face.Transform.LocalRotation = Rotation.Yaw(ori is NetHomeBuild.ori_left or NetHomeBuild.ori_back ? 180 : 0);
    }

    public override Vector3 NearestPart(Vector3 place) => !IsWall
        ? Position
        : WallPlace + RightDir * Math.Clamp(Vector3.Dot(place - WallPlace, RightDir), -HomeCell.CellSize / 2, HomeCell.CellSize / 2);

    /// <summary>Whether a place in the wall lies between the posts of an open door.</summary>
    public bool IsOpenAt(Vector3 place) => mbDoorOpen && MathF.Abs(Vector3.Dot(place - WallPlace, RightDir)) < HalfDoorway;

    /// <summary>
    /// Where somebody runs who pushes against the wall right beside the door: along it to the opening, and straight through. Null for whoever
    /// means something else.
    /// </summary>
    public Vector3? DrawIn(Vector3 place, Vector3 stick)
    {
        var depth = DepthOf(place);
        var aside = Vector3.Dot(place - WallPlace, RightDir);
        var way = Direction * -MathF.Sign(depth);
        var ahead = Vector3.Dot(stick, way) / MathF.Max(stick.HorizonSize(), 0.001f);
        if (!IsDoor || ahead < Past || MathF.Abs(depth) > Threshold || MathF.Abs(aside) > (ahead > Straight ? DrawnStraight : Drawn)
            || (MathF.Abs(aside) > Drawn && (GeometryExtensions.CanMoveAmount(way * Threshold, place, 0)
                || !GeometryExtensions.CanMoveAmount(RightDir * -aside, place, 0))))
            return null;

        var goal = MathF.Abs(aside) > Through ? RightDir * -MathF.Sign(aside) : (way - RightDir * aside).Normalized();
        return goal * stick.HorizonSize();
    }

    public void OpenDoor()
    {
        if (Swing(true))
            ClearDoorway();
    }

    public void CloseDoor()
    {
        if (!Swing(false))
            return;

        EnableObstacles();
        TurnOut();
    }

    public void InvalidatObstacle()
    {
        if (!mbDoorOpen)
            EnableObstacles();
    }

    public override void DisableObstacles()
    {
        base.DisableObstacles();
        postCells.ForEach(base.ClearObstacleAttr);
        postCells.Clear();
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        if (NetHomeBuild.IsWall(Model))
        {
            mDoor = NetHomeBuild.IsDoor(Model) ? Tools.FindTransformContainName(model, "Door") : null;
            Tools.RecursiveUnifyLayer(model, Layers.Obstacles);
            ValidateWallFace(BuildingProp.Orientation);
        }
        else if (NetHomeBuild.IsFloor(Model))
        {
            Tools.RecursiveUnifyLayer(model, Layers.Terrain);
            LayAlong(model);
            (SceneUnitContainer.MainPlayer as CharacterMovable)?.ForceStop();
            HomeSceneContainer.OnFloorLoaded(Position);
        }
        else
        {
            base.PostInitiateModel(model);
        }
    }

    protected override void OnUpdate()
    {
        if (mDoor is null)
            return;

        UpdateState();
        if (doorAngle == WantedAngle)
            return;

        mfDoorRotPast += Time.Delta;
        doorAngle = mfDoorRotPast >= mfDoorRotDuration
            ? WantedAngle
            : float.Lerp(swingStart, WantedAngle, mfDoorRotPast / mfDoorRotDuration);
        mDoor.Transform.LocalRotation = Rotation.Yaw(doorAngle);
        if (doorAngle == WantedAngle)
            Post(CharacterMsg.MsgCode.RefreshNavMesh);
    }

    protected override void SetObstacleAttr(GridCell cell)
    {
        HomeObstacles.Current.Add(cell, true);
        cell.SetBlocked(true);
    }

    protected override void ClearObstacleAttr(GridCell cell)
    {
        if (HomeObstacles.Current.Remove(cell, true))
            cell.SetBlocked(false);
    }

    /// <summary>Opens the cells between the posts. Those that a post stands in stay shut for walkers, but blows pass it.</summary>
    void ClearDoorway()
    {
        for (var i = mCoveredCells.Count - 1; i >= 0; i--)
        {
            var cell = mCoveredCells[i];
            var aside = MathF.Abs(Vector3.Dot(cell.Position - WallPlace, RightDir));
            if (aside > HalfDoorway)
                continue;

            ClearObstacleAttr(cell);
            mCoveredCells.RemoveAt(i);
            if (aside + cell.Grid.CellSize / 2 <= HalfDoorway)
                continue;

            base.SetObstacleAttr(cell);
            postCells.Add(cell);
        }
    }

    /// <summary>A wall leans into the cell from which it was built.</summary>
    protected override void Lean(float degrees)
    {
        if (mLoadedGo?.Find("Wall") is not { } face)
            return;

        ValidateWallFace(BuildingProp.Orientation);
        face.Transform.LocalRotation = Rotation.Euler(-degrees, 0, 0) * face.Transform.LocalRotation;
    }

    /// <summary>A companion follows the player through the door and isn't past it yet.</summary>
    bool IsHeldOpen(ICharacterUnit player)
    {
        if (!mbDoorOpen)
            return false;

        var side = MathF.Sign(DepthOf(player.Position));
        var heroes = SceneUnitContainer.Heros;
        for (var i = 0; i < heroes.Count; i++)
        {
            if (heroes[i] is HeroComponent { IsFollowing: true } hero && hero.Position.HorizonDistance(WallPlace) < FollowersRange
                && side * DepthOf(hero.Position) < BesideDoor)
                return true;
        }

        return false;
    }

    bool IsFriendAtDoor()
    {
        var friends = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < friends.Count; i++)
        {
            if (friends[i] is NetPawn { IsVisible: true } or CharacterMovable { IsGoingThroughDoor: true }
                && MathF.Abs(DepthOf(friends[i].Position)) < Threshold && MathF.Abs(AsideOf(friends[i].Position)) < HalfDoorway)
                return true;
        }

        return false;
    }

    bool StandsIn(Vector3 place) =>
        MathF.Abs(AsideOf(place)) < HalfDoorway && OutwardSide() * DepthOf(place) is > -HeldBehind and < HeldBefore;

    /// <summary>They stop before the player, and at the door itself if he stands behind it.</summary>
    bool KeepsOut(Vector3 from, Vector3 to)
    {
        if (!mbDoorOpen || SceneUnitContainer.MainPlayer is not CharacterPlayer { IsFakingDeath: false } player || MathF.Abs(AsideOf(to)) > HoldWidth)
            return false;

        var own = DepthOf(player.Position);
        var side = DepthOf(from) < own ? -1 : 1;
        var left = side * DepthOf(to);
        return left < side * DepthOf(from) && left < MathF.Max(side * own + HoldGap, 0);
    }

    float AsideOf(Vector3 place) => Vector3.Dot(place - WallPlace, RightDir);

    /// <summary>How far beyond the doorway's middle line a place lies, seen from the door's own cell.</summary>
    float DepthOf(Vector3 place) => Vector3.Dot(place - WallPlace, Direction);

    /// <summary>A door that shuts pushes those out who stand in it. They would walk on through it.</summary>
    void TurnOut()
    {
        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is not CharacterCombat { IsAlive: true } mob || Grids.Current.GetGrid(mob.Position) is not { } grid
                || !mCoveredCells.Contains(grid.GetCell(mob.Position)))
                continue;

            var way = Direction * (OutwardSide() * BesideDoor - DepthOf(mob.Position));
            GeometryExtensions.GetNearestWalkablePos(mob.Position + way, out var outside);
            mob.TeleportTo(outside);
        }
    }

    /// <summary>
    /// 1 when the way out leads from the door's own cell over to the other one, -1 when it leads back. Between two rooms, or none, out is
    /// where the player isn't.
    /// </summary>
    int OutwardSide()
    {
        var isHereIndoors = HomeSceneContainer.Ground?.GetCell(BuildingProp.CellId) is { HasRoof: true };
        var isThereIndoors = HomeSceneContainer.Ground?.GetCell(BuildingProp.DoorConnectCellId) is { HasRoof: true };
        if (isHereIndoors != isThereIndoors)
            return isHereIndoors ? 1 : -1;

        return SceneUnitContainer.MainPlayer is { } player && DepthOf(player.Position) > 0 ? -1 : 1;
    }

    /// <summary>False when there is no door, or it is that way already.</summary>
    bool Swing(bool open)
    {
        if (mDoor is null || mbDoorOpen == open)
            return false;

        mbDoorOpen = open;
        swingStart = doorAngle;
        mfDoorRotPast = 0;
        mfDoorRotDuration = MathF.Max(MathF.Abs(WantedAngle - swingStart) / OpenAngle * FullSwingTime, ShortestSwingTime);
        return true;
    }
}
