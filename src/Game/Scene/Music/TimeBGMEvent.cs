using CSV;
using Engine;

namespace Zell.Scene;

/// <summary>Event music that plays for a given time.</summary>
sealed class TimeBGMEvent(SceneBGMPlayer player, CSVMusicInfo music) : BGMEvent(player, music)
{
    float mPlayTime;

    protected override void OnPlaying()
    {
        mPlayTime += Time.Delta;
        if (mPlayTime >= Duration)
            OnFinish();
    }
}
