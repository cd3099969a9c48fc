using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class BuffManager
{
    /// <summary>Where a number appears, in halves of a metre from the feet.</summary>
    const float Side = 0.05f, LeastRise = 1.1f, MostRise = 1.3f;

    DamageResult damage = new();

    /// <summary>The game time of the last hit that could make the owner reel.</summary>
    double mHitActTime;

    bool IsHitActCD => Time.Now - mHitActTime <= LocalData.Instance.Globals.HitActTriggerCD;

    /// <summary>A number that floats up beside a unit.</summary>
    public static UIMsg CreateDamageDisplay(ICharacterUnit owner, int value, UIFloatTextMsg.EUITextMsgCode kind, bool isSneak = false)
    {
        var random = World.Current.Random;
        var offset = new Vector3(random.Range(-Side, Side), random.Range(LeastRise, MostRise), random.Range(-Side, Side));
        return new UIMsg(UIMsg.MsgCode.FloatingText, new UIFloatTextMsg(kind)
        {
            position = owner.Position + Vector3.Transform(2 * offset, Rotation.Look(owner.Direction)),
            owner = owner,
            number = kind == UIFloatTextMsg.EUITextMsgCode.Infect ? value : Math.Abs(value),
            isFriendlyDamage = SceneUnitContainer.IsFriendUnit(owner.Srl),
            isPlayer = owner == SceneUnitContainer.MainPlayer,
            isSneak = isSneak,
        });
    }

    /// <summary>A hit that was found on this machine.</summary>
    public virtual void OnAttacked(ref AttackProperty attack, bool isEndure, Vector3 bulletCenter)
    {
        TellBuffsOfAttack();
        if (FindBulletThatLands(attack.bulletId) is not { } bullet)
            return;

        foreach (var id in bullet.iListAddBuff)
            mSenders[id] = attack.ownerSrl;
        WorkOutDamage(attack, bullet);
        if (bullet.iListAddEffect.Count > 0 && !CheckHeroDismiss() && !IsArrogance && !IsHitActCD)
        {
            AddBuffsOf(bullet, isEndure, attack.ownerSrl, bulletCenter, static type => type == EBuffType.KnockBack);
            mHitActTime = Time.Now;
        }

        ShowHit(attack.ownerSrl, bullet, bulletCenter, attack.crouching);
        OnFinalDamage(attack, damage, mOwner);
    }

    /// <summary>A hit that the battle server has decided.</summary>
    public virtual void OnNetAttacked(ActionResult result, int atkUnitSrl)
    {
        TellBuffsOfAttack();
        OnNetFinalDamage(result.damage);
        if (!LocalData.Instance.EvtBullets.TryGetValue(result.bulletId, out var bullet))
            return;

        if (mOwner.IsAlive && result.hitAct)
            AddBuffsOf(bullet, mOwner.SkillMgr is { IsEndure: true }, atkUnitSrl, Vector3.Zero, static type => !IsDotBuff(type));
        ShowNetHit(atkUnitSrl, bullet, Vector3.Zero);
    }

    /// <summary>A hit that the datagram link tells of.</summary>
    public virtual void OnNetAttacked(UdpSkillAttackResult result, int atkUnitSrl)
    {
        TellBuffsOfAttack();
        if (FindBulletThatLands(result.bulletId) is not { } bullet)
            return;

        var center = NetUtility.ToVec(result.bulletCenter);
        if (mOwner.IsAlive)
            AddBuffsOf(bullet, result.isEndure, atkUnitSrl, center, static type => !IsDotBuff(type));
        ShowNetHit(atkUnitSrl, bullet, center);
        OnNetFinalDamage(result.damage, mOwner);
    }

    protected virtual void OnFinalDamage(in AttackProperty attack, DamageResult result, CharacterCombat owner)
    {
        var lost = (int)MathF.Floor(result.FinalDamage);
        if (result.IsFriendly ? lost == 0 && !attack.friendBullet : lost < 1)
            return;

        if (result.IsFriendly ? lost != 0 : attack.IsSkipDamage == 0)
            ShowNumber(lost, lost < 0, attack.crouching && !result.IsFriendly);
        owner.CProperty?.OnDamage(lost, attack.ownerSrl, attack.skillId, attack.crouching, attack.bulletId);
    }

    /// <param name="change">By how much the hit points rise.</param>
    protected virtual void OnNetFinalDamage(int change)
    {
        if (change == 0)
            return;

        ShowNumber(change, change > 0);
        mOwner.CProperty?.OnDamage(-change, 0, 0, false, 0);
    }

    protected virtual void OnNetFinalDamage(UdpDamageResult result, CharacterCombat owner)
    {
        if (result is { IsFriendly: true, FinalDamage: 0 })
            return;

        ShowNumber(result.FinalDamage, result.IsFriendly);
        owner.CProperty?.OnDamage(result.FinalDamage, 0, 0, false, 0);
    }

    bool CheckHeroDismiss() => mOwner is HeroComponent { Dismiss: true };

    void TellBuffsOfAttack()
    {
        foreach (var buff in mlActiveBuffs)
            buff.OnAttack();
    }

    /// <summary>Null for an unknown bullet, and for all but a friend's while the owner can't be hurt.</summary>
    CSVEvtBullet? FindBulletThatLands(int id)
    {
        if (LocalData.Instance.EvtBullets.TryGetValue(id, out var bullet))
            return (IsInvincible || mOwner.IsGoingDown) && bullet.iBulletType != (int)EBulletType.ToFriend ? null : bullet;

        MyLog.LogWarning($"OnAttacked bullet id不存在: {id}");
        return null;
    }

    void WorkOutDamage(in AttackProperty attack, CSVEvtBullet bullet)
    {
        var skill = LocalData.Instance.Skills.GetValueOrDefault(attack.skillId);
        var add = skill?.iDamageAdd ?? 0;
        damage.IsFriendly = (EBulletType)bullet.iBulletType
            is not (EBulletType.ToEnemy or EBulletType.ToEnemyAndFarmRes or EBulletType.ToEnemyIgnoreCollider);
        damage.FinalDamage = damage.IsFriendly ? -add : 0;
        if (damage.IsFriendly)
            return;

        if (skill is { fDamage: > 0 })
            damage.FinalDamage = MathF.Ceiling(skill.fDamage);
        else if (attack.attr is { } attacker && mOwner.CProperty is { } own)
            AttributeCalculator.CalculateDamage(add, skill?.fDamageAddRate ?? 0, attacker, attack.atkerLv, own.Attr, own.Level, ref damage);
        if (mOwner is MainPlayerComponent { CProperty: { Attr: { } body, Level: var level } })
            damage.FinalDamage = MathF.Max(
                damage.FinalDamage, GreatOnes.LeastHarm(TableSet.Current, KindOf(attack.ownerSrl), attack.skillId, level, body.MaxHP));
        if (attack.crouching)
            damage.FinalDamage *= LocalData.Instance.Globals.CrouchingDamageRate;
    }

    static CSVMonsterGenerator? KindOf(int attacker) =>
        (SceneUnitContainer.GetUnit<CharacterCombat>(attacker)?.CProperty as MonsterProperty)?.CsvGenerator;

    void AddBuffsOf(CSVEvtBullet bullet, bool isEndure, int attacker, Vector3 center, Predicate<EBuffType> counts)
    {
        foreach (var id in bullet.iListAddEffect)
        {
            if (!LocalData.Instance.BuffConfigs.TryGetValue(id, out var cfg))
            {
                MyLog.LogWarning($"AddBuff cfgId {id} 不存在");
                continue;
            }

            var type = (EBuffType)cfg.iBuffType;
            if (!counts(type) || (type == EBuffType.KnockBack && mOwner.IsFakingDeath))
                continue;

            if (cfg.iBUFFDelay < 1)
                AddBuff(cfg, isEndure, attacker, center);
            else
                PushDelayBuff(cfg, isEndure, attacker, center);
        }
    }

    /// <summary>No check of ours went before, so the hit counts as one of its own and is heard.</summary>
    void ShowNetHit(int attacker, CSVEvtBullet bullet, Vector3 center)
    {
        AttackCheck.AttackCheckSrl++;
        ShowHit(attacker, bullet, center, false);
    }

    void ShowHit(int attacker, CSVEvtBullet bullet, Vector3 center, bool isCritical)
    {
        mOwner.SpawnTargetEffect(attacker, bullet, center);
        mOwner.SpawnTargetSound(bullet);
        mOwner.Flinch(attacker, bullet, isCritical);
    }

    void ShowNumber(int value, bool heals, bool isSneak = false) => WyxGameService.messageBus.Post(
        CreateDamageDisplay(mOwner, value, heals ? UIFloatTextMsg.EUITextMsgCode.Healing : UIFloatTextMsg.EUITextMsgCode.Damage, isSneak));
}
