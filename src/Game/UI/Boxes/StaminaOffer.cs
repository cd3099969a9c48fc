using Engine;
using Game.ServerCore.pb;
using SDK;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Offers stamina for gold, or for watching an advert where there are some.</summary>
public static class StaminaOffer
{
    public static void Show(SceneObject uiRoot) => Show(uiRoot, (price, isGold) => new PlayerBuyPowerCallback(price, isGold));

    /// <summary>Sets out for a map as soon as the stamina is there.</summary>
    public static void ShowForTrip(SceneObject uiRoot, int mapId, int walkType) =>
        Show(uiRoot, (price, isGold) => new PlayerBuyPowerNMapMoveCallback(mapId, walkType, price, isGold));

    static void Show(SceneObject uiRoot, Func<int, bool, IUseItemCallback> afterwards)
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return;

        var price = player.BuyPowerNeedGold;
        var hasAdverts = ToBidSdkMgr.Instance.IsEnableSDK();
        var text = TextFormat.Fill(LocalData.Instance.GetString(hasAdverts ? "txt_ads_tips" : "txt_buy_power"), price,
            player.PowerBoughtCount);
        if (hasAdverts)
            UIPopUpMessage.ShowMsgBoxPhysical(uiRoot, text, price, () => Buy(price, afterwards(price, true)),
                () => ToBidSdkMgr.Instance.LoadRecoverStamina(afterwards(price, false)));
        else
            UIPopUpMessage.ShowMsgBuy(uiRoot, text, price, () => Buy(price, afterwards(price, true)));
    }

    static void Buy(int price, IUseItemCallback afterwards)
    {
        if (NetData.Instance.MainPlayerData?.GGold < price)
        {
            Post(UIMsg.MsgCode.BuyGoldPrompt);
            return;
        }

        NetworkManager.Instance.Ask<ProtoUpdatephysicalPowerResponse>(afterwards, server => server.ProtoPhysicalPowerBuyRequest(new()));
        StartWait();
    }
}
