/*
 * Shows one festival day with its gifts and a button to claim them. InitGift runs once and also
 * totals the gifts for the later check of room, while RefreshBtnState rereads the state and can be
 * called again at will. A click sends the day but leaves the button as it is until the next
 * RefreshBtnState.
 */
using Engine;
using Zell.GameData;
using Zell.Utils;
using static Zell.GameData.NetActivitySignInData;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>One day of the festival.</summary>
public sealed class UCtrlHolidaySignInItem
{
    static readonly Color CanReceiveBtnColor = Color.FromBytes(176, 85, 30);
    static readonly Color ReceiveBtnColor = Color.FromBytes(57, 43, 36);
    static readonly Color NotReceiveColor = Color.FromBytes(121, 31, 31);
    static readonly Color ReceiveColor = Color.FromBytes(97, 92, 82);

    readonly SceneObject myRoot;
    readonly Sprite mReceiveBtn;
    readonly Label mReceiveLabel;
    readonly Dictionary<int, int> mGiftDict = [];
    int mState;

    public UCtrlHolidaySignInItem(SceneObject table, FestivalSignInData day)
    {
        myRoot = UIUtiliy.Make(PathDef.Activity.HolidaySignInItem, table);
        DayIndex = day.mData.iDaysIndex;
        mReceiveBtn = myRoot.Find<Sprite>("mReceiveBtn");
        mReceiveLabel = myRoot.Find<Label>("mReceiveBtn/Label");
        myRoot.Find<Button>("mReceiveBtn").Clicked = ReceiveBtnClick;
        // Needs DayIndex and both button fields, so it comes after they are set.
        RefreshBtnState();
        InitGift(day);
    }

    public int DayIndex { get; }

    public void RefreshBtnState()
    {
        // An unknown State leaves the last one standing. A claimable day assigns the label its own
        // present colour, which is to say it leaves it alone; the other two cases set a dark one.
        mState = State?.GetFestivalSignInState(DayIndex) ?? mState;
        (mReceiveBtn.Color, mReceiveLabel.Color, var caption) = mState switch
        {
            FestivalGiftState_Receive => (ReceiveBtnColor, ReceiveColor, "txt_dog_gift_geted"),
            FestivalGiftState_CanReceive => (CanReceiveBtnColor, mReceiveLabel.Color, "txt_dog_gift_get"),
            _ => (ReceiveBtnColor, NotReceiveColor, "txt_dog_gift_notGet"),
        };
        mReceiveLabel.Text = Tables.GetString(caption);

        // The dark captions are written on paper.
        myRoot.Find("mReceiveBtn/Slip")?.SetActive(mState != FestivalGiftState_CanReceive);
    }

    void InitGift(FestivalSignInData day)
    {
        myRoot.Find<Label>("DayLab").Text = day.mData.sDaysDesc;
        var gifts = day.GetFestivalGifts();
        var grid = myRoot.Find<Grid>("ScrollView/Grid");
        // Adds up repeated items, since room has to be found for the total: 2 and then 3 of item 7
        // are stored as 5. Gifts beyond the visible slots are counted too.
        foreach (var gift in gifts)
            mGiftDict[gift.itemId] = mGiftDict.GetValueOrDefault(gift.itemId) + gift.itemCount;
        // The grid's children must be named from Award1 upwards without a gap. Slots beyond the
        // gifts are hidden, and the grid is laid out after that.
        for (var i = 0; i < grid.Object.ChildCount; i++)
        {
            var slot = grid.Object.Find($"Award{i + 1}")!;
            if (i < gifts.Count)
                CtrlGiftItem.Show(slot, gifts[i]);
            else
                slot.SetActive(false);
        }

        grid.Reposition();
    }

    void ReceiveBtnClick()
    {
        // HasRoomFor comes last, so it is asked just for a day that can be claimed.
        if (DayIndex != 0 && mState == FestivalGiftState_CanReceive && HasRoomFor(mGiftDict))
            Server?.PBFestivalSignInActivityAchiveRequest(new() { days = DayIndex });
    }
}
