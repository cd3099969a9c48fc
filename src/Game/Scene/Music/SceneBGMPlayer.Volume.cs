/*
 * Starts clips on the one sound source and moves its volume gradually. Play and FadeIn set up the
 * source, and FadeMusic stops the running fade before it starts another, so that two never write
 * the volume at once.
 */
using CSV;
using Engine;

namespace Zell.Scene;

partial class SceneBGMPlayer
{
    const float FadeTime = 1;
    const float Percent = 100;

    float mBGMVolume = 1;
    float mClipVolume = 1;
    TaskHandle? fade;
    SoundSource? source;

    SoundSource Source => source ??= Object.Add<SoundSource>();

    /// <summary>How loud the music is once it has faded in.</summary>
    float mVolume => Math.Clamp(mBGMVolume * mClipVolume, 0, 1);

    public void SetBGMVolume(float bgmVolume)
    {
        mBGMVolume = bgmVolume;
        FadeMusic(0, mVolume, null, FadeTime);
    }

    void Play(SoundClip clip, CSVMusicInfo music, bool loops)
    {
        // Set before FadeIn, whose target is mVolume: 50 here and 0.8 in mBGMVolume give 0.4.
        mClipVolume = music.iVolume / Percent;
        Source.Clip = clip;
        Source.Loop = loops;
        Source.IsMusic = true;
        FadeIn(FadeTime);
    }

    void FadeIn(float durTime)
    {
        if (!mIsEnable)
            return;

        Source.Volume = 0;
        if (!Source.IsPlaying)
            Source.Play();
        // When the piece ends, WaitForNext finds its time used up and moves on without a pause.
        mTime = LoadTime;
        FadeMusic(0, mVolume, null, durTime);
    }

    void FadeMusic(float start, float target, Action? onComplete, float durTime)
    {
        fade?.Stop();
        fade = Run(Fade(start, target, onComplete, durTime));
    }

    IEnumerator<IWaitable?> Fade(float start, float target, Action? onComplete, float durTime)
    {
        for (var passed = 0f; passed < durTime; passed += Time.Delta)
        {
            Source.Volume = start + (target - start) * (passed / durTime);
            yield return null;
            // A silent source needs no full fade, but the target and the callback still follow, so
            // an event gets its clip even out of silence.
            if (!Source.IsPlaying)
                break;
        }

        Source.Volume = target;
        onComplete?.Invoke();
    }
}
