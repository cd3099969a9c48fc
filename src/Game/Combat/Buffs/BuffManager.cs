using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>The buffs of a character, what they let it do, and what hits do to it.</summary>
public partial class BuffManager
{
    /// <summary>Metres before an attacker to which he pulls.</summary>
    const float ArmLength = 1;

    readonly List<BuffRuntime> mlActiveBuffs = [];
    readonly List<BuffAction> mActionBuffs = [];
    readonly List<DelayedBuff> mlDelayedBuffs = [];

    /// <summary>By whose hit the owner was last due a buff, by the buff's id.</summary>
    readonly Dictionary<int, int> mSenders = [];

    readonly bool mBornArrogance;
    int _buff_srl;

    public BuffManager(CharacterCombat owner) : this(owner, false)
    {
    }

    protected BuffManager(CharacterCombat owner, bool bornArrogance)
    {
        mOwner = owner;
        mBornArrogance = bornArrogance;
        IsArrogance = bornArrogance;
    }

    public bool IsAllowMove { get; private set; } = true;

    public bool IsAllowSkill { get; private set; } = true;

    public bool IsAllowNormalAtk { get; private set; } = true;

    public bool IsAllowInput { get; private set; } = true;

    public bool IsInvincible { get; private set; }

    /// <summary>The owner can't be pushed or held.</summary>
    public bool IsArrogance { get; private set; }

    public bool IsCannotSelect { get; private set; }

    /// <summary>The serial of a unit that draws all attacks of the owner; 0 for none.</summary>
    public int TauntUnitSrl { get; private set; }

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<BuffRuntime> ActiveBuffs => mlActiveBuffs;

    public int ActionBuffCount => mActionBuffs.Count;

    protected CharacterCombat mOwner { get; }

    public static bool IsActionBuff(EBuffType type) =>
        type is EBuffType.KnockBack or EBuffType.Absorb or EBuffType.Stiff or EBuffType.Freeze or EBuffType.Vertigo;

    /// <summary>Whether somebody in the middle of a blow shrugs such a buff off.</summary>
    public static bool IsEndureOff(EBuffType type, bool isEndure) => isEndure && type is EBuffType.Stiff or EBuffType.KnockBack;

    public static bool IsDotBuff(EBuffType type) => type is EBuffType.DotDamage or EBuffType.Poison;

    public BuffRuntime? GetBuffByid(int id) => mlActiveBuffs.Find(buff => buff.CfgData.iBuffId == id);

    public BuffRuntime? GetBuffBySrl(int buffSrl) => mlActiveBuffs.Find(buff => buff.BuffSrl == buffSrl);

    /// <summary>Adds a buff unless the owner has it. A taunt and a pull draw him to whoever has hit him with it.</summary>
    public void AddBuff(int id)
    {
        if (GetBuffByid(id) is not null || !LocalData.Instance.BuffConfigs.TryGetValue(id, out var cfg))
            return;

        var attacker = SceneUnitContainer.GetUnit(mSenders.GetValueOrDefault(id));
        AddBuff(cfg, false, attacker?.Srl ?? 0, attacker is null ? Vector3.Zero : attacker.Position + ArmLength * attacker.Direction);
    }

    public void AddBuffDirectly(int buffId, Vector3 bulletCenter)
    {
        if (LocalData.Instance.BuffConfigs.TryGetValue(buffId, out var cfg))
            AddBuff(cfg, false, 0, bulletCenter);
        else
            MyLog.LogWarning($"AddBuffDirectly cfgId {buffId} 不存在");
    }

    /// <summary>Answers whether the buff was added.</summary>
    /// <param name="cfg">The buff.</param>
    /// <param name="isEndure">The owner is in the middle of a blow.</param>
    /// <param name="addUnitSrl">The unit that caused it; 0 for nobody.</param>
    /// <param name="bulletCenter">Where a pull leads.</param>
    public virtual bool AddBuff(CSVBuffConfig cfg, bool isEndure, int addUnitSrl, Vector3 bulletCenter)
    {
        var type = (EBuffType)cfg.iBuffType;
        if (IsEndureOff(type, isEndure) || (IsActionBuff(type) && IsArrogance))
            return false;

        var bPlayAnim = IsActionBuff(type) && MakeRoomFor(type);
        if (CreateBuff(cfg, addUnitSrl, bPlayAnim, bulletCenter) is not { } buff)
            return false;

        mlActiveBuffs.Add(buff);
        if (buff is BuffAction action)
            mActionBuffs.Add(action);
        else
            OnBuffAdded(buff);
        buff.OnStart();
        UpdateAttributes();
        return true;
    }

    public void PushDelayBuff(CSVBuffConfig cfg, bool isEndure, int addUnitSrl, Vector3 bulletCenter) =>
        mlDelayedBuffs.Add(new DelayedBuff(cfg, isEndure, addUnitSrl, bulletCenter, Time.Now + cfg.iBUFFDelay));

    public void RemoveBuff(int id)
    {
        if (GetBuffByid(id) is not { } buff)
            return;

        mlActiveBuffs.Remove(buff);
        UpdateAttributes();
        OnRemoveBuff(buff);
    }

    /// <summary>Follows the server's list: buffs that stay aren't begun anew.</summary>
    public void RefreshAllBuff(IReadOnlyList<int> ids)
    {
        for (var i = 0; i < ids.Count; i++)
            AddBuff(ids[i]);
        for (var i = 0; i < mlActiveBuffs.Count; i++)
        {
            if (!ids.Contains(mlActiveBuffs[i].CfgData.iBuffId))
                RemoveBuff(mlActiveBuffs[i--].CfgData.iBuffId);
        }
    }

