/*
 * Handles gift pages whose one button claims once. A subclass calls ShowTaken, on opening from
 * State and later from its own refresh message, and the base class then lets clicks through to
 * Claim or blocks them. Sending a claim changes nothing on the page: the button turns grey when a
 * message reports the gift as taken.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A page with one button that gives something once.</summary>
public abstract class OneTimeGiftWidget : ActivityWidget
{
    /// <summary>
    /// Read at the moment of the click, so the handler wired once in the constructor follows each
    /// later ShowTaken.
    /// </summary>
    bool mReceive;

    protected OneTimeGiftWidget(SceneObject parent, string template) : base(parent, template) =>
        myRoot.Find<Button>("ReceiveBtn").Clicked = () =>
        {
            if (!mReceive)
                Claim();
        };

    protected abstract void Claim();

    protected void ShowTaken(bool isTaken)
    {
        mReceive = isTaken;
        myRoot.Find("ReceiveBtn/ReceiveLab1")!.SetActive(!isTaken);
        myRoot.Find("ReceiveBtn/ReceiveLab2")!.SetActive(isTaken);
        myRoot.Find<Sprite>("ReceiveBtn").SetGrey(isTaken);
    }
}

/// <summary>Pays gold back for what the player has spent.</summary>
public sealed class UCtrlRechargeBackWidget(SceneObject parent) : OneTimeGiftWidget(parent, PathDef.Activity.RechargeRebates)
{
    public override void OpenSelf()
    {
        // Without State the labels keep the template's content until the refresh message fills
        // them.
        if (State is { } state)
            Show(state.SumMoney, state.RechargeGold, state.RechargeBackReceive);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.RefreshRechargeRebateData, Data: S2CRechargeBackResponse rebate })
            Show(rebate.sum, rebate.backGold, rebate.recive);
    }

    protected override void Claim() => Server?.C2SGetRechargeBackRequest(new());

    void Show(int sum, int gold, bool isTaken)
    {
        myRoot.Find<Label>("Rule/Num").Text = $"{sum}";
        myRoot.Find<Label>("Gold/num").Text = $"{gold}";
        ShowTaken(isTaken);
    }
}

/// <summary>The gift of gold for the server's opening.</summary>
public sealed class UCtrlTapTapScoreGiftWidget(SceneObject parent) : OneTimeGiftWidget(parent, PathDef.Activity.TapTapScoreGift)
{
    /// <summary>
    /// An unknown State counts as not taken, because null == true is false.
    /// </summary>
    public override void OpenSelf() => ShowTaken(State?.TapGoldReceive == true);

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.RefreshTaptapGiftData, Data: S2CTapGoldResponse gift })
            ShowTaken(gift.result);
    }

    protected override void Claim() => Server?.C2STapGoldReciveRequest(new());
}
