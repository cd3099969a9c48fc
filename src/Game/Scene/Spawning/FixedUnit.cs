using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A thing that stands still in a scene and can be found by its serial.</summary>
[Element("FixedUnit")]
public class FixedUnit : Component, IModelUnit
{
    int mnSceneSrl;

    public int Srl => mnSceneSrl;

    public int SceneQuadCellId { get; set; }

    public virtual Vector3 Position => Transform.Position;

    public virtual Vector3 Direction => Transform.Forward;

    public Vector3 RightDir => Transform.Right;

    public BoxCollider? mBoundCollider { get; set; }

    public Bounds mBound => mBoundCollider?.Bounds ?? default;

    public BoxCollider? mBoxBound => mBoundCollider;

    /// <summary>The model that hangs on the unit; null until it is loaded.</summary>
    public SceneObject? mLoadedGo { get; private set; }

    public virtual void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterModel(this);

    public virtual bool UnregisterToSceneMgr() =>
        SceneUnitContainer.GetUnit(mnSceneSrl) == this && SceneUnitContainer.UnRegisterUnit(mnSceneSrl);

    public Vector3 BoundTouchPoint(Vector3 dir) => Position;

    public void PlaySound(SoundClip clip, object? param)
    {
    }

    public virtual void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        mLoadedGo = template;
        if (template.Missing())
        {
            MyLog.LogError($"模型对象初始化失败 {modelPath}");
            return;
        }

        Tools.LinkToParent(template, Object, true);
        Tools.RecursiveUnifyLayer(template, Object.Layer);
    }

    public void OnEffectLoaded(SceneObject? template, object? param)
    {
    }

    public virtual void DestroySelf()
    {
        Object.Destroy();
        UnregisterToSceneMgr();
    }
}
