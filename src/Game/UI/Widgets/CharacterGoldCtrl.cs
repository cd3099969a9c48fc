using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>Shows the player's gold, as soon as he has any or knows the shop. A tap leads to where there is more.</summary>
public sealed class CharacterGoldCtrl : MoneyCtrl
{
    public CharacterGoldCtrl(SceneObject uiRoot) : base(uiRoot, "CharacterGold/GoldValue")
    {
        var ground = uiRoot.Find<Button>("CharacterGold/Bg");
        ground.Clicked = OnBuyGoldClick;
        uiRoot.Find("CharacterGold")!.SetActive(
            NetData.Instance.MainPlayerData is { GGold: > 0 } || NetGuideInfo.HasShown(NetGuideConst.ShopBtn));
        if (GameDefine.IsBlockedPay)
            ground.Object.SetActive(false);
    }

    /// <summary>Asks for what the store needs. It opens when all has come.</summary>
    public static void AwakeRequestGoods()
    {
        if (!FieldUIController.ShowingPanels.Contains(NetGuideConst.ShopPanel))
            NetData.Instance.NetStoreData?.WantOpen();
        NetworkManager.Instance.MapProxy?.GetShopInfoRequest(new GetShopInfoRequest());
        NetworkManager.Instance.MapProxy?.RefreshShopPriceRequest(new RefreshShopPriceRequest());
    }

    /// <summary>Opens the store where it sells gold.</summary>
    public static void OpenGoldTab() => StoreOpening.Ask(NetStoreTabs.TabRecharge);

    public void OnBuyGoldClick()
    {
        if (NetData.Instance.MainPlayerData is not { IsNearDeathState: true })
            OpenGoldTab();
    }

    private protected override long Amount(MainPlayerInfo player) => player.GGold;
}
