using CSV;
using Engine;

namespace Zell.Character;

/// <summary>A group of skills that can cool down.</summary>
public class SkillChainBase(CSVSkillMain data) : ISkillChain
{
    protected const double LongAgo = -float.MaxValue;

    const float NoCoolTime = 0.01f;

    /// <summary>Seconds for which the next skill is asked for: long enough for a tap that comes a little early.</summary>
    const double Haste = 0.7;

    double askedUntil = LongAgo;

    public CSVSkillMain Data { get; } = data;

    public int UISkillId => Data.iSkillID;

    public bool AutoNextCached => Time.Now < askedUntil;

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

    public void SetAutoNext(bool on) => askedUntil = on ? Time.Now + Haste : LongAgo;
}
