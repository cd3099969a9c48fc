using Engine;
using Zell.AssetLoad;

namespace Zell.Scene;

/// <summary>Waits until the new scene has shown its first frame.</summary>
public sealed class MapInitJob(float quota) : LoadJob(quota)
{
    public override bool IsDone => AssetPreloader.NeedInitMap == AssetPreloader.InitMapState.Done;

    public override float CompeltedQuata => IsDone ? MyQuata : 0;

    public override void OnStart(SceneChange? op)
    {
    }
}
