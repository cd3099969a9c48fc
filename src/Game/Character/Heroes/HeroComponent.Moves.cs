using System.Numerics;
using Engine;
using Zell.Character.Battle.Player.Hero;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class HeroComponent
{
    const float RoughPi = 3.14f;

    /// <summary>How many times his pace somebody runs who has fallen far behind.</summary>
    internal const float Sprint = 2;

    /// <summary>Degrees, also between the places beside the player that are tried.</summary>
    const int WholeTurn = 360, Turn = 45;

    /// <summary>The part of a way that keeps him clear of the wall at its end.</summary>
    const float Clear = 0.9f;

    /// <summary>Seconds after which a hero who was sent away is gone, even if something stands in his way.</summary>
    const float LongestFarewell = 8;

    /// <summary>Metres within which he would stand in the player.</summary>
    const float Elbow = 1.1f;

    /// <summary>Metres by which the ground falls before he may get his feet wet.</summary>
    const float Step = 0.1f;

    /// <summary>Metres from a player who plays dead at which no blow for a hero reaches him, and those at which a hero is left alone himself.</summary>
    const float WellAway = 9, Unseen = 7;

    readonly Bystanders bystanders = new(static unit => unit == SceneUnitContainer.MainPlayer);
    bool mbPathFindingSucceed;
    bool mbMoveToDelta;
    Vector3 mTargetPos;

    /// <summary>The hero is far behind, and runs.</summary>
    public bool IsFlash { get; set; }

    /// <summary>The hero goes after the player, who has left him behind.</summary>
    public bool IsFollowing => FSM is { CurrState: EHeroState.Follow } && !Dismiss;

    /// <summary>A place, or the last one on the straight way there: nobody is set down in a room that is shut.</summary>
    public static Vector3 ShortOfWalls(Vector3 start, Vector3 place)
    {
        var whole = (place - start).HorizonDirection();
        var way = whole;
        GeometryExtensions.FixupMoveAmount(ref way, start, 0);
        return way.Length() >= whole.Length() - 0.01f ? place : start + way * Clear;
    }

    /// <summary>
    /// His place beside the player, which turns with the player. Where a wall is in the way it lies farther round, first behind him. From a player who
    /// plays dead he goes well away, lest anybody fights above him, but only to where nobody is.
    /// </summary>
    public Vector3 GetTargetPos()
    {
        if (SceneUnitContainer.MainPlayer is not { } player)
            return Position;

        var offset = Property.Data?.GetFollowPoint(mnSceneSrl) ?? default;
        if (!IsPlayerLying)
            return FindPlaceBeside(player, offset);
        if (Position.HorizonDistance(player.Position) is > Unseen and < WellAway + Unseen && IsLonely(Position))
            return Position;

        return FindOpenPlace(player, offset.Normalized() * WellAway, static (_, place) => IsLonely(place)) ?? FindPlaceBeside(player, offset);
    }

    /// <summary>A place beside somebody, or one farther round him that no wall parts from him.</summary>
    /// <param name="player">Whom the hero follows.</param>
    /// <param name="offset">Metres to his right, and ahead of him.</param>
    public static Vector3 FindPlaceBeside(ICharacterUnit player, Vector3 offset) =>
        FindOpenPlace(player, offset, static (leader, place) => !GivesAway(leader, place))
        ?? ShortOfWalls(player.Position, PlaceBeside(player, offset, 0));

    /// <summary>The player has gone through a door, or is behind a wall.</summary>
    public bool IsApartFrom(ICharacterUnit player) => IsDoorBetween(player.Position, Position) || IsWalledOffFrom(player);

    /// <summary>A fight has left him in a fire or in the lake, where nobody waits who has the choice.</summary>
    public bool StandsBadly => !GeometryExtensions.IsWalkable(Position) || (SceneUnitContainer.MainPlayer is { } player && IsInWater(player, Position));

    public void ReleaseFollowPoint() => Property.Data?.ClearFollowPoint(mnSceneSrl);

    /// <summary>Stands at his place at once.</summary>
    public void CatchUp()
    {
        ForceStop();
        TeleportTo(SceneUnitContainer.MainPlayer is { } player ? ShortOfWalls(player.Position, GetTargetPos()) : Position);
        SceneUnitContainer.PostUnitMoved(this, false);
    }

    public bool CheckArrive(Vector3 point, bool stop)
    {
        var hasArrived = IsArrived(point);
        if (hasArrived && stop)
            ForceStop();
        return hasArrived;
    }

    /// <summary>The states ask in every frame, but a way that is sought or followed is good until its goal moves.</summary>
    public bool IsPathRequestable(Vector3 point) => Dismiss || !PathFinding || point.HorizonDistance(mTargetPos) > min_arrive_distance;

    public override bool MoveTo(Vector3 position, EAIMoveType moveType)
    {
        if (!IsPathRequestable(position))
            return false;

        mTargetPos = position;
        return base.MoveTo(position, moveType);
    }

    /// <summary>Takes one step straight towards a place.</summary>
    public void MoveToNoObstacle(Vector3 point)
    {
        mbMoveToDelta = true;
        StepOntoOpenGround();
        var way = (point - Position).HorizonDirection();
        mfCurSpeed = ResolveCurSpeed(way.X, way.Z);
        var step = PastOthers(way.Normalized() * MathF.Min(mfCurSpeed * Time.Delta, way.Length()));
        if (CanRot() || Dismiss)
            TurnDir(way, RotateSpeed);
        MoveDelta(ref step, true, way);
    }

    /// <summary>Ends a straight walk or a way.</summary>
    public void PathStop()
    {
        if (!mbMoveToDelta)
        {
            PathStop(true);
            return;
        }

        mbMoveToDelta = false;
        Halt();
        OnPathStop(true);
    }

    /// <summary>Stands still, and looks where he looked.</summary>
    public void Halt()
    {
        DropPath();
        OnStop();
    }

    public override void PathStop(bool bReachEnd)
    {
        base.PathStop(bReachEnd);
        if (bReachEnd && Dismiss)
            DestroySelf();
        else if (bReachEnd && FSM?.CurrState == EHeroState.Offest)
            FSM.Switch(EHeroState.Idle);
    }

    public override bool CanMove() => Dismiss || base.CanMove();

    /// <summary>No way round is worth leaving the player for. Whoever waits for a better one doesn't run on the spot.</summary>
    protected override void PostPathComplete(GridPath path)
    {
        if (Dismiss || !Strays(path))
            base.PostPathComplete(path);
        else
            Halt();
    }

    /// <summary>Nobody runs through the player.</summary>
    protected override Vector3 PastOthers(Vector3 step)
    {
        var past = bystanders.Pass(Position, step, Time.Delta);
        return past == step ? step : GeometryExtensions.FixFootStep(Position, past, Time.Delta);
    }

    protected override void PostPathReqSent(PathRequest request) => mbPathFindingSucceed = true;

    protected override void OnPathFindingFailed() => mbPathFindingSucceed = false;

    protected override float ResolveCurSpeed(float dx, float dz)
    {
        var speed = base.ResolveCurSpeed(dx, dz);
        if (IsFlash)
            return Sprint * speed;
        if (!IsBattleMove || IsCrawling)
            return speed;

        if (dx != 0 || dz != 0)
            speed *= Property.Data?.GetSpeedPre(Rotation.Angle(new Vector3(dx, 0, dz), Direction)) ?? 1;
        return SkillMgr?.RunningSkill?.Data is { iCanMove: not 0 } skill ? speed * skill.iMovePercent / 100 : speed;
    }

    /// <summary>The open place nearest to one beside the player.</summary>
    /// <param name="offset">Metres to his right, and ahead of him.</param>
    /// <param name="turn">Degrees round him, to the left.</param>
    static Vector3 PlaceBeside(ICharacterUnit player, Vector3 offset, float turn)
    {
        var angle = Rotation.Angle(player.Direction, Vector3.UnitZ);
        var (sin, cos) = MathF.SinCos(((player.Direction.X < 0 ? angle : WholeTurn - angle) + turn) * RoughPi / 180);
        var place = GetExtendHeigth(player.Position + new Vector3(offset.X * cos - offset.Z * sin, 0, offset.X * sin + offset.Z * cos));
        GeometryExtensions.GetNearestWalkablePos(place, out var open);
        return (SceneUnitContainer.Car as ChariotComponent)?.Outside(open) ?? open;
    }

    /// <summary>Rather one farther round the player than one beyond a fence.</summary>
    static Vector3? FindOpenPlace(ICharacterUnit player, Vector3 offset, Func<ICharacterUnit, Vector3, bool> suits) =>
        FindOpenPlace(player, offset, suits, 0) ?? FindOpenPlace(player, offset, suits, GeometryExtensions.OverLowThings);

    static Vector3? FindOpenPlace(ICharacterUnit player, Vector3 offset, Func<ICharacterUnit, Vector3, bool> suits, int exceptions)
    {
        for (var turn = 0; turn < WholeTurn; turn += Turn)
        {
            var place = PlaceBeside(player, offset, offset.X > 0 ? -turn : turn);
            if (place.HorizonDistance(player.Position) > Elbow && IsOpenBetween(player, place, exceptions)
                && !IsDoorBetween(player.Position, place) && !FarmResUtil.IsInOpenDoor(place) && suits(player, place)
                && !IsInWater(player, place))
                return place;
        }

        return null;
    }

    /// <summary>In deeper water than the player: whoever wades is followed.</summary>
    static bool IsInWater(ICharacterUnit player, Vector3 place) => place.Y < player.Position.Y - Step && Waters.DepthAt(place) > 0;

    static bool IsLonely(Vector3 place) => !SceneUnitContainer.Mobs.Any(mob => mob.IsAlive && mob.Position.HorizonDistance(place) < Unseen);

    static bool IsOpenBetween(ICharacterUnit player, Vector3 place, int exceptions) =>
        GeometryExtensions.CanMoveAmount((place - player.Position).HorizonDirection(), player.Position, exceptions);

    /// <summary>Whoever creeps up to somebody wants nobody between them.</summary>
    static bool GivesAway(ICharacterUnit player, Vector3 place)
    {
        if (!IsPlayerHiding || player != SceneUnitContainer.MainPlayer
            || SceneUnitContainer.Mobs.Where(static mob => mob.IsAlive).MinBy(mob => mob.Position.HorizonDistance(player.Position)) is not { } nearest)
            return false;

        return place.HorizonDistance(nearest.Position) < player.Position.HorizonDistance(nearest.Position);
    }

    static bool IsDoorBetween(Vector3 place, Vector3 other) => HomeSceneContainer.Ground?.IsDoorBetween(place, other) == true;

    static bool Strays(GridPath path)
    {
        var farthest = LocalData.Instance.Globals.PathingWapPointToPlayerDist + (IsPlayerLying ? WellAway : 0);
        for (var i = 0; SceneUnitContainer.MainPlayer is { } player && i < path.Count; i++)
        {
            if (path[i].HorizonDistance(player.Position) > farthest)
                return true;
        }

        return false;
    }

    void WalkOffStraight()
    {
        if (IsArrived(mTargetPos))
            DestroySelf();
        else
            MoveToNoObstacle(mTargetPos);
    }
}
