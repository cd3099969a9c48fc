/*
 * Draws one supply box and turns its state into a button face, a text and an action on click. The
 * state is read from the shared box info each time, so a redraw is enough after the data changes.
 * Opening goes in two steps: the request is sent from here, and the success message later comes
 * back through OnOpenSupplyBoxSuccess, which starts the light. While the light runs, redraws of
 * the rewards and clicks are held back, and its end calls ResetContent to show the final state.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One kind of supply box: what may be in it, and the button that opens it or takes the prize.</summary>
public sealed class StoreDepotItemController : INUICtrl
{
    readonly SceneObject _UIRoot;
    readonly SceneObject _SelfTran;
    readonly CanBuyBtn _CanBuyBtn;
    readonly Sprite _BuyBtn;
    readonly Label _OwnedLab;
    readonly Label _NoCellLab;
    readonly TweenRotation rattle;
    readonly DepotSuppyBoxInfo mInfo;
    readonly StoreDepotItemRewardList mRewardList;
    /// <summary>
    /// The seconds that ShowButton drew last; OnUpdate compares them with TimeLeft, so the labels
    /// are rewritten only when the number changes.
    /// </summary>
    int mCurDisplayTimeLeft;

    public StoreDepotItemController(SceneObject uiRoot, SceneObject table, DepotSuppyBoxInfo box)
    {
        _UIRoot = uiRoot;
        mInfo = box;
        _SelfTran = UIUtiliy.Make(PathDef.Store.StoreDepotItem, table);
        _BuyBtn = _SelfTran.Find<Sprite>("BuyBtn");
        _CanBuyBtn = new(_SelfTran.Find("BuyBtn/CanBuy")!, box.Data.iOpenMoney);
        _OwnedLab = _SelfTran.Find<Label>("OwnedLab");
        _NoCellLab = _SelfTran.Find<Label>("BuyBtn/NoCellLab");
        rattle = _SelfTran.Find<TweenRotation>("Icon");
        // ResetContent is also the callback for the end of the light's run, which is when the held
        // back state gets drawn.
        mRewardList = new(_SelfTran.Find("CellGrid")!, ResetContent);
        _SelfTran.Find<Label>("Name").Text = box.Data.sName;
        _SelfTran.Find<Sprite>("Icon").Image = box.Data.sIconPath;
        _SelfTran.Find<Button>("BuyBtn").Clicked = OnBuyClick;
        _SelfTran.Find<Button>("Explain").Clicked = Explain;
        // Has to come last, as it uses the labels, the tween and the reward list set above.
        ResetContent();
    }

    public int BoxId => mInfo.Data.iSupplyBoxID;

    public bool IsRolling => mRewardList.IsRolling;

    /// <summary>Such a box that the player has with him; null when one stands here already, or he has none.</summary>
    NetItem? Carried => mInfo.BoxState == DepotSuppyBoxInfo.NoBox
        ? NetData.Instance.MainPlayerData?.Inventory?.GetItemOnPlayerByType((int)ItemTypes.SupplyBox)
            .Find(item => item.csvData.iParamValue == BoxId)
        : null;

    /// <summary>Says where at home such a box lies, or that there is none.</summary>
    string WhereToFind => Stores.Stacks.FirstOrDefault(
        item => item.csvData is { iItemType: (int)ItemTypes.SupplyBox, iParamValue: var kind } && kind == BoxId) is { csvData.iItemID: var stored }
        ? LocalData.Instance.Format("txt_store_box_stored", Stores.List([stored]))
        : "txt_store_Depot_NoCellLab";

    /// <summary>
    /// An unopened box with TimeLeft 90 is waiting and costs gold; at 0 the same box opens free.
    /// </summary>
    bool IsWaiting => mInfo is { BoxState: DepotSuppyBoxInfo.NotOpened, TimeLeft: > 0 };

    public void OnUpdate()
    {
        // The countdown isn't compared during the run; the redraw at its end catches up with it.
        if (IsRolling)
            mRewardList.OnUpdate(Time.Delta);
        else if (mInfo.TimeLeft != mCurDisplayTimeLeft)
            ShowButton();
    }

    /// <summary>While the light runs, the prize isn't given away.</summary>
    public void ResetContent()
    {
        if (IsRolling)
            return;

        rattle.Enabled = false;
        // Disabling the tween leaves the icon at whatever angle it had reached, so it is put at
        // the middle of its swing.
        rattle.Sample(0.5f);
        _OwnedLab.Text = LocalData.Instance.Format("txt_Store_Depot_Owned_Lab", mInfo.BoxCount);
        mRewardList.ResetInfo(mInfo.lItems, mInfo.PickedIdx);
        ShowButton();
    }

    public void OnOpenSupplyBoxSuccess(int pickedIdx)
    {
        mRewardList.StartAnimPicked(pickedIdx);
        // The list refuses an index outside its cells and IsRolling stays false; then nothing
        // rattles and the box is redrawn at once.
        rattle.Enabled = IsRolling;
        if (IsRolling)
            ShowButton();
        else
            ResetContent();
    }

    public void DestroySelf() => _SelfTran.DestroyNow();

    void ShowButton()
    {
        mCurDisplayTimeLeft = mInfo.TimeLeft;
        _CanBuyBtn.Show(IsWaiting, mCurDisplayTimeLeft);
        _NoCellLab.Object.SetActive(!IsWaiting);
        var hasCarried = Carried is not null;
        // With no box standing here and none carried, a click has only the description to show.
        _BuyBtn.SetGrey(IsRolling || (mInfo.BoxState == DepotSuppyBoxInfo.NoBox && !hasCarried));
        // The arms are tried in order, so the rolling text has to stand first: it must win
        // whatever state the box info already holds.
        _NoCellLab.Text = mInfo.BoxState switch
        {
            _ when IsRolling => "txt_store_box_rolling",
            DepotSuppyBoxInfo.NotOpened => "txt_SuppyBox_FreeOpen",
            DepotSuppyBoxInfo.NotTook => "txt_dog_gift_get",
            _ => hasCarried ? "txt_store_box_carried" : WhereToFind,
        };
    }

    void OnBuyClick()
    {
        // Nothing is sent during the run or while an opening or an item use awaits its answer, so
        // a second click can't repeat either.
        if (IsRolling || NetworkManager.Instance.Awaits<OpenSupplyBoxResponse>() || NetworkManager.Instance.Awaits<ProtoUseItemResponse>()
            || StoreCounter.IsShut())
            return;

        // A waiting box is also NotOpened, so this test must precede the next one; the other way
        // round, it would be opened without the question about gold.
        if (IsWaiting)
        {
            var question = LocalData.Instance.Format("txt_StoreDepotItem_GoldOpen", mInfo.Data.iOpenMoney, mInfo.Data.sName);
            UIPopUpMessage.ShowMsgYesNo(_UIRoot, question, Open);
        }
        else if (mInfo.BoxState == DepotSuppyBoxInfo.NotOpened)
        {
            Open();
        }
        else if (mInfo.BoxState == DepotSuppyBoxInfo.NotTook)
        {
            NetworkManager.Instance.MapProxy?.ReceiveSupplyBoxRewardRequest(new() { supplyBoxId = BoxId });
            StartWait();
        }
        else if (Carried is { } carried)
        {
            BringAndOpen(carried);
        }
        else
        {
            Explain();
        }
    }

    /// <summary>
    /// Two requests in a row: the carried box is used as an item first, and only the answer to that
    /// sends the request to open it.
    /// </summary>
    void BringAndOpen(NetItem box)
    {
        // The player data can't be null here, since the box was found through it in Carried.
        var place = (int)NetData.Instance.MainPlayerData!.PlaceOf(box);
        NetworkManager.Instance.Ask<ProtoUseItemResponse>(
            new AnswerCallback(Open), server => server.ProtoUseItemRequest(new() { itemSrl = box.ItemSrl, inventoryType = place }));
    }

    void Explain() => Post(UIMsg.MsgCode.ShowIntroducePublish, new PublishDescData(mInfo.Data.sName, mInfo.Data.sDesc));

    /// <summary>
    /// The answer's callback only plays the sound. The light is started by the OpenSupplyBoxSuccess
    /// message, which carries the picked index.
    /// </summary>
    void Open() => NetworkManager.Instance.Ask<OpenSupplyBoxResponse>(
        new AnswerCallback(() => UISound.Play(PathDef.UISoundGroup.UISoundClipPath_Open)),
        server => server.OpenSupplyBoxRequest(new() { supplyBoxId = BoxId }));

    /// <summary>The button's face while the box can only be opened for gold.</summary>
    sealed class CanBuyBtn
    {
        readonly SceneObject myRoot;
        readonly Label _TimeLab;

        public CanBuyBtn(SceneObject root, int price)
        {
            myRoot = root;
            _TimeLab = root.Find<Label>("TimeLab");
            root.Find<Label>("PriceLab").Text = StoreCounter.Number(price);
        }

        public void Show(bool isShown, int secondsLeft)
        {
            myRoot.SetActive(isShown);
            _TimeLab.Text = LocalData.Instance.Format("txt_Store_Depot_Time_Lab", Tools.FormatTime_CN_hm(secondsLeft));
        }
    }
}
