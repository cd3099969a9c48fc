using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A bullet that flies, and can look for whom it hits all along its way.</summary>
public sealed class BulletMovable : BulletComponent
{
    const int Ahead = 1;

    /// <summary>Metres between two checks, so that nobody is skipped in a long frame.</summary>
    const float LongestStep = 0.6f;

    /// <summary>Metres that an area must lose before a wall is the reason.</summary>
    const float Cut = 0.05f;

    const float WaterRayRise = 100;
    const float WaterRayLength = 300;

    readonly HashSet<int> mHittedUnits = [];
    readonly BulletMoveLinear straight = new(default, default, 0, 0);
    IBulletMove? mMove;
    AttackCheckParam? mAtkCheckParam;

    /// <summary>The game time up to which the way has been checked.</summary>
    double checkedTime;

    /// <summary>The game time at which its flight is over.</summary>
    double endTime;

    protected override void OnReset()
    {
        mMove = null;
        mAtkCheckParam = null;
        checkedTime = mfStartTime;
        endTime = mfStartTime + Data.fLifeTime;
        mHittedUnits.Clear();
    }

    protected override void CreateEvts()
    {
        base.CreateEvts();
        if (Data.iCheckCount == 0 && !IsLifeBullet)
            mAtkCheckParam = WholeArea();
    }

    protected override void PostInit(ISceneUnit owner)
    {
        if (Data.iTargetType > Ahead)
            MyLog.LogWarning($"还未实现的iTargetType：{Data.iTargetType}");

        var end = Position + Direction * Data.fMoveSpeed * Data.fLifeTime;
        mMove = (Data.iTargetType, Data.iMoveType) switch
        {
            (Ahead, FliesStraight) => straight.Launch(Position, end, Data.fMoveSpeed, Data.fLifeTime),
            (Ahead, FliesInArc) => new BulletMoveCurve(Position, Landing(end), Data.fMoveSpeed, Data.fMoveHeight, Data.fLifeTime),
            _ => null,
        };
        if (owner is AIDriveComponent { SkillMgr.RunningSkill.Data.iListMoves.Count: > 0 } runner)
            endTime = mfStartTime + SecondsOf(runner, end - Position);
    }

    protected override void OnUpdate()
    {
        if (mMove is not null)
            Transform.Position = mMove.CurrentPosition;
        UpdateAttachedEffects();
        if (UpdateEvts() && CheckWay() && Time.Now >= endTime)
            DestroySelf();
    }

    /// <summary>Whoever dashes hits only as far as he gets, however low the thing is that stops him.</summary>
    float SecondsOf(AIDriveComponent runner, Vector3 way)
    {
        GeometryExtensions.FixupMoveAmount(ref way, runner.Position, 0);
        return Data.fMoveSpeed > 0 ? way.Length() / Data.fMoveSpeed : Data.fLifeTime;
    }

    /// <summary>The water or else the ground at a place.</summary>
    static Vector3 Landing(Vector3 place)
    {
        var down = new Ray(place + Vector3.UnitY * WaterRayRise, -Vector3.UnitY);
        var isWater = Physics.Current.Cast(down, out var water, WaterRayLength, Layers.Mask("Water"));
        return place with { Y = isWater ? water.Point.Y : GeometryExtensions.GetGroundHeight(place) };
    }

    /// <summary>Hits who stands on the way since the last frame. Answers whether the bullet flies on.</summary>
    bool CheckWay()
    {
        if (mAtkCheckParam is not { } area)
            return true;

        var srl = Srl;
        var from = checkedTime;
        var to = Math.Min(Time.Now, endTime);
        var steps = Math.Max(1, (int)Math.Ceiling((to - from) * (mMove is null ? 0 : Data.fMoveSpeed) / LongestStep));
        checkedTime = to;
        if (from == mfStartTime && HitsPastCorner() && !HasEnded(srl) && Data.iLifeType == UntilHit)
            DestroySelf();
        if (HasEnded(srl))
            return false;

        for (var step = mMove is not null && from == mfStartTime ? 0 : 1; step <= steps; step++)
        {
            if (mMove is not null)
                Transform.Position = mMove.PositionAt(from + (to - from) * step / steps);
            var hasHit = AttackCheck.CheckAll(Data.iBulletType, area, this, HitProperty, mHittedUnits);
            if (!HasEnded(srl) && ((hasHit && Data.iLifeType == UntilHit) || HasMetWall(area)))
                DestroySelf();
            if (HasEnded(srl))
                return false;
        }

        return true;
    }

    /// <summary>
    /// The grid closes whole cells, so beside the corner of a wall or a boat a player's muzzle may be in one. Whom he could strike past that corner he
    /// hits all the same.
    /// </summary>
    bool HitsPastCorner()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player || HitProperty.ownerSrl != player.Srl
            || mMove?.PositionAt(mfStartTime) is not { } muzzle || GeometryExtensions.IsWalkable(muzzle)
            || SceneUnitContainer.GetUnit<ICharacterUnit>(player.GetCurrentSkillTarget()) is not { Position: var target })
            return false;

        var area = WholeArea();
        area.fListShapeParam[0] = MathF.Min(target.HorizonDistance(player.Position), GeometryExtensions.ArmsLength);
        Transform.Position = player.Position with { Y = muzzle.Y };
        var hasHit = AttackCheck.CheckAll(Data.iBulletType, area, this, HitProperty, mHittedUnits);
        mAtkCheckParam = WholeArea();
        return hasHit;
    }

    /// <summary>An area that a wall has cut short would still hit whom it passes through behind the wall.</summary>
    bool HasMetWall(AttackCheckParam area) =>
        mMove is not null && area.fListShapeParam is [var length, ..] && length < Data.fListShapeParam[0] - Cut;
}
