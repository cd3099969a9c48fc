using System.Numerics;
using Engine;
using Zell.Character;

namespace Zell.Scene;

/// <summary>The ribbon that shows a way across the world map.</summary>
public partial class MainMapMoveCurve
{
    /// <summary>Seconds for which the places at both ends get to open before the way is looked for.</summary>
    const float BuildDelay = 0.1f;

    /// <summary>A way that ends this far from a place is drawn on to it.</summary>
    const float LooseEnd = 5;

    /// <summary>Corners that are closer to each other than this count as one.</summary>
    const float LeastCornerGap = 4;

    const string Marks = "Coder/map_move_marks";

    readonly SceneObject mGo = new("mapMoveCurve");
    readonly Mesh mMesh = new([]);
    readonly MeshRenderer mRenderer;
    readonly List<Vector3> mPathPos = [];
    List<Vector3> mSplinePoints = [];
    Material? mWalkMat;
    Material? mRunMat;
    Vector3 mStartPos;
    Vector3 mEndPos;
    NavObstacle? mStartObstacle;
    NavObstacle? mEndObstacle;
    float mWidth;
    float mAllLen;
    float mTime;
    bool mIsTime;

    public MainMapMoveCurve(bool bRun)
    {
        mGo.Transform.Position = new Vector3(0, 0.05f, 0);
        mRenderer = mGo.Add<MeshRenderer>();
        mRenderer.Mesh = mMesh;
        mRenderer.CastsShadow = false;
        ResetMaterial(bRun);
        UpdateManager.Instance.UpdateEvt += OnUpdate;
    }

    /// <summary>A way on which nobody walks yet isn't shown.</summary>
    public bool IsDrawn
    {
        get => mRenderer.Enabled;
        set => mRenderer.Enabled = value;
    }

    public virtual void ResetMaterial(bool bRun)
    {
        mWalkMat = Copy("Coder/map_move_walk");
        mRunMat = Copy("Coder/map_move_run");
        Wear(bRun ? mRunMat : mWalkMat);
    }

    /// <summary>A ribbon that is put away forgets its way, so that the next journey doesn't begin on the last one's.</summary>
    public void SetActive(bool active, bool bRun)
    {
        mGo.SetActive(active);
        if (active)
        {
            Wear(bRun ? mRunMat : mWalkMat);
        }
        else if (mSplinePoints.Count > 0)
        {
            mSplinePoints.Clear();
            mMesh.Replace([]);
        }
    }

    public void DestorySelf()
    {
        UpdateManager.Instance.UpdateEvt -= OnUpdate;
        mIsTime = false;
        CloseEnds();
        mWalkMat = null;
        mRunMat = null;
        mMesh.Unload();
        mGo.Destroy();
    }

    public void BuildMesh(Transform startTran, Transform endTran, float width, float curveHeight)
    {
        BuildMesh(startTran.Position, endTran, width, curveHeight);
        mStartObstacle = Open(startTran);
    }

    public void BuildMesh(Vector3 startPos, Transform endTran, float width, float curveHeight)
    {
        BuildMesh(startPos, endTran.Position, width);
        mEndObstacle = Open(endTran);
    }

    public void BuildMesh(Vector3 startPos, Vector3 endPos, float width)
    {
        CloseEnds();
        mStartPos = startPos;
        mEndPos = endPos;
        mWidth = width;
        mTime = BuildDelay;
        mIsTime = true;
    }

    /// <summary>Lays the ribbon through some points, of which it takes away those that crowd.</summary>
    public void BuildMesh(List<Vector3> controlPoints, float width)
    {
        for (var i = 1; i < controlPoints.Count;)
        {
            if (Vector3.Distance(controlPoints[i - 1], controlPoints[i]) >= LeastCornerGap)
                i++;
            else
                controlPoints.RemoveAt(i == controlPoints.Count - 1 && i > 1 ? --i : i);
        }

        if (controlPoints.Count < 2)
            return;

        mSplinePoints.Clear();
        GenerateCatmullRom(controlPoints, ref mSplinePoints);
        mMesh.Replace(MakeRibbon(width));
    }

    public void OnUpdate()
    {
        if (!mIsTime)
            return;

        if (mTime >= 0)
        {
            mTime -= Time.Delta;
            return;
        }

        mIsTime = false;
        GetPos();
    }

    /// <summary>Looks for the way and lays the ribbon along it; without one it is straight.</summary>
    public void GetPos()
    {
        NavMesh.Current.CalculatePath(mStartPos, AimAt(mEndPos, mStartPos), mPathPos);
        if (mPathPos.Count == 0)
            mPathPos.AddRange(mStartPos, mEndPos);
        if (Vector3.Distance(mPathPos[0], mStartPos) >= LooseEnd)
            mPathPos.Insert(0, mStartPos);
        if (Vector3.Distance(mPathPos[^1], mEndPos) >= LooseEnd)
            mPathPos.Add(mEndPos);
        BuildMesh(mPathPos, mWidth);
        CloseEnds();
    }

    /// <summary>The point after a share of the way.</summary>
    public Vector3 GetPoint(float ratio)
    {
        var last = mSplinePoints.Count - 1;
        return last < 0 ? mStartPos : OnGround(mSplinePoints[Math.Clamp((int)MathF.Ceiling(last * ratio), 0, last)]);
    }

    internal static Material? Copy(string path)
    {
        if (BuiltIn.Load<Material>(path) is not { } look)
            return null;

        var copy = new Material(look);
        var marks = BuiltIn.Load<Texture>(Marks);
        marks?.Repeats = true;
        copy.Set("_MainTex", marks);
        return copy;
    }

    /// <summary>Where the way is looked for to. What is left of it is drawn straight.</summary>
    private protected virtual Vector3 AimAt(Vector3 goal, Vector3 start) => goal;

    private protected void Wear(Material? material)
    {
        if (material is not null)
            mRenderer.Materials = [material];
    }

    /// <summary>Lets ways lead into a place, where they otherwise bend around it.</summary>
    static NavObstacle? Open(Transform place)
    {
        var obstacle = place.Object.Get<NavObstacle>();
        obstacle?.Carving = false;
        return obstacle;
    }

    void CloseEnds()
    {
        mStartObstacle.OrNull()?.Carving = true;
        mEndObstacle.OrNull()?.Carving = true;
        mStartObstacle = null;
        mEndObstacle = null;
    }
}
