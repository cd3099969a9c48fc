/*
 * Feeds a CSVBuffEffect row to CharAttachedEffect, which places and times the effect, and changes
 * only the rule for when it is over.
 */
using CSV;

namespace Zell.Character;

/// <summary>What a buff looks like.</summary>
public sealed class BuffEffect(CSVBuffEffect data, CharacterComponent owner) : CharAttachedEffect(owner)
{
    public override string ResPath => data.sEffectPath;

    /// <summary>0 lets the buff itself end the effect.</summary>
    public override float Duration => data.fDuration;

    /// <summary>
    /// IsOver alone would be true right after loading when the duration is 0, so such an effect
    /// never completes by itself.
    /// </summary>
    public override bool IsCompleted => Duration > 0 && IsOver;

    protected override int iAttachToBone => data.iAttachToBone;

    protected override string sBoneName => data.sBoneName;

    protected override int iEffectID => data.iBuffGroupID;

    protected override float[] fArrOffset => data.fArrOffset;

    protected override float[] fArrRotation => data.fArrRotation;

    protected override int iAttachToRoot => data.iAttachToRoot;

    protected override int iRotationType => data.iRotationType;

    protected override int iLocateType => data.iLocateType;
}
