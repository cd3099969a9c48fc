using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens the gifts that are offered for a while. It is there only while there are any.</summary>
public sealed class MainMenuGiftBtn : MenuButton
{
    readonly Table mParentTable;

    public MainMenuGiftBtn(Table parent) : base(parent.Object, PathDef.MainCity.MainMenuGift, "txt_GiftBtn_Lab")
    {
        mParentTable = parent;
        ResetState();
    }

    public void ResetState()
    {
        var isWanted = State.NetAllTimeLimitGiftStateData?.NeedShowBtn() == true;
        if (isWanted == MyRoot.ActiveSelf)
            return;

        EnableShow(isWanted);
        mParentTable.Reposition();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshGiftBtnShowState)
            ResetState();
    }

    protected override void OnPressed() => Post(UIMsg.MsgCode.ShowTimeLimitGiftPanel, true);
}
