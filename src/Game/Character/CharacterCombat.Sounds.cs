using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class CharacterCombat
{
    const int UntilChargeStop = 1;

    /// <summary>Sounds of the character are heard mostly from where it stands.</summary>
    const float SpatialBlend = 0.8f;

    readonly List<AppendLoopedSound> mlLoopSounds = [];
    readonly List<SoundSource> mlAudioSrcPool = [];
    readonly Dictionary<string, double> mAudioPlayRecordDic = [];

    /// <summary>A loop whose movement or skill ended while it was loaded isn't begun: nothing would stop it.</summary>
    public override void PlaySound(SoundClip clip, object? param)
    {
        if (param is not SoundClipLoadReq.Param sound)
            return;

        var globals = LocalData.Instance.Globals;
        if (mAudioPlayRecordDic.TryGetValue(clip.Name, out var last) && (Time.Now - last) * 1000 < globals.SoundEffectPlayInterval)
        {
            MyLog.Log("短时间重复释放音效");
            return;
        }

        if (sound.soundType == SoundClipLoadReq.AnimSound)
        {
            if (!sound.loopAnim || sound.animName == AnimController?.CurPlayParameter?.MState)
                Play(clip, sound, sound.loopAnim, globals.ModelSoundRange, 0);
        }
        else if (sound.soundType == SoundClipLoadReq.SkillSound)
        {
            var row = LocalData.Instance.EvtSounds.GetValueOrDefault(sound.evtId);
            var range = MathF.Max(row?.fSoundRange ?? 0, LocalData.DefaultMinSoundDistance);
            var loops = row?.iIsLoop > 0;
            if (!loops || sound.skillId == (SkillMgr?.RunningSkill?.Data.iSkillID ?? -1))
                Play(clip, sound, loops, range, row?.iLoopEndType ?? 0);
        }
    }

    /// <summary>Lets a hit be heard, once for all whom one attack hits.</summary>
    public void SpawnTargetSound(CSVEvtBullet atkCheckData)
    {
        if (AttackCheck.AttackCheckSrl == AttackCheck.TargetSoundCheckSrl)
            return;

        AttackCheck.TargetSoundCheckSrl = AttackCheck.AttackCheckSrl;
        if (LocalData.Instance.EvtSounds.TryGetValue(atkCheckData.iTargetSound, out var row))
            row.Request(this, 0);
    }

    public override void OnDeadDone() => StopLoops(0, static (_, _) => true);

    /// <summary>A sound source that is silent now.</summary>
    public SoundSource PopAudioSrc()
    {
        foreach (var idle in mlAudioSrcPool)
        {
            if (!idle.IsPlaying && !IsLooping(idle))
                return idle;
        }

        var source = Object.Add<SoundSource>();
        mlAudioSrcPool.Add(source);
        return source;
    }

    /// <summary>A hidden character's source is silent, but the sound that goes on still belongs to it.</summary>
    bool IsLooping(SoundSource source)
    {
        foreach (var loop in mlLoopSounds)
        {
            if (loop.Src == source)
                return true;
        }

        return false;
    }

    void Play(SoundClip clip, SoundClipLoadReq.Param sound, bool loops, float range, int loopType)
    {
        var source = PopAudioSrc();
        source.Clip = Footsteps.Current?.Fit(clip, Position) ?? clip;
        source.Loop = loops;
        source.MaxDistance = range;
        source.MinDistance = range / 2;
        source.SpatialBlend = SpatialBlend;
        source.Play();
        mAudioPlayRecordDic[clip.Name] = Time.Now;
        if (loops)
            mlLoopSounds.Add(new AppendLoopedSound(sound, loopType, source));
    }

    /// <summary>Lets steps sound of the ground that the character has come onto.</summary>
    void UpdateFootsteps()
    {
        foreach (var loop in mlLoopSounds)
        {
            if (loop.Src is not { IsPlaying: true, Clip: { } clip } || Footsteps.Current?.Fit(clip, Position) is not { } fit || fit == clip)
                continue;

            loop.Src.Clip = fit;
            loop.Src.Play();
        }
    }

    void StopAnimSounds(string animName) =>
        StopLoops(animName,
            static (loop, name) => loop.SoundParam.soundType == SoundClipLoadReq.AnimSound && loop.SoundParam.animName == name);

    void StopSkillSounds(int skillId, bool onlyCharge) => StopLoops((skillId, onlyCharge), static (loop, ended) =>
        loop.SoundParam.soundType == SoundClipLoadReq.SkillSound
        && loop.SoundParam.skillId == ended.skillId
        && (!ended.onlyCharge || loop.LoopType == UntilChargeStop));

    /// <summary>Stops sounds and forgets them, since their sources play others next.</summary>
    void StopLoops<T>(T what, Func<AppendLoopedSound, T, bool> belongs)
    {
        for (var i = mlLoopSounds.Count - 1; i >= 0; i--)
        {
            if (!belongs(mlLoopSounds[i], what))
                continue;

            mlLoopSounds[i].Src.Stop();
            mlLoopSounds.RemoveAt(i);
        }
    }
}
