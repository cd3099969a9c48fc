using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows the weapons and gear that are new in the store.</summary>
public sealed class UCtrlTheLatestWeaponsWidget : ActivityWidget
{
    const int CardsInView = 2;

    readonly ScrollView mScrollView;
    readonly Table mTable;
    readonly SceneObject mRightArrows;

    public UCtrlTheLatestWeaponsWidget(SceneObject parent) : base(parent, PathDef.Activity.TheLatestWeaponsWidget)
    {
        mScrollView = myRoot.Find<ScrollView>("ScrollView");
        mTable = myRoot.Find<Table>("ScrollView/Table");
        mRightArrows = myRoot.Find("ArrowsPanel/RightArrows")!;
        mRightArrows.SetActive(false);
        mScrollView.DragFinished = OnDragEndCheckArrow;
    }

    public override void OpenSelf() => Server?.PBNewWeaponActivityInfoRequest(new());

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code != UIMsg.MsgCode.RefreshFestivalWeapon || State is not { mFestivalWeaponList: var weapons })
            return;

        UIUtiliy.ClearEntries(mTable.Object);
        for (var i = 0; weapons.Count > 0 && i < Math.Max(weapons.Count, CardsInView); i++)
            new UCtrlWeaponsItem(mTable.Object, weapons.ElementAtOrDefault(i), i).OpenSelf();
        mRightArrows.SetActive(weapons.Count > CardsInView);
        mTable.Reposition();
    }

    void OnDragEndCheckArrow()
    {
        if (mTable.Object.Children is { Count: > CardsInView } cards
            && mScrollView.Panel.SideOf(cards[^1].Transform.Position) == ClipSide.Inside)
            mRightArrows.SetActive(false);
    }
}
