/*
 * Moves a dropped item through its flight and manages the effects of a collect point. For a drop,
 * InitData sets both ends, TakeOff starts the clock when SetUp has a model, and Fly places the
 * unit in each frame. For a point, LoadEffect asks for an effect, and OnEffectLoaded attaches it
 * or gives it back, depending on what has happened since.
 */
using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class FarmResUnit
{
    /// <summary>The seconds for which a dropped item flies.</summary>
    const float mfDuration = 0.5f;
    const float StartHeight = 0.2f;
    const float Rise = 0.5f;
    const float RisingShare = 0.3f;

    Curve? mPopUpCurve;
    double mfPopUpStartTime = double.MinValue;
    Vector3 mSrcPos;
    Vector3 mDestPos;
    SceneObject? mDropEffect;
    SceneObject? mPromptEffect;
    bool mbShowPromptEffect;

    /// <summary>The item flies from the start to the target as soon as it has a model.</summary>
    public void InitData(NetDropResProperty info, Vector3 start, Vector3 target)
    {
        mDropProperty = info;
        mSrcPos = start + new Vector3(0, StartHeight, 0);
        mDestPos = target;
    }

    /// <summary>Points out a kind of point that the player has never gathered.</summary>
    public void EnablePromptEffect()
    {
        // Remembered, since the effect may still be loading; OnEffectLoaded shows or hides it
        // accordingly.
        mbShowPromptEffect = true;
        if (mPromptEffect.Exists())
            mPromptEffect.SetActive(true);
        else if (Row is { } row && !LocalData.Instance.LocalCollectLog.IsCollected(row))
            LoadEffect(row.sPromptEffectPath);
    }

    public void DisablePromptEffect()
    {
        mbShowPromptEffect = false;
        mPromptEffect.OrNull()?.SetActive(false);
    }

    public void OnEffectLoaded(SceneObject? template, object? param)
    {
        if (template.Missing() || param is not string path || Row is not { } row)
            return;

        if (mbDead && path == row.sDeadEffectPath)
        {
            mLoadedGo.OrNull()?.SetActive(false);
            Tools.LinkToParent(template, Object);
        }
        else if (!mbDead && path == row.sPromptEffectPath && mPromptEffect.Missing())
        {
            mPromptEffect = template;
            Tools.LinkToParent(template, Object);
            template.Transform.LocalPosition = ConfigText.ToVec3(row.fArrPromptEffectOffset);
            template.SetActive(mbShowPromptEffect);
        }
        else
        {
            // Came too late or twice, such as a prompt effect after the death, or a second one
            // asked for before the first arrived.
            ResourceManager.Instance.RecycleEffect(template);
        }
    }

    void DropPromptEffect()
    {
        if (mPromptEffect.Missing())
            return;

        // Reached only if the prompt effect had come, so other points aren't posted.
        LocalData.Instance.LocalCollectLog.PostCollected(Row);
        ResourceManager.Instance.RecycleEffect(mPromptEffect);
        mPromptEffect = null;
    }

    void TakeOff()
    {
        // From a start at Y 1, the height goes from 1.2 up to 1.7 at 0.15 s and reaches the
        // target's Y at 0.5 s.
        mPopUpCurve ??= new Curve(
            new CurveKey(0, mSrcPos.Y, Tools.curve_in_tangent, Tools.curve_in_tangent),
            new CurveKey(RisingShare * mfDuration, mSrcPos.Y + Rise),
            new CurveKey(mfDuration, mDestPos.Y, Tools.curve_out_tangent, Tools.curve_out_tangent));
        mfPopUpStartTime = Time.Now;
        mDropEffect ??= ResourceManager.Instance.UIAsset?.GetPrefab(LocalData.Instance.Globals.ItemEffect_1)?.Instantiate(Object);
        mDropEffect?.SetActive(false);
    }

    void Fly()
    {
        if (mPopUpCurve is not { } height)
            return;

        // Subtracted as doubles and cast afterwards, so a large clock value costs no precision.
        var time = (float)(Time.Now - mfPopUpStartTime);
        if (time < mfDuration)
        {
            Transform.Position = Vector3.Lerp(mSrcPos, mDestPos, time / mfDuration) with { Y = height.At(time) };
        }
        else if (Position != mDestPos)
        {
            // Frames seldom fall on exactly 0.5 s, so the target is set outright. After that the
            // positions match and this branch is passed over.
            Transform.Position = mDestPos;
            mDropEffect?.SetActive(true);
        }
    }
}
