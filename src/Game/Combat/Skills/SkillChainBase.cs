using CSV;
using Engine;

namespace Zell.Character;

/// <summary>A group of skills that can cool down.</summary>
public class SkillChainBase(CSVSkillMain data) : ISkillChain
{
    protected const double LongAgo = -float.MaxValue;

    const float NoCoolTime = 0.01f;

    public CSVSkillMain Data { get; } = data;

    public int UISkillId => Data.iSkillID;

    public bool AutoNextCached { get; set; }

    public bool IsCoolingDown => CooledTime < Data.fCoolTime;

    public float CoolDown => Data.fCoolTime - CooledTime;

    public float CoolingPercent => IsCoolingDown && Data.fCoolTime > NoCoolTime ? CooledTime / Data.fCoolTime : 1;

    public virtual int CurrentId => 0;

    public virtual int SubSkillId => 0;

    public virtual bool CanUseSubSkill => false;

    protected double mfCoolStartTime { get; set; } = LongAgo;

    float CooledTime => (float)(Time.Now - mfCoolStartTime);

    public virtual void Reset() => mfCoolStartTime = LongAgo;

    public virtual bool OnUpdate() => false;

    public virtual void PostUseSubSkill()
    {
    }

    public virtual void OnSubSkillEnd(int skillId)
    {
    }

    public virtual void SetAutoNext(bool on)
    {
    }
}
