using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Something that stands in a friend's garden. A guest goes round it, and leaves it alone.</summary>
public sealed class HomeScenery : FixedUnit
{
    [NotCopied] readonly CoveredCells covered = new();

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        if (mLoadedGo.Exists() && Grids.Current.GetGrid(Position) is { } grid)
            covered.Close(grid, mLoadedGo.GetAllBelow<BoxCollider>());
    }

    protected override void OnDestroyed()
    {
        UnregisterToSceneMgr();
        covered.Open();
    }
}
