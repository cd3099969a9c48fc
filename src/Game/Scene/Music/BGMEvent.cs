using CSV;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Music that interrupts that of the scene for a while.</summary>
abstract class BGMEvent(SceneBGMPlayer player, CSVMusicInfo mMusicInfo)
{
    EPlayType mType;
    float mSurvivalTime;

    enum EPlayType
    {
        StartPlay = 0,
        Playing = 1,
        PlayFinish = 2,
    }

    public string Name => mMusicInfo.sEventParameter;

    /// <summary>Seconds.</summary>
    protected float Duration => mMusicInfo.fDuration;

    /// <summary>Takes the clip that was asked for. What the scene had asked for before doesn't matter now.</summary>
    public void SetClip(string path, SoundClip? clip)
    {
        if (path != mMusicInfo.sEventBGMPath || mType != EPlayType.StartPlay)
            return;

        if (clip.Missing())
        {
            MyLog.LogError("clip 资源错误");
            OnFinishComplete();
            return;
        }

        mType = EPlayType.Playing;
        player.PlayEventClip(clip, mMusicInfo);
    }

    public void Update()
    {
        if (mType == EPlayType.Playing)
            OnPlaying();
        else if (mType == EPlayType.StartPlay)
            AwaitClip();
    }

    public void OnFinish()
    {
        mType = EPlayType.PlayFinish;
        player.FadeOut(OnFinishComplete);
    }

    protected virtual void OnPlaying()
    {
    }

    /// <summary>One that doesn't come is given up.</summary>
    void AwaitClip()
    {
        mSurvivalTime += Time.Delta;
        if (mSurvivalTime >= SceneBGMPlayer.LoadTime)
            OnFinishComplete();
    }

    void OnFinishComplete()
    {
        mType = EPlayType.PlayFinish;
        player.OnEventFinished(this);
        MyLog.Log($"事件bgm 播放结束：{Name}");
    }
}
