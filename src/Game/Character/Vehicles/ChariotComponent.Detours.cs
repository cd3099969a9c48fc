using System.Numerics;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

// The grid knows nothing of the vehicle: on closed cells it could neither drive off nor be seen by monsters.
partial class ChariotComponent
{
    /// <summary>Metres from the body at which a way counts as crossing it, and at which a way round it turns.</summary>
    const float Graze = 0.1f, Berth = 0.6f;

    const int Corners = 4;

    /// <summary>Whether a place lies under the parked vehicle.</summary>
    public bool Covers(Vector3 place) => Crosses(place, place);

    /// <summary>Where to head for a goal: the next corner of the parked vehicle while that is in the way, else the goal itself.</summary>
    public Vector3 WayRound(Vector3 from, Vector3 goal)
    {
        if (!Crosses(from, goal) || Covers(from) || Covers(goal))
            return goal;

        var best = goal;
        var shortest = float.MaxValue;
        for (var first = 0; first < Corners; first++)
        {
            // The way passes this corner alone, or one of its neighbours too.
            for (var second = first - 1; second <= first + 1; second++)
            {
                var near = Corner(first);
                var far = Corner(second + Corners);
                var length = from.HorizonDistance(near) + near.HorizonDistance(far) + far.HorizonDistance(goal);
                if (length < shortest && from.HorizonDistance(near) > min_arrive_distance
                    && IsFree(from, near) && IsFree(near, far) && IsFree(far, goal))
                {
                    best = near;
                    shortest = length;
                }
            }
        }

        return best;
    }

    Vector3 Corner(int index) => Transform.ToWorld(
        (Half + new Vector3(Berth)) * new Vector3(index % Corners < 2 ? 1 : -1, 0, (index + 1) % Corners < 2 ? 1 : -1));

    bool IsFree(Vector3 from, Vector3 to) =>
        from == to || (!Crosses(from, to) && GeometryExtensions.CanMoveAmount((to - from).HorizonDirection(), from, 0));

    /// <summary>A way misses the body when both its ends lie beyond one side, or all corners on one side of the way.</summary>
    bool Crosses(Vector3 from, Vector3 to)
    {
        if (IsDriven)
            return false;

        var start = Transform.ToLocal(from);
        var end = Transform.ToLocal(to);
        var middle = (start + end) / 2;
        var way = (end - start) / 2;
        var half = Half + new Vector3(Graze);
        return MathF.Abs(middle.X) <= half.X + MathF.Abs(way.X) && MathF.Abs(middle.Z) <= half.Z + MathF.Abs(way.Z)
            && MathF.Abs(middle.X * way.Z - middle.Z * way.X) <= half.X * MathF.Abs(way.Z) + half.Z * MathF.Abs(way.X);
    }
}
