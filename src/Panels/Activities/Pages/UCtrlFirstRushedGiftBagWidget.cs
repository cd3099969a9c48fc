/*
 * Lists the gift tiers, one item for each row of CSVRechargeGift. OpenSelf asks the server for the
 * state; the general refresh message then rebuilds the list, and the single one updates the item
 * whose id it carries.
 */
using CSV;
using Engine;
using SDK;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The gifts for having paid certain sums.</summary>
public sealed class UCtrlFirstRushedGiftBagWidget(SceneObject parent) : ActivityWidget(parent, PathDef.Activity.FirstRushedGiftBagWidget)
{
    const string Visit = "first_gift_bag_click";

    readonly List<UCtrlFirstRushedGiftBagItem> mFirstRecharges = [];

    public override void OpenSelf()
    {
        // CloseSelf tracks the same event name, so the two calls have to stay a pair.
        ShuShuSDKMgr.Instance.TimeEvent(Visit);
        ShowPicture();
        Write("notifyLab", "txt_Activity_FirstRushedGiftBag");
        Server?.PBRechargeAwardGiftActivityInfoRequest(new());
    }

    public override void ProcessMsg(UIMsg msg)
    {
        // Until this message has come the list is empty, and a refresh of a single gift finds
        // nothing to update.
        if (msg.Code == UIMsg.MsgCode.RefreshFirstRushedGiftBagWidget)
            Build();
        else if (msg.Code == UIMsg.MsgCode.RefreshOneFirstRushedGiftBagWidget)
            mFirstRecharges.Find(tier => tier.GetFirstGiftId.Equals(msg.Data))?.UpdateContent();
    }

    public override void CloseSelf()
    {
        ShuShuSDKMgr.Instance.Track(Visit);
        base.CloseSelf();
    }

    void Build()
    {
        var table = myRoot.Find<Table>("GiftBagTable");
        UIUtiliy.ClearEntries(table.Object);
        mFirstRecharges.Clear();
        mFirstRecharges.AddRange(CSVRechargeGift.DataList.Select(row => new UCtrlFirstRushedGiftBagItem(table.Object, row)));
        table.Reposition();
    }
}
