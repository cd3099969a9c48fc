using Engine;
using Zell.AssetLoad;

namespace Zell.Scene;

/// <summary>Waits until all that was asked for beforehand has begun to load.</summary>
public sealed class PreLoadJob(float quota) : LoadJob(quota)
{
    int total = 1;

    public override bool IsDone => ResourceManager.Instance.CurReqCount == 0;

    public override float CompeltedQuata => MyQuata * Math.Max(0, total - ResourceManager.Instance.CurReqCount) / total;

    public override void OnStart(SceneChange? op) => total = Math.Max(1, ResourceManager.Instance.CurReqCount);
}
