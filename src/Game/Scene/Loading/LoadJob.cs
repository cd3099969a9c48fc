using Engine;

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
