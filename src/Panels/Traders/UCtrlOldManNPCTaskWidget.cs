/*
 * Shows a trader's slots beside the player's bags and runs the whole exchange through one button.
 * While he is locked, the button asks the server to unlock him; afterwards it asks for all his
 * goods. The server's answer arrives as ExchangeBoxUnlocked, on which the window redraws itself
 * and presses the button again. CloseMapBoxUI then reports what was swapped. The OldManBagCtrl
 * looks the trader up by the id kept here and works out what is lacking.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The bags beside somebody who opens his own once he has been given what he asks for.</summary>
public sealed class UCtrlOldManNPCTaskWidget : BagPanelCtrl
{
    /// <summary>Seconds after which a key can give something away: the first tap only opens his window.</summary>
    const double Look = 0.6;

    readonly double opened = Time.Now;
    readonly Sprite mNpcIcon;
    readonly Label mLableNpcName;
    readonly Label mLableTalkContent;
    readonly Label mLableLabel;
    readonly Sprite button;
    readonly SceneObject how;
    readonly OldManBagCtrl _OldManBagCtrl;
    readonly long _InMapSrl;

    /// <summary>Names what he has just given.</summary>
    string given = "";

    public UCtrlOldManNPCTaskWidget(SceneObject parent, NpcExchangeProperty property) : base(parent, PathDef.NPCtask.OldManNPCTaskWidget)
    {
        _InMapSrl = property.ResSrl;
        _OldManBagCtrl = new OldManBagCtrl(Side, _DragPanel, _InMapSrl);
        AddCtrl(_OldManBagCtrl);
        mNpcIcon = Side.Find<Sprite>("NpcLogo");
        mLableNpcName = Side.Find<Label>("NpcName");
        mLableTalkContent = Side.Find<Label>("TalkContent");
        how = Side.Find("How")!;
        mLableLabel = Side.Find<Label>("BtnTakeAll/Label");
        button = Side.Find<Sprite>("BtnTakeAll");
        button.Object.GetOrAdd<Button>().Clicked = BtnTakeAllClick;
    }

    public override void OpenSelf()
    {
        OpenBags(ItemController.MapBoxOpen, _InMapSrl);
        ResetContent(_OldManBagCtrl.Trader);
    }

    public override void AppQuit()
    {
        base.AppQuit();
        _OldManBagCtrl.SendItemPosRequest();
    }

    public override void CloseSelf()
    {
        base.CloseSelf();
        // Goods can be left with him when both bags were full as he was unlocked, so the player is
        // told what still lies there.
        if (_OldManBagCtrl.Trader is { IsUnlocked: true, Empty: false } trader)
            ShowTip("txt_OldManNPCTaskWidget_kept", ListOf(trader));
    }

    public override void OnBtnCloseClick() => Post(UIMsg.MsgCode.CloseOldManNPCTaskWidget);

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.ExchangeBoxUnlocked)
        {
            // He has what he wanted, and the player is owed the rest: nobody should have to ask for it.
            ResetContent(_OldManBagCtrl.Trader);
            // The list is made before the goods are requested, while they are still in his box. A
            // filled string also marks that the exchange happened in this window, which the
            // closing tip below depends on.
            given = _OldManBagCtrl.Trader is { } trader ? ListOf(trader) : "";
            BtnTakeAllClick();
        }
        else if (msg.Code == UIMsg.MsgCode.CloseMapBoxUI && given != "")
        {
            ShowTip("txt_OldManNPCTaskWidget_given", given, LocalData.Instance.ListItems(_OldManBagCtrl.Price));
        }

        // This runs after each message, because a change in the bags can change what is lacking.
        // If the trader is gone the pattern doesn't match, and the button isn't grey.
        button.SetGrey(_OldManBagCtrl is { Trader.IsUnlocked: false, Unlockable: false });
    }

    static string ListOf(NpcExchangeProperty trader) =>
        LocalData.Instance.ListItems(trader.Items.Select(static item => (item.csvData.iItemID, item.ItemCount)));

    void ResetContent(NpcExchangeProperty? property)
    {
        if (property is null)
            return;

        var tables = LocalData.Instance;
        mLableLabel.Text = property.IsUnlocked ? "txt_DogHouse_BtnTakeAll_Lab" : "txt_OldManNPCTaskWidget_BtnUnlock";
        // Without a matching row the picture, the name and the talk stay as they were.
        if (tables.FriendNPC.TryGetValue(property.CollectData?.iNpcConfigID ?? 0, out var person))
        {
            mLableTalkContent.Text = property.IsUnlocked ? person.sSpeakLine3 : person.sSpeakLine4;
            mNpcIcon.Image = person.sNpcLogo;
            mLableNpcName.Text = tables.MonsterGenerator.GetValueOrDefault(person.iID)?.sName ?? mLableNpcName.Text;
        }
        how.SetActive(!property.IsUnlocked);
        // This must come before the button is coloured: it fills the list of needs, and with an
        // empty list nothing would seem to be lacking.
        _OldManBagCtrl.ResetContent();
        button.SetGrey(_OldManBagCtrl is { Trader.IsUnlocked: false, Unlockable: false });
    }

    void BtnTakeAllClick()
    {
        // Look holds back only a locked trader: a press 0.4 seconds after opening is dropped, one
        // after 0.7 goes through. Once he is unlocked the press made by ProcessMsg counts at once.
        if (_OldManBagCtrl.Trader is not { } trader || NetworkManager.Instance.MapProxy is not { } server
            || (!trader.IsUnlocked && Time.Now - opened < Look))
            return;

        if (!trader.IsUnlocked && _OldManBagCtrl.Unlockable)
        {
            StartWait();
            server.ProtoDungeonExchangeRequest(new() { resId = _InMapSrl });
        }
        else if (!trader.IsUnlocked)
        {
            // If he asks for 5, holds 2 and the player has 1 at hand, the tip names 2.
            ShowTip("txt_OldManNPCTaskWidget_unlock_noitem", LocalData.Instance.ListItems(_OldManBagCtrl.Lacking));
        }
        else if (NetData.Instance.MainPlayerData?.Inventory is { Pocket.Full: true, ExtraBag.Full: true })
        {
            // Both bags have to be full for this; room in either is enough to ask for the goods.
            ShowTip("txt_bag_full");
        }
        else if (!trader.Empty)
        {
            StartWait();
            server.ProtoTakeAllMapResItemRequest(new() { scrInventoryType = (int)InventoryTypes.MapBox, resId = _InMapSrl });
            NetworkManager.Instance.CloseCallBack = new InventoryBtnTakeAll.TakeItemCloseCallBack(_InMapSrl);
        }
    }
}
