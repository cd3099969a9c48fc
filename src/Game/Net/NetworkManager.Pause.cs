using Engine;

namespace Zell.Network;

partial class NetworkManager
{
    /// <summary>Seconds after which a map server has forgotten a paused player.</summary>
    const double LongestPause = 160;

    GameRunningState mRunningState;
    double mfPauseTime = double.MaxValue;

    /// <summary>The application was paused or lost the player's attention, or got it back.</summary>
    public void OnGamePause(bool bPause)
    {
        if (!bPause)
        {
            if (Time.Real - mfPauseTime <= LongestPause)
                mRunningState = GameRunningState.NeedStartUdp;
            return;
        }

        if (mRunningState != GameRunningState.Paused)
            mfPauseTime = Time.Real;
        mRunningState = GameRunningState.Paused;
        mbNetUnstableMsgSent = true;
        SignalTime = 0;
    }

    /// <summary>A scene stands ready. Only the link to a map server, which no server offers, would begin now.</summary>
    public void OnSceneLoaded()
    {
    }

    void InitUDPClientData() => mRunningState = GameRunningState.None;
}
