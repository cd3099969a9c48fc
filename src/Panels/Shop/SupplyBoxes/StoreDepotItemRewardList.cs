/*
 * Shows a box's rewards in a ring of cells and animates a light that slows down and ends on the
 * picked one. StartAnimPicked sets up the run, and OnUpdate must then be called each frame while
 * IsRolling is true. Distance is counted in cells from the first one, and its remainder by the
 * cell count tells which is lit. Stop calls the owner back, then puts the effect on the prize.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The ring of things that a box may hold, and the light that runs round it and stops on the prize.</summary>
public sealed class StoreDepotItemRewardList
{
    const int UpperRow = 5;
    const int ShortestWay = 20;

    // In cells and seconds.
    const float mfInitSpeed = 20;
    const float mfStepAcceleration = 5;
    const float SlowestSpeed = 5;

    readonly List<myItem> mlItems = [];
    readonly Action stopped;
    float mfRollingDistance;
    float mfCurSpeed;
    /// <summary>
    /// No cell has this index, so the first frame of a run finds a change and lights its cell.
    /// </summary>
    int mPrevFocusIdx = -1;
    int mPickedIdx = -1;

    /// <param name="root">Its children stand in two rows; the light runs back along the lower one.</param>
    public StoreDepotItemRewardList(SceneObject root, Action stopped)
    {
        this.stopped = stopped;
        // Turns two rows into a ring by reversing the second. With 10 children, cells 0 to 4 are
        // children 0 to 4, and cells 5 to 9 are children 9 down to 5.
        for (var i = 0; i < root.ChildCount; i++)
            mlItems.Add(new(root[i < UpperRow ? i : root.ChildCount - 1 - (i - UpperRow)]));
    }

    public bool IsRolling { get; private set; }

    /// <summary>Where the light first comes to the prize after the shortest way. A long frame can't carry it past.</summary>
    int Goal => mPickedIdx + (Math.Max(0, ShortestWay - mPickedIdx) + mlItems.Count - 1) / mlItems.Count * mlItems.Count;

    public void ResetInfo(List<ProtoBaseItem>? items, int pickedIdx)
    {
        // Cells beyond the end of the items, or all of them when the list is null, show the
        // unknown picture.
        for (var i = 0; i < mlItems.Count; i++)
            mlItems[i].Show(items?.ElementAtOrDefault(i), i == pickedIdx);
    }

    public void StartAnimPicked(int pickedIdx)
    {
        // A valid index also proves that there is a cell, so the divisions by the cell count in a
        // run can't meet zero.
        if (pickedIdx >= 0 && pickedIdx < mlItems.Count)
        {
            IsRolling = true;
            mPickedIdx = pickedIdx;
            mfCurSpeed = mfInitSpeed;
            mfRollingDistance = 0;
            mPrevFocusIdx = -1;
        }
    }

    public void OnUpdate(float seconds)
    {
        // The speed falls from 20 to 5 in three seconds and stays there; without the floor the
        // light could halt before the goal.
        mfCurSpeed = MathF.Max(mfCurSpeed - mfStepAcceleration * seconds, SlowestSpeed);
        mfRollingDistance += seconds * mfCurSpeed;
        // With 10 cells and prize 3, Goal is 3 + (17 + 9) / 10 * 10 = 23: two full rounds and
        // three cells.
        if (mfRollingDistance > Goal)
            Stop();
        else if ((int)mfRollingDistance % mlItems.Count is var focus && focus != mPrevFocusIdx)
            Focus(focus);
    }

    void Focus(int index)
    {
        mPrevFocusIdx = index;
        for (var i = 0; i < mlItems.Count; i++)
            mlItems[i].Light(i == index);
        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Click);
    }

    void Stop()
    {
        // Cleared before the callback, because the owner's ResetContent does nothing while
        // IsRolling is true. The effect comes after it, because the redraw destroys any effect in
        // the cell.
        IsRolling = false;
        stopped();
        mlItems[mPickedIdx].ShowEffect();
        UISound.Play("Sound/ui_task");
    }

    sealed class myItem(SceneObject myRoot)
    {
        readonly ItemCell cell = new(myRoot, "Icon", "Count");
        readonly SceneObject mUnknownItem = myRoot.Find("UnknownItem")!;
        readonly SceneObject mItemSel = myRoot.Find("ItemSel")!;
        /// <summary>
        /// Made by ShowEffect if there is none yet, and destroyed by the next Show.
        /// </summary>
        SceneObject? go_effect;

        public void Show(ProtoBaseItem? item, bool isPicked)
        {
            mUnknownItem.SetActive(item is null);
            cell.Show(item?.itemId ?? 0, StoreCounter.Number(item?.itemCount ?? 0));
            Light(isPicked && item is not null);
            go_effect?.Destroy();
            go_effect = null;
        }

        public void Light(bool isOn) => mItemSel.SetActive(isOn);

        public void ShowEffect() => go_effect ??= UIUtiliy.Make(PathDef.UIEffectGroup.E_UI_box_02, cell.Root);
    }
}
