/*
 * Lets the music of one event take the place of the scene's. PlayEventMusic picks the kind of
 * event, fades out what plays and only then asks for the clip, which reaches the event through
 * OnLoaded. The event calls back PlayEventClip, FadeOut and OnEventFinished, after which OnFrame
 * lets the scene's list go on.
 */
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Utils;

namespace Zell.Scene;

partial class SceneBGMPlayer
{
    BGMEvent? mEventBGM;

    enum EndType
    {
        Time = 1,
        Signal = 2,
    }

    public void PlayEventBGM(string eventName)
    {
        if (mIsEnable && mEventNameAndioDic.TryGetValue(eventName, out var music))
            PlayEventMusic(music);
    }

    public void StopEventBGM(string eventName)
    {
        if (mIsEnable && mCurState == EAudioType.WaitVoiceDone && mEventBGM is MsgBGMEvent music && music.Name == eventName)
            music.OnFinish();
    }

    internal void PlayEventClip(SoundClip clip, CSVMusicInfo music) => Play(clip, music, true);

    internal void FadeOut(Action onComplete) => FadeMusic(mVolume, 0, onComplete, FadeTime);

    /// <summary>Lets the scene's own music go on.</summary>
    internal void OnEventFinished(BGMEvent finished)
    {
        // An event that another has replaced must not end its successor.
        if (mEventBGM != finished)
            return;

        Source.Pause();
        mEventBGM = null;
        if (mCurState == EAudioType.WaitVoiceDone)
            mCurState = EAudioType.Normal;
    }

    /// <summary>An event doesn't outlast the silence: when music comes back, it is the scene's.</summary>
    void DropEvent()
    {
        if (mCurState == EAudioType.WaitVoiceDone)
        {
            mEventBGM = null;
            mCurState = EAudioType.Normal;
            // Forgetting the scene makes Enable go through SwitchSceneBGM instead of fading the
            // event's clip back in.
            playedScene = "";
        }
    }

    void PlayEventMusic(CSVMusicInfo music)
    {
        mEventBGM = (EndType)music.iEventEndType switch
        {
            EndType.Time => new TimeBGMEvent(this, music),
            EndType.Signal => new MsgBGMEvent(this, music),
            _ => null,
        };
        if (mEventBGM is null)
        {
            PlayNextSceneBgm();
            return;
        }

        // Set before the fade, so that OnFrame starts no scene piece meanwhile. The event's
        // LoadTime runs from now on, fade included.
        mCurState = EAudioType.WaitVoiceDone;
        MyLog.Log("触发事件 bgm");
        FadeOut(() => ResourceManager.Instance.LoadInstance(new BGMClipLoadReq(music.sEventBGMPath, this)));
    }
}
