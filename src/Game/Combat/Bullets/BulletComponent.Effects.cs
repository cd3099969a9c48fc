using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;

namespace Zell.Character;

partial class BulletComponent
{
    readonly List<ICAttachedEffect> mlAttachedEffect = [];
    BulletCreateEffect? ownEffect;
    int mnSubResIdSeed;

    public void AttachEffect(ICAttachedEffect effect, LoadEffectData.State state)
    {
        if (effect.ResPath == "")
            return;

        effect.SubResID = ++mnSubResIdSeed;
        mlAttachedEffect.Add(effect);
        if (ResourceManager.Instance.FindLoaded(effect.ResPath) is { } record)
            effect.OnEffectLoaded(record.InstanceGO());
        else
            ResourceManager.Instance.LoadInstance(new EffectLoadReq(effect.ResPath, Srl, new LoadEffectData(effect.SubResID, state)));
    }

    /// <summary>Attaches the one effect of this life.</summary>
    public void ShowEffect(CSVEvtEffect row)
    {
        ownEffect ??= new BulletCreateEffect(row, this);
        ownEffect.Renew(row);
        AttachEffect(ownEffect, LoadEffectData.State.SkillEffect);
    }

    public void OnEffectLoaded(SceneObject? template, object? param)
    {
        foreach (var effect in mlAttachedEffect)
        {
            if (effect.SubResID != (param as LoadEffectData)?.SubResID)
                continue;

            effect.OnEffectLoaded(template);
            return;
        }

        ResourceManager.Instance.RecycleEffect(template);
    }

    public void PlaySound(SoundClip clip, object? param)
    {
        if (param is not SoundClipLoadReq.Param { soundType: SoundClipLoadReq.SkillSound } sound
            || !LocalData.Instance.EvtSounds.TryGetValue(sound.evtId, out var row))
            return;

        var source = Object.Add<SoundSource>();
        source.Clip = clip;
        source.Loop = row.iIsLoop > 0;
        source.MaxDistance = MathF.Max(row.fSoundRange, LocalData.DefaultMinSoundDistance);
        source.MinDistance = source.MaxDistance / 2;
        source.SpatialBlend = 1;
        source.Play();
    }

    protected void UpdateAttachedEffects()
    {
        for (var i = mlAttachedEffect.Count - 1; i >= 0; i--)
        {
            var effect = mlAttachedEffect[i];
            if (!effect.IsCompleted)
                continue;

            mlAttachedEffect.RemoveAt(i);
            effect.OnDestroy();
        }
    }

    void DestroyAttachedEffects()
    {
        foreach (var effect in mlAttachedEffect)
            effect.OnDestroy();
        mlAttachedEffect.Clear();
    }
}
