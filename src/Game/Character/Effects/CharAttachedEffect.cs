/*
 * Places a loaded effect on or near a character and measures how long it has been there. Derived
 * classes supply the settings and decide in IsCompleted what IsOver means for them. OnEffectLoaded
 * keeps the instance, starts the clock, places the instance and then applies the visibility last
 * asked for. OnDestroy gives the instance back, and Renew resets clock and visibility for another
 * load.
 */
using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>An effect on a character. Its time begins when its instance arrives.</summary>
public abstract class CharAttachedEffect(CharacterComponent owner) : ICAttachedEffect
{
    const int LikeUnit = 1;
    const int LikeBone = 2;

    /// <summary>
    /// With this start the elapsed time is far below zero, so a slow load never uses up the
    /// duration. Loaded at 100 with a duration of 2, the effect is over from 102 on.
    /// </summary>
    double mfStartTime = double.MaxValue;
    bool mbShow = true;

    public int SubResID { get; set; }

    public abstract string ResPath { get; }

    public abstract float Duration { get; }

    public abstract bool IsCompleted { get; }

    /// <summary>1 or more: the effect hangs on a bone.</summary>
    protected abstract int iAttachToBone { get; }

    protected abstract string sBoneName { get; }

    protected abstract int iEffectID { get; }

    protected abstract float[] fArrOffset { get; }

    /// <summary>Degrees about the upright and then about the sideward axis.</summary>
    protected abstract float[] fArrRotation { get; }

    /// <summary>1: the effect hangs on the character.</summary>
    protected abstract int iAttachToRoot { get; }

    protected abstract int iRotationType { get; }

    protected abstract int iLocateType { get; }

    protected virtual int iIsOnWater => 0;

    protected CharacterComponent mOwner { get; } = owner;

    protected SceneObject? mGo { get; private set; }

    /// <summary>Whether the effect has been seen for as long as it lasts.</summary>
    protected bool IsOver => Time.Now - mfStartTime >= Duration;

    public virtual void OnEffectLoaded(SceneObject? instance)
    {
        Hold(instance, "SkillEffect");
        if (mGo.Missing())
            return;

        Place(mGo);
        Show(mbShow);
    }

    public void Show(bool bShow)
    {
        // Remembered even without an instance, so that an effect hidden while it loads comes up
        // hidden.
        mbShow = bShow;
        if (mGo.Exists() && mGo.ActiveSelf != bShow)
            mGo.SetActive(bShow);
    }

    /// <summary>Makes an effect that is over ready to be attached again.</summary>
    public virtual void Renew()
    {
        mfStartTime = double.MaxValue;
        mbShow = true;
    }

    public virtual void OnDestroy()
    {
        // A hidden instance is switched on first, or it would be handed back inactive.
        if (mGo.Exists())
            mGo.SetActive(true);
        ResourceManager.Instance.RecycleEffect(mGo);
        mGo = null;
    }

    public virtual void OnSkillEnd(int skillId, bool bForceCancel)
    {
    }

    public virtual void OnSkillChargeStop(int skillId)
    {
    }

    protected void Hold(SceneObject? instance, string name)
    {
        mGo = instance;
        // Set for a missing instance too, so that IsOver still becomes true after a failed load.
        mfStartTime = Time.Now;
        if (instance.Exists())
            instance.Name = name;
    }

    protected void Refresh() => Show(mbShow);

    /// <summary>
    /// Rows may give fewer numbers than are asked for; a missing one counts as 0.
    /// </summary>
    static float At(float[] values, int index) => index < values.Length ? values[index] : 0;

    void Place(SceneObject go)
    {
        var turn = Rotation.Euler(At(fArrRotation, 1), At(fArrRotation, 0), 0);
        var offset = ConfigText.ToVec3(fArrOffset);
        // A bone takes precedence over the root when a row sets both. In these two cases the turn
        // only moves the offset; the instance itself isn't rotated by it.
        if (iAttachToBone >= 1)
            Hang(go, FindBone()?.Object, Vector3.Transform(offset, turn));
        else if (iAttachToRoot == 1)
            Hang(go, mOwner.Object, Vector3.Transform(offset, turn));
        else
            PlaceInWorld(go, turn, offset);
    }

    static void Hang(SceneObject go, SceneObject? parent, Vector3 offset)
    {
        // Without a parent the instance stays where it is, but it is still held, shown and timed.
        if (parent is null)
            return;

        Tools.LinkToParent(go, parent);
        go.Transform.LocalPosition = offset;
    }

    void PlaceInWorld(SceneObject go, Quaternion turn, Vector3 offset)
    {
        go.SetParent(SceneDefine.SkillEffectNode.OrNull()?.Object);
        go.Transform.LocalScale = Vector3.One;
        // The bone is looked up once if either the rotation or the place depends on it; past the
        // return below, both uses can rely on it.
        var needsBone = iRotationType == LikeBone || iLocateType == LikeBone;
        var bone = needsBone ? FindBone() : null;
        if (needsBone && bone is null)
            return;

        var rotation = mOwner.Transform.Rotation;
        if (iRotationType is LikeUnit or LikeBone)
            rotation = turn * (iRotationType == LikeBone ? bone!.Rotation : rotation);
        else
            MyLog.LogWarning($"EvtEffect表 id: {iEffectID} 中使用了未定义的RotationType：{iRotationType}");

        // The owner's position is the starting point, and with an undefined locate type it remains
        // the result, without the offset.
        var place = mOwner.Position;
        if (iLocateType == LikeUnit)
            place += Vector3.Transform(offset, rotation);
        else if (iLocateType == LikeBone)
        {
            // Beside a bone the offset runs along the world's axes, and the rotation worked out
            // above is replaced by none.
            place = bone!.Position + offset;
            rotation = Quaternion.Identity;
        }
        else
            MyLog.LogWarning($"EvtEffect表 id: {iEffectID} 中使用了未定义的LocateType：{iLocateType}");
        go.Transform.Position = place;
        go.Transform.Rotation = rotation;
    }

    /// <summary>Whoever is out of sight has no body just now, and carries the effect at his feet.</summary>
    Transform? FindBone()
    {
        // Without a body no bone is searched for, so the warning below is only about a name that
        // an existing body lacks.
        var bone = mOwner.BodyEquip is null ? mOwner.Transform : mOwner.GetBone(sBoneName);
        if (bone is null)
            MyLog.LogWarning($"EvtEffect表 id: {iEffectID} 中骨骼找不到：{sBoneName}");
        return bone;
    }
}
