using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>The ribbon on the ground that leads to the goal of a step: the straight line, bent aside where the way bends.</summary>
public sealed class ActorGuideMoveCurve : IPathConsumer
{
    const float Width = 0.5f;
    const float ShortestWay = 0.1f;

    /// <summary>Keeps the ribbon above planks and pebbles.</summary>
    const float Lift = 0.18f;

    static readonly PathOptions Options = new() { EscapeCells = 1, NearestReachable = true };

    readonly SceneObject mGo = new("actorMoveCurve");
    readonly Mesh mMesh = new([]);
    readonly GeometryExtensions.ModelProps mPathUnitProp = new(1, 0);
    bool mbRequsting;

    public ActorGuideMoveCurve()
    {
        mGo.Transform.Position = Vector3.UnitY * 0.05f;
        var mRenderer = mGo.Add<MeshRenderer>();
        mRenderer.Mesh = mMesh;
        mRenderer.CastsShadow = false;
        if (MainMapMoveCurve.Copy(PathDef.MapMoveRunMat) is { } material)
            mRenderer.Materials = [material];
    }

    public Vector3 StartPos { get; private set; }

    public Vector3 TargetPos { get; private set; }

    public void SetActive(bool active) => mGo.OrNull()?.SetActive(active);

    public void DestorySelf()
    {
        mMesh.Unload();
        mGo.Destroy();
    }

    /// <summary>One request at a time: the player's next step asks again.</summary>
    public void RequestRouteResult(Vector3 startPos, Vector3 targetPos)
    {
        if (mbRequsting)
            return;

        mbRequsting = true;
        PathService.Current.Queue(new PathRequest(startPos, targetPos, mPathUnitProp, this) { Options = Options });
    }

    public void ConsumePathResult(PathResult result)
    {
        mbRequsting = false;
        if (result.Path is not { Count: >= 2 } path || mGo.Missing())
            return;

        StartPos = path.Next;
        TargetPos = path.Last;
        var way = (TargetPos - StartPos) with { Y = 0 };
        var ahead = way.Normalized();
        var mMoveRelativeUp = Vector3.Cross(ahead, Vector3.UnitY).Normalized();
        List<CurveKey> keys = [new(0, 0)];
        for (var i = 0; i < path.Count; i++)
        {
            var offset = path[i] - StartPos;
            var along = MathF.Abs(Vector3.Dot(offset, ahead)) / MathF.Max(way.Length(), ShortestWay);
            keys.Add(new(along, Vector3.Dot(offset, mMoveRelativeUp)));
        }

        var mCurve = new Curve(keys.Append(new(1, 0)).DistinctBy(key => key.Time));
        Lay(part => StartPos + way * part + mMoveRelativeUp * mCurve.At(part), MathF.Ceiling(way.Length() / Width));
    }

    static Vector3 OnGround(Vector3 point) =>
        Grids.Current.GetGrid(point) is { } grid && grid.TrySampleHeight(point, out var height) ? point with { Y = height + Lift } : point;

    /// <param name="centreAt">The middle of the ribbon after a part of the way.</param>
    /// <param name="repeats">How many arrows it shows.</param>
    void Lay(Func<float, Vector3> centreAt, float repeats)
    {
        var pieces = Math.Max(2, (int)MathF.Ceiling(Vector3.Distance(StartPos, TargetPos) / Width)) - 1;
        var corners = new List<Vertex>(pieces * 6);
        var (left, right) = Across(0);
        for (var i = 1; i <= pieces; i++)
        {
            var (nextLeft, nextRight) = Across(i);
            corners.AddRange(left, right, nextLeft, nextLeft, right, nextRight);
            left = nextLeft;
            right = nextRight;
        }

        mMesh.Replace([.. corners]);

        (Vertex Left, Vertex Right) Across(int i)
        {
            var part = (float)i / pieces;
            var end = (float)Math.Max(i, 1);
            var heading = centreAt(end / pieces) - centreAt((end - 1) / pieces);
            var side = Vector3.Cross(heading with { Y = 0 }, Vector3.UnitY).Normalized() * Width / 2;
            return (Vertex.Textured(OnGround(centreAt(part) + side), repeats * part, 0, Color.White),
                Vertex.Textured(OnGround(centreAt(part) - side), repeats * part, 1, Color.White));
        }
    }
}
