/*
 * Walks an index through a group's sub-skills; it points at the skill to cast next, not at the
 * running one. SkillManagerMain calls PostUseSubSkill after each cast, which moves the index and
 * stamps the time, and OnSubSkillEnd when the skill ends, from which point the combo window
 * decides. Reset returns to index 0 and starts the cooldown, while subclasses pick another order
 * through NextSubSkillIdx.
 */
using CSV;
using Engine;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Casts the skills of a group in their order, each within a moment after the last.</summary>
public class SkillChainContinue : SkillChainBase
{
    CSVSkill? mCurrentSkillData;
    CSVSkill? mCastedSkill;
    int mnCurrentIdx;
    double mfCastTime = LongAgo;

    /// <summary>The last skill has ended, and the next may follow.</summary>
    bool mbWaitCombo;

    public SkillChainContinue(CSVSkillMain data) : base(data) => OnIdxUpdate();

    public override int CurrentId => mnCurrentIdx;

    /// <summary>
    /// Past the last skill this gives 0, which UseSkillChain refuses to cast.
    /// </summary>
    public override int SubSkillId => mnCurrentIdx < Count ? Data.iListSubSkills[mnCurrentIdx] : 0;

    public override bool CanUseSubSkill => mnCurrentIdx == 0 || !mbWaitCombo || (mCastedSkill is not null && SinceCast <= ComboWindow);

    /// <summary>Falls from 1 to 0 while the next skill may follow.</summary>
    public float ComboPercent =>
        mnCurrentIdx == 0 || mCurrentSkillData is null || mfCastTime <= 0 || SinceCast >= ComboWindow
            ? 0
            : 1 - (float)SinceCast / ComboWindow;

    protected int Count => Data.iListSubSkills.Count;

    double SinceCast => Time.Now - mfCastTime;

    /// <summary>
    /// Counted from the cast, not from the skill's end: 0.8 and 0.5 give 1.3 seconds.
    /// </summary>
    float ComboWindow => mCastedSkill is { } last ? last.fCtrlLimitTime + last.fComboTime : 0;

    public override void PostUseSubSkill()
    {
        // Must come first: SkillChainCombo's override reads CanUseSubSkill, which depends on
        // mbWaitCombo and the previous cast.
        mnCurrentIdx = NextSubSkillIdx();
        mbWaitCombo = false;
        SetAutoNext(false);
        if (mnCurrentIdx > Count)
        {
            Reset();
            return;
        }

        // Taken before OnIdxUpdate replaces the row with that of the next skill.
        mCastedSkill = mCurrentSkillData;
        mfCastTime = Time.Now;
        OnIdxUpdate();
    }

    public override void OnSubSkillEnd(int skillId)
    {
        if (Data.iListSubSkills.Contains(skillId))
            mbWaitCombo = true;
    }

    public override bool OnUpdate()
    {
        var isOver = mnCurrentIdx >= Count || (mbWaitCombo && mCastedSkill is not null && SinceCast > ComboWindow);
        if (isOver)
            Reset();
        return isOver;
    }

    /// <summary>A chain that had gone on begins to cool down.</summary>
    public override void Reset()
    {
        // At index 0, also after a combo wraps round, no cooldown starts.
        if (mnCurrentIdx == 0)
            return;

        mnCurrentIdx = 0;
        mCastedSkill = null;
        mfCastTime = LongAgo;
        mfCoolStartTime = Time.Now;
        mbWaitCombo = false;
        SetAutoNext(false);
        OnIdxUpdate();
    }

    protected virtual int NextSubSkillIdx() => mnCurrentIdx + 1;

    void OnIdxUpdate()
    {
        if (mnCurrentIdx < Count)
            mCurrentSkillData = LocalData.Instance.Skills.GetValueOrDefault(Data.iListSubSkills[mnCurrentIdx]);
    }
}
