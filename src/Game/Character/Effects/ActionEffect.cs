/*
 * Feeds the columns of one CSVActionEffect row to CharAttachedEffect, which does the loading,
 * placing and timing; the row is read anew at each access and nothing is copied.
 */
using CSV;

namespace Zell.Character;

/// <summary>An effect of something that a character does or wears.</summary>
public class ActionEffect(CSVActionEffect data, CharacterComponent owner) : CharAttachedEffect(owner)
{
    public override string ResPath => data.sEffectPath;

    public override float Duration => data.fDuration;

    /// <summary>
    /// Time counts from the arrival of the instance, so a row with duration 0 is over as soon as it
    /// has loaded.
    /// </summary>
    public override bool IsCompleted => IsOver;

    protected override int iAttachToBone => data.iAttachToBone;

    protected override string sBoneName => data.sBoneName;

    protected override int iEffectID => data.iAEffectID;

    protected override float[] fArrOffset => data.fArrOffset;

    protected override float[] fArrRotation => data.fArrRotation;

    protected override int iAttachToRoot => data.iAttachToRoot;

    protected override int iRotationType => data.iRotationType;

    protected override int iLocateType => data.iLocateType;

    protected override int iIsOnWater => data.iIsOnWater;
}
