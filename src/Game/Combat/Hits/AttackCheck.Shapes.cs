using System.Numerics;
using Engine;
using Rules;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class AttackCheck
{
    /// <summary>The values of a bullet's area type.</summary>
    public const int Circle = 1, Rect = 2, Sector = 3, Sphere = 4;

    /// <summary>Whether a row has all sizes of its shape; tells when it hasn't.</summary>
    public static bool ValidateShapeParam(int areaType, List<float> sizes)
    {
        var (least, name) = areaType switch
        {
            Circle => (2, "圆形"),
            Rect => (3, "矩形"),
            Sector => (3, "扇形"),
            Sphere => (1, "球形"),
            _ => (0, ""),
        };
        if (sizes.Count < least)
            MyLog.LogError($"{name}参数个数不足");
        return sizes.Count >= least;
    }

    /// <summary>Where an area begins. The offset doesn't turn with the bullet.</summary>
    public static Vector3 GetStartPosition(AttackCheckParam param, ISceneUnit caster) => caster.Position + OffsetOf(param);

    public static bool IsInside(AttackCheckParam param, ISceneUnit caster, ISceneUnit unit, out Vector3 center)
    {
        center = caster.Position;
        return param.iAreaType switch
        {
            Circle => IsInsideCircle(param, caster, unit, ref center),
            Rect => IsInsideRect(param, caster, unit, ref center),
            Sector => IsInsideSector(param, caster, unit, ref center),
            Sphere => IsInsideSphere(param, caster, unit, ref center),
            _ => false,
        };
    }

    /// <summary>The sizes are radius and height.</summary>
    public static bool IsInsideCircle(AttackCheckParam param, ISceneUnit caster, ISceneUnit unit, ref Vector3 center)
    {
        var radius = param.fListShapeParam[0];
        var height = param.fListShapeParam[1];
        var box = unit.mBound;
        center = GetStartPosition(param, caster) + Vector3.UnitY * height / 2;
        if (!IsLevelWith(box, center.Y, height / 2))
            return false;

        var way = (center - box.Center).HorizonDirection();
        if (way.Length() < radius)
            return true;

        var nearest = way.Normalized() * (way.Length() - radius);
        return MathF.Abs(Vector3.Dot(nearest, Flat(unit.RightDir))) <= box.Extents.X
            && MathF.Abs(Vector3.Dot(nearest, Flat(unit.Direction))) <= box.Extents.Z;
    }

    /// <summary>The sizes are length, width and height. The bullet's stray moves the middle aside, but doesn't turn the sides.</summary>
    public static bool IsInsideRect(AttackCheckParam param, ISceneUnit caster, ISceneUnit unit, ref Vector3 center)
    {
        var length = param.fListShapeParam[0];
        var width = param.fListShapeParam[1];
        var height = param.fListShapeParam[2];
        var box = unit.mBound;
        var ahead = Vector3.Transform(caster.Direction.Normalized(), Rotation.Yaw(param.fRotation));
        center = GetStartPosition(param, caster) + ahead * length / 2 + Vector3.UnitY * height / 2;
        if (!IsLevelWith(box, center.Y, height / 2)
            || 2 * center.HorizonDistance(box.Center) > MathF.Max(width, length) + MathF.Max(box.Size.X, box.Size.Z))
            return false;

        var area = new Footprint(new Bounds(center, new Vector3(width, height, length) / 2), caster);
        var feet = new Footprint(box, unit);
        return IsBodyBeside(unit, area) && ProjectedCornorIntersects(feet, area) && ProjectedCornorIntersects(area, feet);
    }

    /// <summary>The sizes are radius, the whole angle in degrees, and height.</summary>
    public static bool IsInsideSector(AttackCheckParam param, ISceneUnit caster, ISceneUnit unit, ref Vector3 center)
    {
        var radius = param.fListShapeParam[0];
        var angle = param.fListShapeParam[1];
        var height = param.fListShapeParam[2];
        var box = unit.mBound;
        center = GetStartPosition(param, caster) + Vector3.UnitY * height / 2;
        return IsLevelWith(box, center.Y, height / 2) && IsBodyNear(unit, caster, radius) && IsBoundInSector(box, caster, radius, angle);
    }

    /// <summary>The size is the radius; only the corners of a unit count.</summary>
    public static bool IsInsideSphere(AttackCheckParam param, ISceneUnit caster, ISceneUnit unit, ref Vector3 center)
    {
        center = GetStartPosition(param, caster);
        Span<Vector3> corners = stackalloc Vector3[Corners];
        FillPlaneCorner(new Footprint(unit.mBound, unit), corners);
        foreach (var corner in corners)
        {
            if (Vector3.Distance(corner, center) <= param.fListShapeParam[0])
                return true;
        }

        return false;
    }

    /// <summary>
    /// Whether the nearest point of a box lies within reach, and that point or the middle ahead. Close by, the nearest point may lie aside
    /// of somebody whom the caster faces.
    /// </summary>
    static bool IsBoundInSector(Bounds box, ISceneUnit caster, float radius, float angle)
    {
        var way = Vector3.Clamp(caster.Position, box.Min, box.Max) - caster.Position;
        var toMiddle = (box.Center - caster.Position).HorizonDirection();
        return way.Length() <= radius && (way == Vector3.Zero || IsAhead(way) || IsAhead(toMiddle));

        bool IsAhead(Vector3 direction) => Rotation.Angle(direction, caster.Direction) <= angle / 2;
    }

    /// <summary>The bounds of a body that stands askew are wider than the body, and would be hit where it isn't.</summary>
    static bool IsBodyNear(ISceneUnit unit, ISceneUnit caster, float radius) => unit.mBoxBound is not { LocalBounds.Extents: var half }
        || unit.mBound.Center.HorizonDistance(caster.Position) <= radius + half.HorizonSize();

    /// <summary>The same for the sides of a strip.</summary>
    static bool IsBodyBeside(ISceneUnit unit, in Footprint area) => unit.mBoxBound is not { LocalBounds.Extents: var half }
        || MathF.Abs(Vector3.Dot(unit.mBound.Center - area.Center, Flat(area.Right))) <= area.Half.X + half.HorizonSize();

    /// <summary>
    /// Whoever stands close to one of the late touches him, and would be hit with his feet beside or behind the ground that has turned red.
    /// </summary>
    static bool IsOffRedGround(ICharacterUnit unit, in Check check)
    {
        if (check.Attack.faction != EFaction.Monster || !MindsWalls(check))
            return false;

        var way = (unit.Position - check.Caster.Position).HorizonDirection();
        var sizes = check.Param.fListShapeParam;
        return check.Param.iAreaType switch
        {
            Rect => Vector3.Dot(way, check.Caster.Direction) < 0,
            Sector => Rotation.Angle(way, check.Caster.Direction) > RedGround.AngleOf(sizes[1], sizes[0]) / 2,
            _ => false,
        };
    }

    static bool IsLevelWith(Bounds box, float middle, float halfHeight) =>
        box.Max.Y >= middle - halfHeight && box.Min.Y <= middle + halfHeight;

    static Vector3 OffsetOf(AttackCheckParam param) => param.fListShapeOffest is [var x, var y, var z] ? new(x, y, z) : default;

    /// <summary>No part of the area is farther from the bullet.</summary>
    static float Reach(AttackCheckParam param) => OffsetOf(param).HorizonSize() + param.iAreaType switch
    {
        Circle or Sector or Sphere => param.fListShapeParam[0],
        Rect => param.fListShapeParam[0] + param.fListShapeParam[1] / 2,
        _ => 0,
    };
}
