using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>One buff on one character: what it forbids, and the effect that shows it.</summary>
public abstract class BuffRuntime
{
    protected const float Milliseconds = 1000;

    BuffEffect? mBuffEffect;
    double mfTimeStart = Time.Now;

    protected BuffRuntime(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner)
    {
        BuffSrl = srl;
        CfgData = cfg;
        AddBuffUnitSrl = addUnitSrl;
        mOwner = owner;
    }

    public int BuffSrl { get; }

    /// <summary>The serial of the unit that caused it; 0 for none.</summary>
    public int AddBuffUnitSrl { get; }

    public CSVBuffConfig CfgData { get; }

    public EBuffType BuffType => (EBuffType)CfgData.iBuffType;

    /// <summary>Seconds. Only a knock-back ends by itself; the others last until the server drops them.</summary>
    public virtual float Duration => CfgData.iTime / Milliseconds;

    public virtual bool IsAlive => Age < Duration;

    public virtual bool AllowMove => false;

    public virtual bool AllowSkill => false;

    public virtual bool AllowNormalAtk => false;

    public virtual bool AllowInput => true;

    public virtual bool Invincible => false;

    /// <summary>The owner can't be pushed or held.</summary>
    public virtual bool Arrogance => false;

    public virtual bool IsCannotSelect => false;

    protected CharacterCombat mOwner { get; }

    protected bool bPlayActionBufAnim => !mOwner.IsRiding;

    protected float Age => (float)(Time.Now - mfTimeStart);

    public virtual void OnStart()
    {
        if (CfgData.iEffect == 0 || mOwner.Missing()
            || LocalData.Instance.GetBuffEffectData(CfgData.iEffect, mOwner.CProperty?.ModelCfgId ?? 0) is not { } row)
            return;

        mBuffEffect = new BuffEffect(row, mOwner);
        mOwner.AttachEffect(mBuffEffect, LoadEffectData.State.BuffEffect);
    }

    /// <summary>Lets its time be up.</summary>
    public virtual void Stop() => mfTimeStart = float.MinValue;

    public virtual void OnStop() => RemoveEffect();

    /// <summary>All that a buff does when another takes its place.</summary>
    public void RemoveEffect()
    {
        if (mBuffEffect is not null)
            mOwner.DestroyAttachedEffect(mBuffEffect.SubResID);
        mBuffEffect = null;
    }

    public virtual void Update()
    {
    }

    public virtual void OnCtrlMoveEnd()
    {
    }

    public virtual void OnAnimEnd()
    {
    }

    public virtual void OnAnimCancel()
    {
    }

    public virtual void OnAttack()
    {
    }

    /// <summary>Tells of a row of another kind; the buff works all the same.</summary>
    protected void Expect(EBuffType type, string name)
    {
        if (BuffType != type)
            MyLog.LogError($"{name} 使用非法的数据类型初始化");
    }
}
