using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class NetworkManager
{
    /// <summary>A link that pings its server, measures the delay and notices when no answer comes.</summary>
    public class InnerSocket : CSClientSocket
    {
        double mfHeartbeatPingDuration = LocalData.HeartBeatPingDuration;
        double mfLastHBSent;
        double mfLastHBRecv;
        long mSentTime;
        PingState mPingState;
        bool isReported;

        /// <summary>A map was loading when the ping went out. Its long frames say nothing about the line.</summary>
        bool isDisturbed;

        /// <summary>Where the heartbeat stands.</summary>
        public enum PingState
        {
            None = 0,
            Sent = 1,
            Received = 2,
        }

        /// <summary>Seconds from the last ping to its answer.</summary>
        public float SignalTime { get; private set; }

        /// <summary>A ping has been without an answer for long.</summary>
        public bool ShowWaring { get; private set; }

        /// <summary>The link counts as lost; a new one has to take its place.</summary>
        public bool IsBroken { get; private set; }

        public bool HasHeartBeat => mPingState != PingState.None;

        public bool NeedPing => mPingState == PingState.Received && Time.Real - mfLastHBSent >= mfHeartbeatPingDuration;

        public void SetCustomHeartbeatDuration(float duration) => mfHeartbeatPingDuration = duration;

        /// <summary>Begins anew; the first ping is due at once.</summary>
        public void StartHeartBeat()
        {
            SignalTime = 0;
            mPingState = PingState.Received;
            mfLastHBSent = double.MinValue;
            mfLastHBRecv = Time.Real;
        }

        /// <param name="sentTime">The time that the ping told the server, if it told any.</param>
        public void PostPingSent(long sentTime = 0)
        {
            mSentTime = sentTime;
            mPingState = PingState.Sent;
            mfLastHBSent = Time.Real;
            ShowWaring = false;
            isDisturbed = LoadingSceneComponent.isLoading;
        }

        /// <summary>The clock follows the server, but not a server that only repeats the time it was told.</summary>
        /// <param name="param">The server's time as a long number, or something that tells no time.</param>
        public void OnHeartbeatBack(int code, object? param)
        {
            if (param is long serverTime && serverTime != mSentTime)
                NetData.Instance.ServerTime?.Snyc(serverTime);
            ShowWaring = false;
            if (!isDisturbed && !LoadingSceneComponent.isLoading)
                SignalTime = MeasureWay();
            mPingState = PingState.Received;
            mfLastHBRecv = Time.Real;
        }

        /// <summary>Gives the link up before its heartbeat does.</summary>
        public void Break() => IsBroken = true;

        public override void Update()
        {
            base.Update();
            if (mPingState == PingState.None)
                return;

            var silence = Time.Real - (mPingState == PingState.Sent ? mfLastHBSent : mfLastHBRecv);
            if (mPingState == PingState.Sent && !ShowWaring && silence > LocalData.HeartBeatWarningTime)
            {
                SignalTime = LocalData.MaxPingTime;
                ShowWaring = true;
            }

            IsBroken |= silence > LocalData.MaxHeartBeatWaitTime;
        }

        /// <summary>Answers once that the link is broken, so that nobody hears of it in every frame.</summary>
        public bool TakeBroken()
        {
            var isNews = IsBroken && !isReported;
            isReported |= isNews;
            return isNews;
        }

        /// <summary>An answer is looked at once a frame. What it has waited for that is no fault of the line.</summary>
        float MeasureWay() =>
            (float)Math.Clamp(Time.Real - mfLastHBSent - World.Current.Clock.RealDeltaTime, 0, LocalData.MaxPingTime);

        protected override void OnErrorPacketBroken(int err) => MyLog.LogError($"OnErrorPacketBroken throw 收到了格式不对的包 : {err}");
    }
}
