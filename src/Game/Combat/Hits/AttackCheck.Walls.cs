using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;
using static Zell.Character.EBulletType;

namespace Zell.Character;

partial class AttackCheck
{
    /// <summary>Metres that somebody may have gone since his blow began.</summary>
    const float Stride = 0.5f;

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

    /// <summary>Whether a wall keeps an attack from whoever stands behind it. Cures and calls pass.</summary>
    static bool MindsWalls(in Check check) => check.Type is ToEnemy or ToEnemyAndFarmRes && !check.Param.SkipDamage;

    /// <summary>Whether a blow would have to go through a wall to reach somebody. Things of the map are walls themselves.</summary>
    static bool IsBehindWall(ICharacterUnit unit, in Check check)
    {
        if (!MindsWalls(check))
            return false;

        var source = SourceOf(check.Param, check.Caster);
        return SceneUnitContainer.GetUnit(check.Attack.ownerSrl) is { } owner && owner.Position.HorizonDistance(source) <= Stride
            ? IsWalledOff(owner, unit)
            : IsHidden(source, unit);
    }

    /// <summary>Whether a wall or a shut door keeps the blows of two from each other: whoever can strike somebody can be struck by him.</summary>
    internal static bool IsWalledOff(ISceneUnit striker, ISceneUnit unit) =>
        IsHidden(striker.Position, unit) && IsHidden(unit.Position, striker);

    /// <summary>Beside a corner somebody's nearest point may be hidden, although one stands face to face with him.</summary>
    static bool IsHidden(Vector3 source, ISceneUnit unit)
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
