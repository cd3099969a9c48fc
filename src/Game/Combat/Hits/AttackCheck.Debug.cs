/*
 * Builds a scene object with the outline component that matches an attack's area type.
 */
using Engine;
using Zell.Scene;

namespace Zell.Character;

partial class AttackCheck
{
    /// <summary>Puts the outline of an area into the scene for some seconds; null for an unknown shape.</summary>
    public static AttackAreaDebug? SpawnAttackAreaDebug(ISceneUnit caster, AttackCheckParam param, float duration)
    {
        if (param.iAreaType is < Circle or > Sphere || !ValidateShapeParam(param.iAreaType, param.fListShapeParam))
            return null;

        // Shortens the sizes inside param itself, so it must run before Initialize reads them, and
        // the caller's list stays changed.
        ShrinkAreaByCollision(param, caster);
        var go = new SceneObject("_debugAtkArea");
        AttackAreaDebug area = param.iAreaType switch
        {
            Circle => go.Add<AttackAreaDebugCircle>(),
            Rect => go.Add<AttackAreaDebugRect>(),
            Sector => go.Add<AttackAreaDebugSector>(),
            _ => go.Add<AttackAreaDebugSphere>(),
        };
        area.Duration = duration;
        // Sync must place the transform first, because Initialize uses it to turn the points of
        // circles and rectangles into world space.
        area.Sync(caster, param.fRotation, param.fArrOffset, param.fListShapeOffest);
        area.Initialize(param.fListShapeParam);
        return area;
    }
}
