using SDK;

namespace NetFileUtils;

/// <summary>Waits until the app store's own check for updates has an answer, where there is such a store.</summary>
public sealed class CheckTapUpdateJob : INetFileJob
{
    public float Progress => 0;

    public bool IsCompleted { get; private set; }

    public bool IsAborted => false;

    public void OnUpdate() => IsCompleted |=
        !SdkMgr.Instance.CheckTapChannel() || SdkMgr.Instance.TapUpdateState is ETapUpdateState.Succeed or ETapUpdateState.GetVersionFailed;

    public void OnDestroy()
    {
    }
}
