using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Character;

partial class CharacterCombat
{
    readonly List<ICAttachedEffect> mlAttachedEffect = [];
    readonly Dictionary<int, ICAttachedEffect> mDictAttachedEffects = [];
    readonly List<DelayedAttachEffect> mlDelayAttachEffects = [];

    /// <summary>The effects of all hits so far, to be shown again by later ones.</summary>
    readonly List<TargetEffect> sparks = [];

    int mnSubResIdSeed;

    /// <summary>Adds an effect and loads it. Answers the number under which it is kept; 0 for an effect without a path.</summary>
    public int AttachEffect(ICAttachedEffect effect, LoadEffectData.State useState)
    {
        if (effect.ResPath == "")
            return 0;

        effect.SubResID = ++mnSubResIdSeed;
        if (mBoundCollider is { IsDestroyed: false, Enabled: false })
            effect.Show(false);
        mlAttachedEffect.Add(effect);
        mDictAttachedEffects.Add(effect.SubResID, effect);
        if (ResourceManager.Instance.FindLoaded(effect.ResPath) is { } record)
            HandOver(record.InstanceGO(), effect, useState);
        else
            ResourceManager.Instance.LoadInstance(new EffectLoadReq(effect.ResPath, Srl, new LoadEffectData(effect.SubResID, useState)));
        return effect.SubResID;
    }

    /// <summary>Whether an effect is attached now. One that isn't may be used again.</summary>
    public bool Carries(ICAttachedEffect effect) => mDictAttachedEffects.ContainsKey(effect.SubResID);

    public override void OnEffectLoaded(SceneObject? template, object? param)
    {
        if (param is LoadEffectData data && mDictAttachedEffects.TryGetValue(data.SubResID, out var effect))
            HandOver(template, effect, data.CreateState);
        else
            ResourceManager.Instance.RecycleEffect(template);
    }

    public void DestroyAttachedEffect(int subResId)
    {
        if (mDictAttachedEffects.TryGetValue(subResId, out var effect))
            RemoveAttachedEffect(effect);
    }

    public void RemoveAttachedEffect(ICAttachedEffect effect)
    {
        mlAttachedEffect.Remove(effect);
        mDictAttachedEffects.Remove(effect.SubResID);
        effect.OnDestroy();
    }

    /// <summary>Ends all effects, when the character goes.</summary>
    public void DestoryAttachedEffects()
    {
        while (mlAttachedEffect.Count > 0)
            RemoveAttachedEffect(mlAttachedEffect[^1]);
    }

    /// <summary>Ends the effects of all movements.</summary>
    public void ClearAllAnimEffect()
    {
        mlDelayAttachEffects.RemoveAll(delayed => delayed.CreateState == LoadEffectData.State.AnimEffect);
        EndAnimEffects(null);
    }

    /// <summary>Adds an effect of the table to a movement.</summary>
    public void AttachAnimEffect(string animName, int effectId)
    {
        if (effectId <= 0 || animName == "" || !LocalData.Instance.ActionEffects.TryGetValue(effectId, out var row))
            return;

        var effect = new AnimEffect(row, animName, this);
        if (row.fDelay > 0)
            mlDelayAttachEffects.Add(new DelayedAttachEffect(effect, LoadEffectData.State.AnimEffect, row.fDelay, animName));
        else
            AttachEffect(effect, LoadEffectData.State.AnimEffect);
    }

    public override void OnAnimSwitch(
        string stopAnim, string playAnimName, bool isLoopAnim, IReadOnlyList<int> playEffectIds, string soundPath)
    {
        if (stopAnim != "")
        {
            for (var i = mlDelayAttachEffects.Count - 1; i >= 0; i--)
            {
                if (mlDelayAttachEffects[i] is { CreateState: LoadEffectData.State.AnimEffect } delayed && delayed.AnimName == stopAnim)
                    mlDelayAttachEffects.RemoveAt(i);
            }

            EndAnimEffects(stopAnim);
            StopAnimSounds(stopAnim);
        }

        for (var i = 0; i < playEffectIds.Count; i++)
            AttachAnimEffect(playAnimName, playEffectIds[i]);
        if (soundPath != "")
            ResourceManager.Instance.LoadSound(soundPath, this, SoundClipLoadReq.Param.Of(playAnimName, isLoopAnim));
    }

