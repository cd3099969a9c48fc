using System.Numerics;
using CSV;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>The spark where somebody was hit.</summary>
/// <param name="mnAttackeUnitId">The attacker's serial in the scene.</param>
/// <param name="data">The effect.</param>
/// <param name="owner">The character who was hit.</param>
/// <param name="mBulletCenter">Where the bullet was; zero when it didn't say.</param>
public sealed class TargetEffect(int mnAttackeUnitId, CSVEvtEffect data, CharacterComponent owner, Vector3 mBulletCenter)
    : SkillCreateEffect(0, data, owner)
{
    const float NoCenter = 1e-10f;
    const float BeforeBullet = 0.3f;

    /// <summary>How far towards the edge of the box the spark is.</summary>
    const float EdgePart = 0.618f;

    const float MuchHigher = 1.5f;

    public override void OnEffectLoaded(SceneObject? instance)
    {
        if (iAttachToBone >= 1)
        {
            base.OnEffectLoaded(instance);
            return;
        }

        Hold(instance, nameof(TargetEffect));
        if (mGo is not { } go || go.Missing())
            return;

        Tools.LinkToParent(go, mOwner.Object);
        if (mOwner.mBoxBound is { } box)
            Place(go.Transform, box.Center);
        Refresh();
    }

    /// <summary>Makes it the spark of another hit.</summary>
    public void Renew(int attacker, Vector3 bulletCenter)
    {
        Renew();
        mnAttackeUnitId = attacker;
        mBulletCenter = bulletCenter;
    }

    void Place(Transform spark, Vector3 center)
    {
        if (SceneUnitContainer.GetUnit(mnAttackeUnitId) is not { } attacker)
        {
            // No fault: on a shared map he may be out of sight, and anywhere he may have gone while the spark was loaded.
            MyLog.Log("受击特效 受击单位不存在！！");
        }
        else if (mBulletCenter.LengthSquared() >= NoCenter)
        {
            spark.Position = mBulletCenter + attacker.Direction * BeforeBullet;
            spark.Rotation = Rotation.Look(attacker.Direction);
        }
        else
        {
            spark.LocalPosition = FindEdge(attacker, center);
            spark.Rotation = Rotation.Look((mOwner.Position - attacker.Position).HorizonDirection());
        }
    }

    /// <summary>The place towards the attacker, as the character sees it.</summary>
    Vector3 FindEdge(ISceneUnit attacker, Vector3 center)
    {
        var way = (attacker.Position - mOwner.Position).HorizonDirection();
        var edge = mOwner.LocalBoundTouchPoint(way);
        if (way.Length() >= edge.Length())
        {
            if (attacker.mBoxBound is { } box && center.Y > box.Size.Y * MuchHigher)
                center.Y = box.Center.Y;
            return center + edge * EdgePart;
        }

        return attacker.mBoxBound is null
            ? center
            : mOwner.Transform.ToLocal(attacker.mBound.Center + attacker.Direction.Normalized() * way.Length() / 2);
    }
}
