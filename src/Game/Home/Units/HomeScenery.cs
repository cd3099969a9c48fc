using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Something that stands in a friend's garden. A guest goes round it, and leaves it alone.</summary>
public sealed class HomeScenery : FixedUnit
{
    [NotCopied] readonly CoveredCells covered = new();

    /// <summary>What it is called where one may gather it.</summary>
    public string Title { get; set; } = "";

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        if (mLoadedGo.Missing() || Grids.Current.GetGrid(Position) is not { } grid)
            return;

        var boxes = mLoadedGo.GetAllBelow<BoxCollider>().FindAll(static box => !box.IsTrigger);
        mBoundCollider = boxes.FirstOrDefault();
        covered.Close(grid, boxes);
    }

    protected override void OnDestroyed()
    {
        UnregisterToSceneMgr();
        covered.Open();
    }
}
