using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Finds where somebody stands to work on a thing with a tool: at its edge, so that the tool meets it.</summary>
static class WorkPlace
{
    /// <summary>The degrees by which he goes round the thing for a better place, and how often to either side.</summary>
    const float Turn = 22.5f;
    const int Turns = 4;

    /// <summary>How far from the thing's side he still reaches it, and by how many metres he looks for open ground.</summary>
    const float Reach = 1.5f, Stride = 0.1f;

    /// <summary>Nobody shifts his feet for so many metres.</summary>
    const float Shuffle = 0.25f;

    /// <summary>A metre between him and the thing is as bad as so many more on the way.</summary>
    const float Awkward = 3;

    /// <summary>Farther from the middle than the side of anything.</summary>
    const float Outside = 6;

    /// <param name="thing">What he works on.</param>
    /// <param name="start">Where he comes from.</param>
    /// <param name="elbow">Metres that he leaves between himself and the thing.</param>
    /// <returns>Null when the thing has no body, or no open ground beside it.</returns>
    public static Vector3? Find(FarmResUnit thing, Vector3 start, float elbow)
    {
        if (thing.mBoxBound is not { } body)
            return null;

        var side = (start - thing.Position).HorizonDirection().Normalized();
        var look = new Ray(start with { Y = body.Bounds.Center.Y }, -side);
        if (body.Cast(look, elbow + Shuffle, out _) && GeometryExtensions.IsWalkable(start))
            return start;

        Vector3? best = null;
        var least = float.MaxValue;
        for (var i = -Turns; i <= Turns; i++)
        {
            var way = Vector3.Transform(side, Rotation.Yaw(i * Turn));
            if (FindGap(body, thing.Position, way, elbow) is not var (place, gap))
                continue;

            var cost = place.HorizonDistance(start) + gap * Awkward;
            if (cost >= least)
                continue;

            best = place;
            least = cost;
        }

        return best;
    }

    /// <summary>The first open place on the way out of a thing, and how far from its side that lies.</summary>
    static (Vector3 Place, float Gap)? FindGap(BoxCollider body, Vector3 middle, Vector3 way, float elbow)
    {
        var outside = middle + way * Outside;
        if (!body.Cast(new Ray(outside with { Y = body.Bounds.Center.Y }, -way), Outside, out var distance))
            return null;

        for (var gap = elbow; gap < Reach; gap += Stride)
        {
            var place = outside - way * (distance - gap);
            if (GeometryExtensions.IsWalkable(place))
                return (place, gap);
        }

        return null;
    }
}
