/*
 * Gives shared chests their look and their obstacle on the grid. Once the model is loaded, its box
 * colliders close the cells beneath and the lid is set to the present state; destroying the chest
 * opens the cells again.
 */
using CSV;
using Engine;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>A chest that a server keeps for everybody. It blocks the cells under its model.</summary>
public abstract class SharedChest : SharedThing
{
    [NotCopied] readonly CoveredCells mCoveredCells = new();

    public CSVMapCollectPoint? CollectData { get; protected set; }

    public abstract bool IsOpened { get; }

    /// <summary>
    /// InsertGroundFocus turns this into cells; without a row it is 0 and only the chest's own cell
    /// counts.
    /// </summary>
    public override float Radius => CollectData?.fItemActiveRange ?? 0;

    /// <summary>The real time of the last change.</summary>
    protected double mfLastStateUpdateTime { get; set; }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        EnableObstacles();
        ShowState();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        mCoveredCells.Open();
    }

    /// <summary>Lets the model stand open or shut.</summary>
    protected void ShowState()
    {
        // The state may change before the model is there; OnModelLoaded calls this again to catch
        // up.
        if (mLoadedGo.Missing())
            return;

        mLoadedGo.Get<StateSwitcher>()?.SetState(IsOpened ? StateSwitcher.State.Dead : StateSwitcher.State.Normal);
        // Only tweens that run once are taken for the lid; repeating ones go on undisturbed.
        foreach (var lid in mLoadedGo.GetAllBelow<Tween>().Where(tween => tween.Repeat == TweenStyle.Once))
        {
            if (IsOpened)
                lid.PlayForward();
            else
                lid.PlayReverse();
        }
    }

    void EnableObstacles()
    {
        if (mLoadedGo.Exists() && Grids.Current.GetGrid(Position) is { } grid)
            mCoveredCells.Close(grid, mLoadedGo.GetAllBelow<BoxCollider>());
    }
}
