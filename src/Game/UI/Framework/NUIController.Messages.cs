using System.Numerics;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

partial class NUIController
{
    const float LeaveTipTime = 0.5f;

    /// <summary>Where notes stand while no panel is open. Over the valley that is higher: around its middle a player reads the places near him.</summary>
    internal static Vector3 TipPlace => LoadingSceneComponent.LoadSceneName == LoadingConfig.mainMap ? new(-40, 300, 0) : new(0, 200, 0);

    /// <summary>What every scene does with a message after the open panels have heard it.</summary>
    protected virtual void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.NetWait:
                ShowNetWait((bool)msg.Data!);
                break;
            case UIMsg.MsgCode.NetMessage:
                ShowNetMessage((UINetMsgData)msg.Data!);
                break;
            case UIMsg.MsgCode.NetReconnectFail:
                ShowMapReconnectingMessage(false);
                UIPopUpMessage.ShowMsgYesNo(
                    UITransform, "重连失败，请检查网络设置", "再次重连", "返回登录", ReturnLoginPanel, () => NetData.Instance.LoginInfo?.RestReConnect());
                break;
            case UIMsg.MsgCode.ShowMapReconnecting:
                ShowMapReconnectingMessage((bool)msg.Data!);
                break;
            case UIMsg.MsgCode.StateRenewed:
                RenewPanel();
                break;
            case UIMsg.MsgCode.UnRegisterCtrl:
                Unregister(msg.Data);
                break;

            // The dead need no warning.
            case UIMsg.MsgCode.ShowTipMsg when msg.Data1 is true && SceneUnitContainer.MainPlayer is { IsAlive: false }
                && NetData.Instance.MainPlayerData is { IsNearDeathState: false }:
                break;
            case UIMsg.MsgCode.ShowTipMsg:
                UIPopUpMessage.ShowTipMsg(UITransform, TipPlace, (string)msg.Data!, true, default, msg.Data1 is true);
                break;
            case UIMsg.MsgCode.ShowLeaveMappMsg:
                UIPopUpMessage.ShowLeaveMappMsg(
                    UITransform, TipPlace, (string)msg.Data!, true, default, msg.Data1 as float? ?? LeaveTipTime);
                break;
            case UIMsg.MsgCode.ShowTipMsgAlways:
                ReplaceTipAlways((string?)msg.Data);
                break;
            case UIMsg.MsgCode.ShowQuitAppMsg:
                ShowQuitAppMsg();
                break;
            case UIMsg.MsgCode.DownloadRadioLiveLogo:
                DownloadLiveLogo((string)msg.Data!);
                break;
            case UIMsg.MsgCode.BuyGoldPrompt:
                OfferGold();
                break;
            case UIMsg.MsgCode.HaveGetAllInfoByServer
                when NetData.Instance.NetStoreData is { IsAllRefreshAtPanelAwake: NetStoreData.AllAnswers } store:
                Post(UIMsg.MsgCode.CancelOpenChest);
                OpenStore(store.StoreTabType, store.StoreSubTabType);
                break;
            case UIMsg.MsgCode.OnOpenStore:
                OpenStore((int)msg.Data!, (int)msg.Data1!);
                break;
            case UIMsg.MsgCode.PromtSyncMapOpen when PanelRegistry.Current.MapInfo is { } open:
                CloseFullScreenPanels(true);
                _QuitPanel = open(UITransform, (int)msg.Data!);
                break;
        }

        PanelRegistry.Current.Open(this, msg);
    }

    void Unregister(object? panel)
    {
        if (panel is INUICtrl ctrl)
            RemoveCtrl(ctrl);
        if (panel is IApplicationQuitPanel && ReferenceEquals(panel, _QuitPanel))
            _QuitPanel = null;
    }

    void OfferGold()
    {
        if (GameDefine.IsBlockedPay || !NetGuideInfo.HasShown(NetGuideConst.ShopBtn))
        {
            ShowTip("txt_gold_not_enough");
            return;
        }

        var texts = LocalData.Instance;
        UIPopUpMessage.ShowMsgYesNo(
            UITransform, texts.GetString("txt_gold_not_enough"), null, texts.GetString("txt_store_buy_gold"),
            CharacterGoldCtrl.OpenGoldTab);
    }

    void OpenStore(int tab, int subTab)
    {
        if (PanelRegistry.Current.Store is { } make)
            OpenFullScreen(root => make(root, tab, subTab));
    }
}
