/*
 * Shows one puzzle reward in an existing slot and claims it on a click. AwardState is read from
 * the award whenever it is needed, but the pictures follow a change only when ShowState is called
 * again.
 */
using Engine;
using Zell.GameData;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>The reward for a number of the puzzle's pieces.</summary>
public sealed class PuzzleRewardItem
{
    readonly ItemCell cell;

    public PuzzleRewardItem(SceneObject root, PuzzleAward award)
    {
        cell = new ItemCell(root, "Icon", "Num");
        mPuzzleAward = award;
        cell.Show(award.AwardId, award.AwardNum);
        root.SetActive(true);
        root.Find<Label>("Achieve/Label").Text = Tables.GetString("txt_dog_gift_geted");
        root.Find<Label>("LockLabel").Text = Tables.Format("txt_PuzzleWidget_Right_LockLabel", award.PuzzleIndex);
        root.GetOrAdd<Button>().Clicked = AchieveClick;
        ShowState();
    }

    public PuzzleAward mPuzzleAward { get; }

    bool IsReady => mPuzzleAward.AwardState == PuzzleAward.PuzzleAwardState_CanReceive;

    public void ShowState()
    {
        var root = cell.Root;
        var isTaken = mPuzzleAward.AwardState == PuzzleAward.PuzzleAwardState_Receive;
        root.Find("Bg")!.SetActive(!isTaken);
        root.Find("BlackBg")!.SetActive(isTaken);
        root.Find("Achieve")!.SetActive(isTaken);
        root.Find("Unlock")!.SetActive(IsReady);
        root.Find<Sprite>("Icon").Alpha = root.Find<Label>("Num").Alpha = isTaken ? 0.5f : 1;
    }

    void AchieveClick()
    {
        // A locked or taken reward opens the item's tip. A ready one is claimed if HasRoom agrees;
        // the state isn't touched here, so the slot goes on looking ready until AwardState changes
        // and ShowState runs.
        if (!IsReady)
            ItemTip.Show(cell.Root, cell.Row, autoHide: true);
        else if (HasRoom(cell.Row))
            Server?.PBJigsawActivityAwardRequest(new() { nums = mPuzzleAward.PuzzleIndex });
    }
}
