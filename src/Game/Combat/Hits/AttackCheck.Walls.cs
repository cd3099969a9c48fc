using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;
using static Zell.Character.EBulletType;

namespace Zell.Character;

partial class AttackCheck
{
    /// <summary>Lets walls cut a sector or a rectangle short, for as long as its sizes are used.</summary>
    public static void ShrinkAreaByCollision(AttackCheckParam param, ISceneUnit caster)
    {
        if (param.iAreaType == Sector)
            ShrinkSector(param, caster);
        else if (param.iAreaType == Rect)
            ShrinkRect(param, caster);
    }

    static void ShrinkSector(AttackCheckParam param, ISceneUnit caster) =>
        param.fListShapeParam[0] = FreeLength(GetStartPosition(param, caster), caster.Direction, param.fListShapeParam[0]);

    static void ShrinkRect(AttackCheckParam param, ISceneUnit caster)
    {
        var start = GetStartPosition(param, caster);
        var sizes = param.fListShapeParam;
        sizes[0] = FreeLength(start, caster.Direction, sizes[0]);
        sizes[1] = 2 * FreeLength(start, caster.RightDir, sizes[1] / 2);
    }

    static float FreeLength(Vector3 start, Vector3 direction, float length)
    {
        var way = direction.Normalized() * length;
        var near = start + direction.Normalized() * MathF.Min(length, GeometryExtensions.ArmsLength);
        GeometryExtensions.FixupMoveAmount(ref way, start, GeometryExtensions.OverLowThings);

        // A long weapon, too, strikes whoever stands right beside the end of a wall.
        return way.Length() < start.HorizonDistance(near) && GeometryExtensions.CanReachPastCorner(start, near)
            ? start.HorizonDistance(near)
            : way.Length();
    }

    /// <summary>
    /// Whether a blow would have to go through a wall to reach somebody. Cures and calls do, and things of the map are walls themselves.
    /// Beside a corner somebody's nearest point may be hidden, although one stands face to face with him.
    /// </summary>
    static bool IsBehindWall(ICharacterUnit unit, in Check check)
    {
        if (check.Type is not (ToEnemy or ToEnemyAndFarmRes) || check.Param.SkipDamage)
            return false;

        return IsWalledOff(SourceOf(check.Param, check.Caster), unit);
    }

    /// <summary>Whether a wall or a shut door keeps every blow and shot from somebody.</summary>
    internal static bool IsWalledOff(Vector3 source, ICharacterUnit unit)
    {
        var nearest = Vector3.Clamp(source, unit.mBound.Min, unit.mBound.Max);
        return !GeometryExtensions.IsInTheClear(source, nearest) && !GeometryExtensions.IsInTheClear(source, unit.mBound.Center);
    }

    /// <summary>Where a blow comes from. Its area may begin an arm's length ahead, and so beyond a wall.</summary>
    static Vector3 SourceOf(AttackCheckParam param, ISceneUnit caster)
    {
        var offset = ConfigText.ToVec3(param.fArrOffset);
        return caster.Position - caster.RightDir * offset.X - caster.Direction * offset.Z;
    }
}
