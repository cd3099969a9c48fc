/*
 * Lets the player choose an amount of silver and asks the server to exchange gold for it. The
 * buttons go through Choose, which keeps mBaseNumber and both labels in step. Closing is only
 * posted as CloseGold2Sliver, by the cancel button and by the answer alike; DestroyUI removes the
 * popup.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Buys silver for gold, in fixed steps. The lucky draw opens and closes it.</summary>
public sealed class Gold2SliverCtrl
{
    readonly SceneObject myRoot;
    readonly int mStepNum = LocalData.Instance.Globals.SingleAddSilver;

    /// <summary>The silver that one gold buys.</summary>
    readonly int mRat = LocalData.Instance.Globals.GoldToSilver;

    /// <summary>
    /// The chosen amount in silver, not gold. It is also what the request carries.
    /// </summary>
    int mBaseNumber;

    public Gold2SliverCtrl(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.Arsenal.Gold2SliverPopup, parent);
        Write("LabBuy", LocalData.Instance.GetString("txt_Buy_Label"));
        Write("LabCost", LocalData.Instance.GetString("txt_Cost_Label"));
        Write("CloseBtn/Label", LocalData.Instance.GetString("txt_CancelBtn"));
        Write("ChangeBtn/Label", LocalData.Instance.GetString("txt_game_aetting_ExchangeBtn_Lab"));
        myRoot.Find<Button>("Publish/CloseBtn").Clicked = () => Post(UIMsg.MsgCode.CloseGold2Sliver);
        myRoot.Find<Button>("Publish/ChangeBtn").Clicked = OnGold2SliverClick;
        myRoot.Find<Button>("Publish/AddBtn").Clicked = OnAddBaseClick;
        myRoot.Find<Button>("Publish/ReduceBtn").Clicked = OnReduceBaseClick;
        Choose(mStepNum);
    }

    static long Gold => NetData.Instance.MainPlayerData?.GGold ?? 0;

    public void DestroyUI() => myRoot.Destroy();

    void Write(string label, string text) => myRoot.Find<Label>($"Publish/{label}").Text = text;

    void Choose(int silver)
    {
        mBaseNumber = silver;
        Write("SliverNum", $"{silver}");
        // The cost is rounded down, and a rate of zero shows 0 instead of dividing by it.
        Write("GoldNum", $"{(mRat == 0 ? 0 : silver / mRat)}/{Gold}");
    }

    /// <summary>
    /// With 25 gold, a rate of 10 and a step of 100, the gold covers 250 silver: 100 rises to 200,
    /// but 300 is refused and 200 stays.
    /// </summary>
    void OnAddBaseClick() => Choose(mBaseNumber + (Gold * mRat >= mBaseNumber + mStepNum ? mStepNum : 0));

    /// <summary>
    /// One step is the least, even when the gold doesn't cover it.
    /// </summary>
    void OnReduceBaseClick() => Choose(Math.Max(mStepNum, mBaseNumber - mStepNum));

    /// <summary>A second click before the answer pays nothing.</summary>
    void OnGold2SliverClick()
    {
        if (NetworkManager.Instance.Awaits<ProtoUpdateSilverInfoResponse>())
            return;

        NetworkManager.Instance.Ask<ProtoUpdateSilverInfoResponse>(
            new AnswerCallback(() => Post(UIMsg.MsgCode.CloseGold2Sliver)),
            server => server.ProtoGoldExchangeSilverRequest(new() { baseNum = mBaseNumber }));
    }
}
