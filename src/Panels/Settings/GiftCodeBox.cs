using System.Globalization;
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Takes a gift code, and tells one after the other what it has brought.</summary>
public sealed class GiftCodeBox : INUICtrlMsg
{
    const float TipGap = 0.5f;

    static readonly Vector3 tipPlace = new(0, 200, 0);
    static readonly Vector3 tipWay = new(0, 50, 0);

    readonly SceneObject root;
    readonly SceneObject _UIRoot;
    readonly InputField _GiftCodeInput;
    Queue<ProtoBaseItem> _ItemQueue = [];
    float _GiftItemDelta;

    public GiftCodeBox(SceneObject root, SceneObject uiRoot)
    {
        this.root = root;
        _UIRoot = uiRoot;
        _GiftCodeInput = root.Find<InputField>("Input");
        _GiftCodeInput.Hint = Tables.GetString("txt_game_aetting_InputName_Lab");
        _GiftCodeInput.Submitted = OnExchangeGiftCode;
        root.Find<Button>("ExchangeBtn").Clicked = OnExchangeGiftCode;
        root.Find<Button>("Mask").Clicked = OnCloseGiftCodeInput;
        root.Find<Button>("CloseBtn").Clicked = OnCloseGiftCodeInput;
    }

    static LocalData Tables => LocalData.Instance;

    public void OnOpenGiftCodeClick()
    {
        root.SetActive(true);
        _GiftCodeInput.Text = "";
        Pointer.Current.Select(_GiftCodeInput.Object);
    }

    /// <summary>The box stays until all gifts have been told.</summary>
    public void OnCloseGiftCodeInput()
    {
        if (_ItemQueue.Count > 0)
            return;

        _GiftCodeInput.Text = "";
        root.SetActive(false);
    }

    /// <summary>The second half of a double click asks for nothing: the code would be used already.</summary>
    public void OnExchangeGiftCode()
    {
        if (_ItemQueue.Count > 0)
            return;

        var player = NetData.Instance.MainPlayerData;
        switch (_GiftCodeInput.Text)
        {
            case "":
                ShowTip("txt_game_setting_input_empty");
                break;
            case "#101":
                _GiftCodeInput.Text = "";
                break;
            case "#pid":
                var id = (player?.PlayerId ?? 0).ToString(CultureInfo.InvariantCulture);
                Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(UINetMsgData.code_selectRole_empty, "test search playerId", id));
                _GiftCodeInput.Text = "";
                break;
            case var _ when player?.Inventory is { Pocket.Full: true, ExtraBag.Full: true } && !Stores.TakeTheRest:
                ShowTip("txt_bag_full");
                break;
            case var code:
                NetworkManager.Instance.MapProxy?.ProtoPlayerUseGiftCodeRequest(new() { code = code });
                break;
        }
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.UseGiftCode)
        {
            _ItemQueue = new((List<ProtoBaseItem>)msg.Data!);
            _GiftItemDelta = 0;
        }
    }

    public void OnUpdate()
    {
        if (_ItemQueue.Count == 0)
            return;

        _GiftItemDelta += Time.Delta;
        if (_GiftItemDelta <= TipGap)
            return;

        _GiftItemDelta -= TipGap;
        Announce(_ItemQueue.Dequeue());
        OnCloseGiftCodeInput();
    }

    void Announce(ProtoBaseItem gift)
    {
        if (!Tables.ItemAll.TryGetValue(gift.itemId, out var item))
        {
            MyLog.LogError($"礼包码的道具id不存在{gift.itemId}");
            return;
        }

        var name = Tables.LanguageParseData.GetStringFromNowLanguage(item.sItemName);
        UIPopUpMessage.ShowTipMsg(
            _UIRoot, tipPlace, TextFormat.Fill(Tables.GetString("txt_gift_code_Item"), name, gift.itemCount), true, tipWay);
    }
}