    public void OnCtrlMoveEnd(int buffSrl) => GetBuffBySrl(buffSrl)?.OnCtrlMoveEnd();

    public void OnAnimEnd(int buffSrl) => GetBuffBySrl(buffSrl)?.OnAnimEnd();

    public void OnAnimCancel(int buffSrl) => GetBuffBySrl(buffSrl)?.OnAnimCancel();

    public virtual void OnUpdate()
    {
        var count = mlActiveBuffs.Count;
        for (var i = 0; i < mlActiveBuffs.Count; i++)
        {
            var buff = mlActiveBuffs[i];
            buff.Update();
            if (buff is not { BuffType: EBuffType.KnockBack, IsAlive: false })
                continue;

            mlActiveBuffs.RemoveAt(i--);
            OnRemoveBuff(buff);
        }

        if (mlActiveBuffs.Count != count)
            UpdateAttributes();

        for (var i = 0; i < mlDelayedBuffs.Count; i++)
        {
            var delayed = mlDelayedBuffs[i];
            if (delayed.StartTime > Time.Now)
                continue;

            mlDelayedBuffs.RemoveAt(i--);
            AddBuff(delayed.CfgData, delayed.IsEndure, delayed.AddUnitSrl, delayed.BulletCenter);
        }
    }

    /// <summary>Ends all buffs. Those that wait still come.</summary>
    public virtual void OnDead()
    {
        for (var i = 0; i < mlActiveBuffs.Count; i++)
            mlActiveBuffs[i].OnStop();
        mlActiveBuffs.Clear();
        mActionBuffs.Clear();
        UpdateAttributes();
    }

    protected virtual void OnBuffAdded(BuffRuntime buff)
    {
    }

    protected virtual void OnRemoveBuff(BuffRuntime buff)
    {
        buff.OnStop();
        if (buff is not BuffAction action)
            return;

        mActionBuffs.Remove(action);
        for (var i = 0; i < mActionBuffs.Count; i++)
            mActionBuffs[i].OnRemoveActionBuff(buff.BuffType);
    }

    /// <summary>Drops the buffs that give way to a new one. Answers whether that one may animate the body.</summary>
    bool MakeRoomFor(EBuffType type)
    {
        var bPlayAnim = true;
        for (var i = 0; i < mActionBuffs.Count; i++)
        {
            var old = mActionBuffs[i];
            if (!old.OnAddActionBuff(type, out var replace))
            {
                bPlayAnim = false;
                MyLog.Log($"buff {old.BuffType}禁止了 buff {type}播放动作");
            }

            if (!replace)
                continue;

            mActionBuffs.RemoveAt(i--);
            mlActiveBuffs.Remove(old);
            old.RemoveEffect();
            UpdateAttributes();
        }

        return bPlayAnim;
    }

    BuffRuntime? CreateBuff(CSVBuffConfig cfg, int adder, bool bPlayAnim, Vector3 bulletCenter)
    {
        var type = (EBuffType)cfg.iBuffType;
        var srl = _buff_srl + 1;
        BuffRuntime? buff = type switch
        {
            EBuffType.KnockBack => new BuffKnockBack(srl, cfg, adder, mOwner, bPlayAnim),
            EBuffType.Absorb => new BuffAbsorb(srl, cfg, adder, mOwner, bPlayAnim, bulletCenter),
            EBuffType.Stiff => new BuffStiff(srl, cfg, adder, mOwner, bPlayAnim),
            EBuffType.Freeze => new BuffFreeze(srl, cfg, adder, mOwner, bPlayAnim),
            EBuffType.Vertigo => new BuffVertigo(srl, cfg, adder, mOwner, bPlayAnim),
            EBuffType.Taunt => new BuffTaunt(srl, cfg, adder, mOwner),
            EBuffType.Arrogance => new BuffArrogance(srl, cfg, adder, mOwner),
            EBuffType.Poison or EBuffType.AttributeChange or EBuffType.Periodicity => new BuffAttrBase(srl, cfg, adder, mOwner),
            EBuffType.ImmuneControl or EBuffType.Invincible or EBuffType.CannotSelect => new BuffOperation(srl, cfg, adder, mOwner),
            _ => null,
        };
        if (buff is null)
            MyLog.LogWarning($"企图生成未实现的buff效果: {type}");
        else
            _buff_srl = srl;
        return buff;
    }

    void UpdateAttributes()
    {
        if (mOwner.Missing() || mOwner.CProperty is null)
            return;

        IsAllowMove = IsAllowSkill = IsAllowNormalAtk = IsAllowInput = true;
        IsInvincible = false;
        IsCannotSelect = false;
        IsArrogance = mBornArrogance;
        TauntUnitSrl = 0;
        foreach (var buff in mlActiveBuffs)
        {
            IsAllowMove &= buff.AllowMove;
            IsAllowSkill &= buff.AllowSkill;
            IsAllowNormalAtk &= buff.AllowNormalAtk;
            IsAllowInput &= buff.AllowInput;
            IsInvincible |= buff.Invincible;
            IsArrogance |= buff.Arrogance;
            IsCannotSelect |= buff.IsCannotSelect;
            if (buff.BuffType == EBuffType.Taunt)
                TauntUnitSrl = buff.AddBuffUnitSrl;
        }
    }
}
