/*
 * Shows one reward box of the lucky draw, with its progress and its state. CheckOpenState reads
 * both from NetArsenalData and caches the state in mAwardState, which a later click goes by. A
 * click either shows what is inside or asks the server for it; the box isn't opened by the click
 * itself, but by OpenBox.
 */
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A box that can be opened after a number of draws.</summary>
public sealed class LuckyAwardCtrl
{
    readonly SceneObject mSpriteBoxClose;
    readonly SceneObject mSpriteBoxOpen;
    readonly SceneObject button;
    readonly Sprite progress;
    /// <summary>
    /// Null when the item table lacks the configured id; OpenBox then shows no tip.
    /// </summary>
    readonly CSVItemAll? item;
    readonly int count;
    readonly int drawsBefore;
    readonly int drawsNeeded;
    SceneObject? mEffect;
    int mAwardState;

    /// <param name="drawsBefore">What the box before this one asks for.</param>
    public LuckyAwardCtrl(SceneObject root, CSVArsenalAward row, int drawsBefore)
    {
        mSpriteBoxClose = root.Find("BoxClose")!;
        mSpriteBoxOpen = root.Find("BoxOpen")!;
        button = root.Find("BoxBg")!;
        RewardId = row.iID;
        (var itemId, count) = ConfigText.ToIITuple(row.sFullItemId, '#');
        item = LocalData.Instance.ItemAll.GetValueOrDefault(itemId);
        root.SetActive(true);
        mSpriteBoxOpen.SetActive(false);
        root.Find<Label>("Number").Text = $"{row.iRequireNum}";
        progress = root.Find<Sprite>("ProgressFront");
        this.drawsBefore = drawsBefore;
        drawsNeeded = row.iRequireNum;
        button.GetOrAdd<Button>().Clicked = OnObtainAwardClick;
        button.GetOrAdd<Button>().PointedAt = isOver => ItemTip.Show(button, isOver ? item : null);
    }

    public int RewardId { get; }

    static NetArsenalData? Draw => NetData.Instance.ArsenalData;

    /// <summary>
    /// The constructor only hides the open box, so this has to run before the bar and the click
    /// mean anything, and again when the draw data changes.
    /// </summary>
    public void CheckOpenState()
    {
        var draws = Draw?.Cumulative ?? 0;
        // Reaching drawsNeeded fills the bar before any division, which also covers a need of
        // zero. Fewer draws than the box before asks for would be negative and are held at 0.
        progress.Fill = draws >= drawsNeeded ? 1 : Math.Clamp((float)(draws - drawsBefore) / drawsNeeded, 0, 1);
        mAwardState = Draw?.GetAwardState(RewardId) ?? NetArsenalData.AwardState_NotEnough;
        mSpriteBoxOpen.SetActive(mAwardState == NetArsenalData.AwardState_Receive);
        mSpriteBoxClose.SetActive(mAwardState != NetArsenalData.AwardState_Receive);
        // The effect is made once, however often the state is checked, and hangs under the closed
        // box, so it is hidden along with it.
        if (mAwardState == NetArsenalData.AwardState_CanReceive)
            mEffect ??= UIUtiliy.Make(PathDef.UIEffectGroup.E_UI_kaixiang_01, mSpriteBoxClose);
    }

    public void OpenBox()
    {
        // Reads the state afresh, so the draw data must already count the reward as received for
        // the open box to appear.
        CheckOpenState();
        mEffect?.Destroy();
        if (item is not null)
            ShowTip("txt_open_Full_service_reward", LocalData.Instance.ListItems([(item.iItemID, count)]));
    }

    void OnObtainAwardClick()
    {
        if (Draw is not { } draw || RewardId < 1)
            return;

        // A box already received matches neither case, so clicking it does nothing.
        if (mAwardState == NetArsenalData.AwardState_NotEnough)
            TooltipClick();
        else if (mAwardState == NetArsenalData.AwardState_CanReceive)
            NetworkManager.Instance.MapProxy?.ProtoReceiveLuckDrawCumulativeRewardRequest(
                new() { activityId = draw.ArsenalActivityId, rewardId = RewardId });
    }

    void TooltipClick() => ItemTip.Show(button, item, autoHide: true);
}
