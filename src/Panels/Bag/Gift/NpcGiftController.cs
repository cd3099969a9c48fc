using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside the present of somebody whom the player has helped: it is untied, drawn from eight and taken.</summary>
public sealed class NpcGiftController : BagPanelCtrl
{
    const string TakeKey = "txt_dog_gift_get";
    const string TakenKey = "txt_dog_gift_geted";

    /// <summary>Seconds in which one sees where the light has stopped. A press was still meant for the string, so the button rests.</summary>
    const double Look = 0.7;

    readonly NetMapFarmEvent? _EventData;
    readonly Label _TalkContent;
    readonly SceneObject _GiftItem;
    readonly Sprite button;
    readonly Label _BtnLabel;
    readonly GiftItemRandomCtrl _GiftRandom;

    /// <summary>When the button wakes.</summary>
    double takes = double.MaxValue;

    public NpcGiftController(SceneObject uiroot, NetMapFarmEvent? eventData) : base(uiroot, PathDef.CharacterBag.NpcGiftWidget)
    {
        _EventData = eventData;
        _TalkContent = Side.Find<Label>("TalkContent");
        _GiftItem = Side.Find("GiftItem")!;
        button = Side.Find<Sprite>("TakeItemBtn");
        button.Object.GetOrAdd<Button>().Clicked = OnBtnObtainClick;
        _BtnLabel = button.Object.Find<Label>("Label");
        _GiftRandom = new GiftItemRandomCtrl(Side.Find("GiftItemList")!);
        AddCtrl(_GiftRandom);
    }

    CSVFriendNPCGenerator? Giver => _EventData?.NpcProperty?.mNpcGenData;

    public override void OpenSelf()
    {
        OpenBags(ItemController.BuildProductOpen);
        if (_EventData is not { NpcProperty: { } npc } present || Giver is not { } giver)
            return;

        Side.Find<Sprite>("NpcLogo").Image = giver.sNpcLogo;
        Side.Find<Label>("NpcName").Text = npc.Name;
        _TalkContent.Text = present.ItemState == NetMapFarmEvent.ItemState_NoOpen ? giver.sSpeakLine5 : present.GiftLine;
        if (present.ItemState is NetMapFarmEvent.ItemState_Open or NetMapFarmEvent.ItemState_TookAward)
        {
            var isTaken = present.ItemState == NetMapFarmEvent.ItemState_TookAward;
            _GiftItem.SetActive(false);
            ShowButton(isTaken ? TakenKey : TakeKey, isTaken);
            _GiftRandom.GambalingResult(present.AwardItems, isTaken, present.AwardIndex);
            return;
        }

        ShowButton("txt_gift_untie", false);
        _GiftRandom.ShowGiftRandom(false);
        if (LocalData.Instance.ItemAll.TryGetValue(giver.iBoxId, out var box))
            _GiftItem.Find<Sprite>("ItemIcon").Image = box.sIconPath;
        else
            MyLog.LogError($"npc事件中有不存在itemID={giver.iBoxId}");
    }

    public void OnBtnObtainClick()
    {
        if (_EventData is not { EvtId: > 0 } present || !_GiftRandom.IsGambalingDone || takes < double.MaxValue)
            return;

        var server = NetworkManager.Instance.MapProxy;
        switch (present.ItemState)
        {
            case NetMapFarmEvent.ItemState_NoOpen:
                server?.ProtoMapTakeEvtItemListRequest(new() { evtId = present.EvtId });
                StartWait();
                break;
            case NetMapFarmEvent.ItemState_Open
                when NetData.Instance.MainPlayerData?.Inventory is { Pocket.Full: true, ExtraBag.Full: true }:
                ShowTip("txt_bag_full");
                break;
            case NetMapFarmEvent.ItemState_Open:
                server?.ProtoMapGetEvtItemAwardRequest(new() { evtId = present.EvtId });
                StartWait();
                break;
        }
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Real >= takes)
        {
            takes = double.MaxValue;
            ShowButton(TakeKey, false);
        }
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case UIMsg.MsgCode.NpcEvtItemGambling:
                Reveal((ProtoMapTakeEvtItemListResponse)msg.Data!);
                break;
            case UIMsg.MsgCode.EndGambaling when _EventData is { } present:
                takes = Time.Real + Look;
                ShowButton(TakeKey, true);
                _TalkContent.Text = present.GiftLine;
                break;
            case UIMsg.MsgCode.ReceiveGamblingAward:
                _GiftRandom.ObtainAward((int)msg.Data!);
                ShowButton(TakenKey, true);
                CloseSoon();
                break;
        }
    }

    void Reveal(ProtoMapTakeEvtItemListResponse drawn)
    {
        if (drawn.awardIndex < 0 || drawn.awardIndex >= Math.Min(drawn.items.Count, GiftItemRandomCtrl.GiftItemMax))
        {
            MyLog.LogError("npc狗抽奖，服务器给的index有问题");
            return;
        }

        _GiftItem.SetActive(false);
        button.SetGrey(true);
        _TalkContent.Text = "txt_gift_which";
        _GiftRandom.BeginGambaling(drawn.awardIndex, drawn.items);
    }

    void ShowButton(string key, bool isGrey)
    {
        _BtnLabel.Text = key;
        button.SetGrey(isGrey);
    }
}
