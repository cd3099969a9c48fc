/*
 * Tests whether units overlap, treating each as a box turned to its unit's facing. The searches
 * over mobs and players go through FindInWay, which returns the first unit that passes IsCollid.
 * IsCollid compares heights, then projects the corners of one box onto the axes of the other. The
 * rectangle and sphere tests of this class use the same helpers.
 */
using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class AttackCheck
{
    const int Corners = 4;

    /// <summary>Whether somebody stands in another's way, as the first one sees it.</summary>
    public static bool IsCollid(ISceneUnit caster, ISceneUnit other)
    {
        var own = caster.mBound;
        // Only the caster's axes are tried, so swapping the two units can change the answer;
        // IsInsideRect projects both ways.
        return IsLevelWith(other.mBound, own.Center.Y, own.Extents.Y)
            && ProjectedCornorIntersects(new Footprint(other.mBound, other), new Footprint(own, caster));
    }

    public static bool IsCollidMobs(ISceneUnit caster) => FindInWay(caster, SceneUnitContainer.Mobs, alsoDead: false) is not null;

    /// <summary>
    /// Dead enemy players still count as in the way, unlike dead mobs.
    /// </summary>
    public static bool IsCollidEnemyPlayers(ISceneUnit caster) =>
        FindInWay(caster, SceneUnitContainer.EnemyPlayers, alsoDead: true) is not null;

    public static bool IsCollidPlayers(ISceneUnit caster, out ICharacterUnit? collider) =>
        (collider = FindInWay(caster, SceneUnitContainer.Players, alsoDead: false)) is not null;

    static ICharacterUnit? FindInWay(ISceneUnit caster, IReadOnlyList<ICharacterUnit> units, bool alsoDead)
    {
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units[i];
            // The serial keeps the caster from blocking himself when he is in the list.
            if (unit.Srl != caster.Srl && (alsoDead || unit.IsAlive) && unit.mBoxBound is { Object.ActiveInHierarchy: true }
                && IsCollid(caster, unit))
                return unit;
        }

        return null;
    }

    /// <summary>
    /// The four corners lie at the height of the box's centre, not at its foot.
    /// </summary>
    static void FillPlaneCorner(in Footprint box, Span<Vector3> corners)
    {
        var ahead = box.Forward * box.Half.Z;
        var aside = box.Right * box.Half.X;
        corners[0] = box.Center - ahead - aside;
        corners[1] = box.Center - ahead + aside;
        corners[2] = box.Center + ahead - aside;
        corners[3] = box.Center + ahead + aside;
    }

    /// <summary>Whether the corners of a box reach over another along both of that one's axes.</summary>
    static bool ProjectedCornorIntersects(in Footprint box, in Footprint onto)
    {
        Span<Vector3> corners = stackalloc Vector3[Corners];
        FillPlaneCorner(box, corners);
        // Flattened axes keep a height difference between the boxes out of the dot products.
        var right = Flat(onto.Right);
        var forward = Flat(onto.Forward);
        // Starting from the opposite extremes lets the first corner set both limits.
        var least = new Vector2(float.MaxValue);
        var most = new Vector2(float.MinValue);
        foreach (var corner in corners)
        {
            var along = new Vector2(Vector3.Dot(corner - onto.Center, right), Vector3.Dot(corner - onto.Center, forward));
            least = Vector2.Min(least, along);
            most = Vector2.Max(most, along);
        }

        return IsInSegment(least.X, most.X, onto.Half.X) && IsInSegment(least.Y, most.Y, onto.Half.Z);
    }

    /// <summary>
    /// Touching ends count. With half 1, a span from 0.5 to 2 overlaps, while one from 1.5 to 2
    /// fails because 1.5 exceeds 1.
    /// </summary>
    static bool IsInSegment(float min, float max, float half) => min <= half && max >= -half;

    static Vector3 Flat(Vector3 axis) => axis.HorizonDirection().Normalized();

    /// <summary>A box, laid along the facing of a unit.</summary>
    readonly record struct Footprint(Vector3 Center, Vector3 Half, Vector3 Forward, Vector3 Right)
    {
        public Footprint(Bounds box, ISceneUnit facing)
            : this(box.Center, box.Extents, facing.Direction.Normalized(), facing.RightDir.Normalized())
        {
        }
    }
}
