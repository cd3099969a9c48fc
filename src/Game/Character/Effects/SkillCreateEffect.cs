/*
 * Adds to CharAttachedEffect the ways in which a skill ends its effect. OnSkillEnd and
 * OnSkillChargeStop only set a mark; IsCompleted weighs it together with the duration and the
 * row's life type.
 */
using CSV;
using Engine;
using Zell.AssetLoad;

namespace Zell.Character;

/// <summary>An effect of a skill, which can end with it.</summary>
public class SkillCreateEffect(int skillId, CSVEvtEffect data, CharacterComponent owner) : CharAttachedEffect(owner)
{
    const int UntilSkillEnd = 1;
    const int UntilChargeStop = 2;
    const int UntilRemoved = 3;

    bool mbEnded;

    public int SkillId => skillId;

    public CSVEvtEffect Data => data;

    public override string ResPath => data.sResPath;

    public override float Duration => data.fDuration;

    /// <summary>
    /// Life type 3 never completes by itself, not even when marked as ended; the others end by the
    /// mark or the duration, whichever comes first.
    /// </summary>
    public override bool IsCompleted => data.iLifeType != UntilRemoved && (mbEnded || IsOver);

    protected override int iAttachToBone => data.iAttachToBone;

    protected override string sBoneName => data.sBoneName;

    protected override int iEffectID => data.iEffectID;

    protected override float[] fArrOffset => data.fArrOffset;

    protected override float[] fArrRotation => data.fArrRotation;

    protected override int iAttachToRoot => data.iAttachToRoot;

    protected override int iRotationType => data.iRotationType;

    protected override int iLocateType => data.iLocateType;

    public override void OnEffectLoaded(SceneObject? instance)
    {
        // The skill may end while its effect is still loading; the late instance is then given
        // back without being shown.
        if (mbEnded)
        {
            ResourceManager.Instance.RecycleEffect(instance);
            return;
        }

        base.OnEffectLoaded(instance);
        LinkTrail();
    }

    public override void Renew()
    {
        base.Renew();
        // Left set, the mark would make the next load be thrown away.
        mbEnded = false;
    }

    /// <summary>
    /// The parameter hides the constructor's skillId, so the effect's own number is read through
    /// SkillId. A forced cancel marks any life type.
    /// </summary>
    public override void OnSkillEnd(int skillId, bool bForceCancel) =>
        mbEnded |= skillId == SkillId && (data.iLifeType == UntilSkillEnd || bForceCancel);

    public override void OnSkillChargeStop(int skillId) => mbEnded |= skillId == SkillId && data.iLifeType == UntilChargeStop;

    /// <summary>For a kind of effect that draws a trail behind its owner.</summary>
    protected virtual void LinkTrail()
    {
    }
}
