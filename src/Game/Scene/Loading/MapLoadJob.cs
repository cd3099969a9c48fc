/*
 * Credits its whole quota in one step, once the scene change that OnStart was handed reports that
 * it is done.
 */
using Engine;

namespace Zell.Scene;

/// <summary>Waits for the change of scene.</summary>
public sealed class MapLoadJob(float quota) : LoadJob(quota)
{
    SceneChange? change;

    public override bool IsDone => change is { IsDone: true };

    public override float CompeltedQuata => IsDone ? MyQuata : 0;

    public override void OnStart(SceneChange? op) => change = op;
}
