using CSV;
using Engine;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A skill whose clock stands still while it is held, and that fails when it is let go too early.</summary>
public sealed class SkillCharge(CSVSkill data, CharacterCombat owner) : SKillRuntime(data, owner)
{
    const double NotCharging = -1;

    ISkillEvent? mChargeAnim;

    /// <summary>Joins the timeline only when the charge is let go.</summary>
    ISkillEvent? mChargeNextAnim;

    /// <summary>Seconds in which its owner has held it. They don't pass while he stands still behind a panel.</summary>
    double mfChargeTime = NotCharging;

    public override bool IsCharging => mfChargeTime >= 0;

    /// <summary>1 when the charge is full; it goes on rising.</summary>
    public float ChargePercent => !IsCharging ? 0 : Data.fComboTime > 0 ? (float)(mfChargeTime / Data.fComboTime) : 1;

    public override bool Rotable => base.Rotable || (IsCharging && Data.iParamType == FakesDeath);

    public override void Reset(SkillTargetMark? target)
    {
        base.Reset(target);
        mfChargeTime = NotCharging;
        if (mChargeNextAnim is not null)
            mlSkillEvt.Remove(mChargeNextAnim);
    }

    public override void AppendSkillEvt(ISkillEvent evt)
    {
        if (evt is SkillPlayAnimationEvt { Data.iIsLoop: >= 1 })
        {
            if (mChargeAnim is not null)
                MyLog.LogError($"技能 {Data.iSkillID} 出现了两个蓄力动作");
            mChargeAnim ??= evt;
        }
        else if (evt is SkillPlayAnimationEvt && mChargeAnim is not null)
        {
            if (mChargeNextAnim is null)
            {
                mChargeNextAnim = evt;
                return;
            }

            MyLog.LogError($"技能 {Data.iSkillID} 出现了两个蓄力接续动作");
        }

        base.AppendSkillEvt(evt);
    }

    public override void OnUpdate()
    {
        if (IsCharging)
            mfChargeTime += Time.Delta;
        else
            base.OnUpdate();
    }

    public override bool OnChargeStop()
    {
        base.OnChargeStop();
        if (mfChargeTime < Data.fComboTime)
        {
            End(true, false);
            TimePast = Data.fSkillTotalTime + 1;
            return false;
        }

        mfChargeTime = NotCharging;
        if (mChargeNextAnim is null || mlSkillEvt.Contains(mChargeNextAnim))
            MyLog.LogError("无法加入蓄力后续动作");
        else
            mlSkillEvt.Insert(0, mChargeNextAnim);
        return true;
    }

    protected override void OnCallEvt(ISkillEvent evt)
    {
        if (!IsCharging || evt is SkillPlayEffectEvt)
            base.OnCallEvt(evt);
    }

    protected override void UpdateEvts(float localTime)
    {
        if (mChargeAnim is { Invoked: false } && mChargeAnim.IsCallable(localTime))
        {
            mChargeAnim.Call(this);
            mfChargeTime = 0;
        }

        base.UpdateEvts(localTime);
    }
}
