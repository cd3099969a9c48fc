using System.Globalization;
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The bags beside what the merchant wants. Things are put aside by dragging, and sold together; only whole lots are bought.
/// </summary>
public sealed class BlackMarketController : BagPanelCtrl
{
    const int Cells = 8;

    readonly Label _TalkContent;
    readonly Label _BtnGoldLabel;
    readonly List<BlackMarketItemController> _ItemCtrlList = [];
    readonly List<SceneObject> soldSigns = [];
    string greeting = "";
    int total;

    public BlackMarketController(SceneObject uiroot) : base(uiroot, PathDef.Store.BlackMarketWidget, canArrange: false, (root, drag) =>
        (new BlackMarketPocketCtrl(root, drag, uiroot), new BlackMarketExtraBagCtrl(root, drag)))
    {
        _TalkContent = Side.Find<Label>("TalkContent");
        _BtnGoldLabel = Side.Find<Label>("SellItemBtn/GoldLabel");
        Side.Find<Button>("SellItemBtn").Clicked = OnBtnSellClick;
        Side.Find<Button>("GetBackBtn").Clicked = OnBtnGetBackClick;
    }

    public bool CanCell => total > 0;

    static NetBlackMerchant? Merchant => NetData.Instance.HomeBlackMerchant;

    public override void OpenSelf()
    {
        Merchant?.RenewCaches();
        greeting = SmallTalk.Current.Greet(SmallTalk.Pearl, LocalData.Instance.GetString("txt_blackmerchant_speak"));
        OpenBags(ItemController.BuildProductOpen);
        BuildItemList(Merchant?.BackItems ?? []);
        RefreshContent();
    }

    /// <summary>What was put aside is simply the player's again.</summary>
    public override void AppQuit() => Merchant?.DropCaches();

    public void BuildItemList(List<NetBlackMarketItem> wanted)
    {
        _ItemCtrlList.ForEach(slot => slot.Object.DestroyNow());
        _ItemCtrlList.Clear();
        soldSigns.Clear();
        for (var i = 0; i < Cells; i++)
        {
            var cell = Side.Find($"Grid/BlackMarketItem{i + 1}")!;
            cell.SetActive(i < wanted.Count);
            if (i >= wanted.Count)
                continue;

            var slot = ItemController.Make<BlackMarketItemController>(cell);
            slot.InitItemCtrl(_DragPanel, cell, wanted[i]);
            cell.Find<Label>("Price").Text = wanted[i].Price.ToString(CultureInfo.InvariantCulture);
            _ItemCtrlList.Add(slot);
            soldSigns.Add(cell.Find("Selled")!);
        }
    }

    public void RefreshContent()
    {
        _TalkContent.Text = greeting;
        total = 0;
        foreach (var (slot, sold) in _ItemCtrlList.Zip(soldSigns))
        {
            var wanted = slot.ItemInfo!;
            slot.RefreshItem();
            sold.SetActive(wanted.SoldOut);
            if (wanted.SoldOut)
                slot.SoldoutNumber();
            else if (wanted.SellableNum < 1)
                total += wanted.Price;
        }

        _BtnGoldLabel.Text = total.ToString(CultureInfo.InvariantCulture);
    }

    public void OnBtnSellClick()
    {
        if (!CanCell || Merchant?.CreateBackItemProto() is not { srl.Count: > 0 } request)
        {
            _TalkContent.Text = "txt_blackmerchant_speak2";
            return;
        }

        var gain = new SellItemCallBack(_SelfTran.Find("LeftTop/CharacterGold/GoldTips")!.Transform.Position, _BtnGoldLabel.Text);
        NetworkManager.Instance.Ask<ProtoBackBlackmarkItemResponse>(gain, server => server.ProtoBackBlackmarkItemRequest(request));
        StartWait();
    }

    public void OnBtnGetBackClick()
    {
        Merchant?.RenewCaches();
        RefreshContent();
        Post(UIMsg.MsgCode.RefreshExtraBag);
        Post(UIMsg.MsgCode.RefreshPocket);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.RefreshBlackmarketerPanel)
            RefreshContent();
    }

    /// <summary>Shows the gain beside the player's gold.</summary>
    public sealed class SellItemCallBack(Vector3 _Pos, string _Gold) : IUseItemCallback
    {
        public void Run() => Post(
            UIMsg.MsgCode.UseItemTips, new UITipsData(TextFormat.Fill(LocalData.Instance.GetString("txt_goldItem_addGold"), _Gold), _Pos));
    }
}
