using Engine;
using Zell.AssetLoad;

namespace Zell.Scene;

/// <summary>One step on the way into a scene, with its share of the progress bar.</summary>
public abstract class LoadJob(float quota)
{
    /// <summary>The job's share of the bar in percent.</summary>
    public float MyQuata { get; } = quota;

    public abstract bool IsDone { get; }

    /// <summary>The part of the share that is earned so far.</summary>
    public abstract float CompeltedQuata { get; }

    /// <param name="op">The change of scene, for the job that waits for it.</param>
    public abstract void OnStart(SceneChange? op);
}

/// <summary>Waits until all that was asked for beforehand has begun to load.</summary>
public sealed class PreLoadJob(float quota) : LoadJob(quota)
{
    int total = 1;

    public override bool IsDone => ResourceManager.Instance.CurReqCount == 0;

    public override float CompeltedQuata => MyQuata * Math.Max(0, total - ResourceManager.Instance.CurReqCount) / total;

    public override void OnStart(SceneChange? op) => total = Math.Max(1, ResourceManager.Instance.CurReqCount);
}

/// <summary>Waits for the change of scene.</summary>
public sealed class MapLoadJob(float quota) : LoadJob(quota)
{
    SceneChange? change;

    public override bool IsDone => change is { IsDone: true };

    public override float CompeltedQuata => IsDone ? MyQuata : 0;

    public override void OnStart(SceneChange? op) => change = op;
}

/// <summary>Waits until nothing is loading any more.</summary>
public sealed class PreInitJob(float quota) : LoadJob(quota)
{
    int total = 1;

    public override bool IsDone => ResourceManager.Instance.CurProgressReqCount == 0;

    public override float CompeltedQuata => MyQuata * Math.Max(0, total - ResourceManager.Instance.CurProgressReqCount) / total;

    public override void OnStart(SceneChange? op) => total = Math.Max(1, ResourceManager.Instance.CurProgressReqCount);
}

/// <summary>Waits until the new scene has shown its first frame.</summary>
public sealed class MapInitJob(float quota) : LoadJob(quota)
{
    public override bool IsDone => AssetPreloader.NeedInitMap == AssetPreloader.InitMapState.Done;

    public override float CompeltedQuata => IsDone ? MyQuata : 0;

    public override void OnStart(SceneChange? op)
    {
    }
}