    public void OnSkillChargeStop(int skillId)
    {
        foreach (var effect in mlAttachedEffect)
            effect.OnSkillChargeStop(skillId);
        StopSkillSounds(skillId, onlyCharge: true);
    }

    /// <summary>Shows where a bullet hit the character.</summary>
    public void SpawnTargetEffect(int atker, CSVEvtBullet atkCheckData, Vector3 bulletCenter)
    {
        const int AtCharacter = 1;
        if (!LocalData.Instance.EvtSkillEffects.TryGetValue(atkCheckData.iTargetEffect, out var row)
            || World.Current.Random.Range(0f, 1f) > atkCheckData.fTargetEffectRatio)
            return;

        var center = atkCheckData.iTargetEffectType == AtCharacter ? Vector3.Zero : bulletCenter;
        AttachEffect(TakeSpark(atker, row, center), LoadEffectData.State.TargetEffect);
    }

    void HandOver(SceneObject? instance, ICAttachedEffect effect, LoadEffectData.State state)
    {
        if (state == LoadEffectData.State.SkillEffect && effect is SkillCreateEffect skill && !IsCast(skill.SkillId))
        {
            RemoveAttachedEffect(effect);
            ResourceManager.Instance.RecycleEffect(instance);
            return;
        }

        effect.OnEffectLoaded(instance);
        effect.Show(mbShow);
    }

    /// <summary>The skill editor plays its skill without casting it.</summary>
    bool IsCast(int skillId) =>
        skillId == SkillMgr?.RunningSkill?.Data.iSkillID || SkillEditorManager.isAwake && skillId == SkillEditorManager.mAttackId;

    TargetEffect TakeSpark(int atker, CSVEvtEffect row, Vector3 center)
    {
        foreach (var spark in sparks)
        {
            if (spark.Data != row || Carries(spark))
                continue;

            spark.Renew(atker, center);
            return spark;
        }

        sparks.Add(new TargetEffect(atker, row, this, center));
        return sparks[^1];
    }

    void UpdateAttachedEffects()
    {
        for (var i = 0; i < mlDelayAttachEffects.Count; i++)
        {
            var delayed = mlDelayAttachEffects[i];
            if (delayed.AttachTime > Time.Now)
                continue;

            mlDelayAttachEffects.RemoveAt(i--);
            AttachEffect(delayed.Effect, delayed.CreateState);
        }

        for (var i = mlAttachedEffect.Count - 1; i >= 0; i--)
        {
            if (mlAttachedEffect[i].IsCompleted)
                RemoveAttachedEffect(mlAttachedEffect[i]);
        }
    }

    /// <summary>The chips of the blow that killed fly to their end.</summary>
    void EndEffectsOfLiving()
    {
        for (var i = mlAttachedEffect.Count - 1; i >= 0; i--)
        {
            if (mlAttachedEffect[i] is not TargetEffect)
                RemoveAttachedEffect(mlAttachedEffect[i]);
        }
    }

    void ShowEffects(bool bShow)
    {
        foreach (var effect in mlAttachedEffect)
            effect.Show(bShow);
    }

    void EndSkillEffects(int skillId, bool bForceCancel)
    {
        foreach (var effect in mlAttachedEffect)
            effect.OnSkillEnd(skillId, bForceCancel);
        StopSkillSounds(skillId, onlyCharge: false);
    }

    /// <param name="animName">The movement; null for all.</param>
    void EndAnimEffects(string? animName)
    {
        for (var i = mlAttachedEffect.Count - 1; i >= 0; i--)
        {
            if (mlAttachedEffect[i] is AnimEffect effect && (animName is null || effect.sAnimName == animName))
                RemoveAttachedEffect(effect);
        }
    }
}
