using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A weapon in somebody's hand.</summary>
public class WeaponModel : CharacterSubItem
{
    const float KickTime = 0.24f;

    /// <summary>Muzzle up.</summary>
    static readonly Vector3 kick = new(-22, 0, 0);

    static readonly Curve thereAndBack = new(new CurveKey(0, 0), new CurveKey(0.2f, 1), new CurveKey(1, 0));

    SceneObject? mSavedParent;

    public WeaponModel(SceneObject go, string path, bool drawObstacle, int quality)
        : base(go, path, 0, go.GetAllBelow<MeshRenderer>())
    {
        Refresh(quality);
        if (drawObstacle)
            AttachObstacleMat(PathDef.CharacterObstacleMat);
    }

    public bool IsShow { get; private set; } = true;

    /// <summary>False once a weapon for a moment has had its time.</summary>
    public virtual bool IsAlive => true;

    public override void Show(bool bShow)
    {
        IsShow = bShow;
        base.Show(bShow);
    }

    /// <summary>Leaves the weapon where it is in the world, or puts it back into the hand.</summary>
    public void Attach(bool bAttach)
    {
        if (Go.Missing())
            return;

        if (bAttach)
        {
            mSavedParent = Go.Parent;
            Go.SetParent(null, keepPlace: true);
        }
        else if (mSavedParent.Exists())
        {
            Go.SetParent(mSavedParent);
            Go.Transform.Reset();
            mSavedParent = null;
        }
    }

    /// <summary>Jumps in the hand, as a gun does that has gone off.</summary>
    public void Kick()
    {
        if (Go.Missing())
            return;

        var tween = Go.GetOrAdd<TweenRotation>();
        tween.To = kick;
        tween.Duration = KickTime;
        tween.Curve = thereAndBack;
        tween.UsesRealTime = false;
        tween.ResetToBeginning();
        tween.PlayForward();
    }

    public virtual void OnOwnerMoved()
    {
    }

    public override void DestroySelf()
    {
        mSavedParent = null;
        base.DestroySelf();
    }
}
