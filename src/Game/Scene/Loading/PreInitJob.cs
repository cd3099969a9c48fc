/*
 * Turns the requests in progress into a share of the quota, measured against their number at
 * OnStart.
 */
using Engine;
using Zell.AssetLoad;

namespace Zell.Scene;

/// <summary>Waits until nothing is loading any more.</summary>
public sealed class PreInitJob(float quota) : LoadJob(quota)
{
    int total = 1;

    public override bool IsDone => ResourceManager.Instance.CurProgressReqCount == 0;

    public override float CompeltedQuata => MyQuata * Math.Max(0, total - ResourceManager.Instance.CurProgressReqCount) / total;

    /// <summary>
    /// At least 1, since CompeltedQuata divides by it.
    /// </summary>
    public override void OnStart(SceneChange? op) => total = Math.Max(1, ResourceManager.Instance.CurProgressReqCount);
}
