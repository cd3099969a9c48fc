using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A place on the world map: its model, and the point over which its sign floats.</summary>
public sealed class MainMapUnit : Component, IModelUnit
{
    public const string LayerName = "MapUnit";

    /// <summary>Places are shown larger than the land around them.</summary>
    public const float Scale = 1.3f;

    /// <summary>The width of what can be clicked.</summary>
    const float TouchWidth = 4.4f;

    /// <summary>How far what can be clicked reaches above the marker, so that a click on the sign counts too.</summary>
    const float SignHeight = 2;

    NavObstacle? mNavObstacle;
    SceneObject? mLoadedGo;
    Transform? mMarker;
    (int Frame, int Camera) seenAt = (-1, 0);
    Vector3 seen;

    public CSVMapConfig? MapData { get; private set; }

    public string LoadedModelPath { get; private set; } = "";

    public int Srl { get; private set; }

    /// <summary>The game's time at which the unit registered.</summary>
    public double mfStartTime { get; private set; }

    public int SceneQuadCellId { get; set; }

    public Vector3 Position => Transform.Position;

    public Vector3 Direction => Transform.Forward;

    public Vector3 RightDir => Transform.Right;

    public Bounds mBound => default;

    public BoxCollider? mBoxBound => null;

    /// <summary>The marker in the main camera's picture, in pixels; zero without either.</summary>
    public Vector3 MarkerScreenPos =>
        Camera.Main is { } camera && mMarker.Exists() ? Seen(camera, mMarker) * new Vector3(camera.PixelSize, 1) : default;

    /// <summary>The middle of the model in the main camera's picture.</summary>
    public Vector3 ScreenPos =>
        Camera.Main is { } camera && mMarker.Exists() ? camera.ToScreen(mMarker.Position * new Vector3(1, 0.5f, 1)) : default;

    /// <summary>The marker is on the screen, above the buttons at its foot.</summary>
    public bool UIVisible =>
        Camera.Main is { } camera && mMarker.Exists()
            && Seen(camera, mMarker) is { X: > -0.05f and < 1.05f, Y: > 0.15f and < 1.05f, Z: > 0 };

    public void Init(CSVMapConfig data) => MapData = data;

    public void RegisterToSceneMgr()
    {
        Srl = SceneUnitContainer.RegisterModel(this);
        mfStartTime = Time.Now;
    }

    public bool UnregisterToSceneMgr() => SceneUnitContainer.UnRegisterUnit(Srl);

    public Vector3 BoundTouchPoint(Vector3 dir) => Position;

    public void PlaySound(SoundClip clip, object? param)
    {
    }

    public void OnEffectLoaded(SceneObject? template, object? param)
    {
    }

    public void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        if (template.Missing())
            return;

        LoadedModelPath = modelPath;
        mLoadedGo = template;
        Tools.LinkToParent(template, Object, true);
        mMarker = template.FindDeep("Marker")?.Transform;
        template.Find("dibiao")?.Get<MeshRenderer>()?.CastsShadow = false;
        MakeTouchable(template);
        if (mNavObstacle is null && MapData?.fSubMapPathTraceSize > 0)
        {
            mNavObstacle = Object.Add<NavObstacle>();
            mNavObstacle.Radius = MapData.fSubMapPathTraceSize;
            mNavObstacle.Carving = true;
        }

        Post(UIMsg.MsgCode.AddDeadMapCell, Srl);
    }

    public void DestroySelf()
    {
        Post(UIMsg.MsgCode.RemoveDeadMapCell, MapData?.iMapID ?? 0);
        ResourceManager.Instance.Recycle(mLoadedGo);
        mLoadedGo = null;
        mMarker = null;
        Object.Destroy();
        UnregisterToSceneMgr();
    }

    void MakeTouchable(SceneObject model)
    {
        var height = Transform.ToLocal(mMarker?.Position ?? Position).Y + SignHeight;
        var box = model.GetOrAdd<BoxCollider>();
        box.Center = new Vector3(0, height / 2, 0);
        box.Size = new Vector3(TouchWidth, height, TouchWidth);
    }

    /// <summary>Projects the marker once for each frame and place of the camera.</summary>
    Vector3 Seen(Camera camera, Transform marker)
    {
        var now = (Time.Frame, camera.Transform.Version);
        if (seenAt != now)
        {
            seenAt = now;
            seen = camera.ToViewport(marker.Position);
        }
        return seen;
    }
}
