/*
 * Builds one row of the achievement list and keeps it in step with its AchieveData. The
 * constructor makes the row under the table, wires the button and hands over to ResetContent,
 * which UCtrlAchievementPanel calls again when the achievement changes. ResetContent works out
 * CanCetAward, which decides the button's look and whether TakeAward may ask the server. TakeAward
 * is reached by the row's own button and by the panel's run through the claimable rows.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One achievement: its goal, a bar, its reward and the button that takes it.</summary>
public sealed class UCtrlAchievementItem
{
    static readonly Color GetLabColor = Color.FromBytes(223, 208, 184);
    static readonly Color GetBtnColor = Color.FromBytes(176, 85, 30);
    static readonly Color UnGetLabColor = Color.FromBytes(209, 192, 165);
    static readonly Color UnGetBtnColor = Color.FromBytes(112, 91, 71);

    readonly SceneObject myRoot;
    readonly SceneObject mGetAwardBtn;
    readonly Label mLableReceivedlLab;
    readonly ItemCell gift;

    public UCtrlAchievementItem(SceneObject table, AchieveData achievement)
    {
        myRoot = UIUtiliy.Make(PathDef.Achievement.AchievementItem, table);
        mGetAwardBtn = myRoot.Find("GetAwardBtn")!;
        mLableReceivedlLab = myRoot.Find<Label>("ReceivedlLab");
        gift = new ItemCell(myRoot.Find("GiftLogo")!);
        mGetAwardBtn.GetOrAdd<Button>().Clicked = OnGetAwardBtnClick;
        mLableReceivedlLab.Text = LocalData.Instance.GetString("txt_AchievementItem_ReceivedlLab");
        ResetContent(achievement);
    }

    public AchieveData AchieveInfoData { get; private set; }

    public bool CanCetAward { get; private set; }

    /// <summary>
    /// The attribute tells the compiler that AchieveInfoData is set here, so the constructor can
    /// leave that to this method.
    /// </summary>
    [MemberNotNull(nameof(AchieveInfoData))]
    public void ResetContent(AchieveData achievement)
    {
        AchieveInfoData = achievement;
        var done = achievement.mCompleteNum;
        var goal = achievement.mDestNum;
        myRoot.Find<Sprite>("Icon").Image = achievement.mCSVAchieve?.sIconPath ?? "";
        myRoot.Find<Label>("AchieveDesc").Text = achievement.GetAchievementDesc();
        myRoot.Find<Label>("ProgressLab").Text = $"{done}/{goal}";
        // 3 of 10 fills 0.3 of the bar, and 12 of 10 is held at 1. A goal of zero or less skips
        // the division and leaves the bar empty.
        myRoot.Find<Sprite>("ProgressBar").Fill = goal > 0 ? Math.Clamp((float)done / goal, 0, 1) : 0;
        gift.Show(achievement.mGiftId);
        myRoot.Find<Label>("GiftNum").Text = gift.Row is null ? "" : $"{achievement.mGiftNum}";

        // Over means that all three flags are set. A complete achievement that lacks IsFinish or
        // IsReceive can still be claimed; one that isn't complete keeps its button, in the muted
        // colours.
        var isOver = achievement is { IsComplete: true, IsFinish: true, IsReceive: true };
        CanCetAward = achievement.IsComplete && !isOver;
        mLableReceivedlLab.Object.SetActive(isOver);
        mGetAwardBtn.SetActive(!isOver);
        if (CanCetAward)
            ReceiveAwardBtnState();
        else
            NotReceiveAwardBtnState();
    }

    /// <summary>One claim at a time, so that each answer names its own reward. Answers whether a request went out.</summary>
    public bool TakeAward()
    {
        var achievement = AchieveInfoData;
        var network = NetworkManager.Instance;
        // HasRoomFor comes last because it shows a tip when it fails: a row that can't be claimed,
        // or a click while an answer is pending, must not complain about full bags.
        if (!CanCetAward || network.Awaits<ProtoReceiveAchieveRewardResponse>()
            || !ActivityWidget.HasRoomFor(new() { [achievement.mGiftId] = achievement.mGiftNum }))
            return false;

        network.Ask<ProtoReceiveAchieveRewardResponse>(
            new GetGoodsCallBack(achievement.mGiftId, achievement.mGiftNum),
            server => server.ProtoReceiveAchieveRewardRequest(new() { achieveType = achievement.mCSVAchieve!.iAchieveType }));
        return true;
    }

    void ReceiveAwardBtnState() => PaintButton(GetBtnColor, GetLabColor, "txt_AchievementItem_GetBtn_GetLab");

    void NotReceiveAwardBtnState() => PaintButton(UnGetBtnColor, UnGetLabColor, "txt_AchievementItem_GetBtn_UnGetLab");

    void PaintButton(Color ground, Color ink, string caption)
    {
        var label = mGetAwardBtn.Find<Label>("Label");
        var plate = mGetAwardBtn.Find<Sprite>("BtnBg");
        // Reads CanCetAward, so ResetContent has to set it before painting.
        plate.Image = CanCetAward ? "btnPale" : "";
        plate.Color = ground;
        label.Color = ink;
        label.Text = LocalData.Instance.GetString(caption);
    }

    void OnGetAwardBtnClick() => TakeAward();
}
