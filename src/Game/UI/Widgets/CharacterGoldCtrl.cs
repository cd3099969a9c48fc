using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>
/// Shows the player's gold, as soon as he has any money or knows the shop. A tap leads to where there is more, or tells what it is good for
/// as long as he doesn't know the shop.
/// </summary>
public sealed class CharacterGoldCtrl : MoneyCtrl
{
    public CharacterGoldCtrl(SceneObject uiRoot) : base(uiRoot, "CharacterGold/GoldValue")
    {
        var ground = uiRoot.Find<Button>("CharacterGold/Bg");
        ground.Clicked = OnBuyGoldClick;
        var purse = uiRoot.Find("CharacterGold")!;
        var knowsShop = NetGuideInfo.HasShown(NetGuideConst.ShopBtn);
        purse.SetActive(NetData.Instance.MainPlayerData is { GGold: > 0 } or { Silver: > 0 } || knowsShop);
        var rings = LocalData.Instance.ItemAll.GetValueOrDefault(KnownIds.ItemAll.GoldRing);
        var plate = purse.Find<Button>("Plate");
        plate.Clicked = () => ItemTip.Show(purse, rings, autoHide: true, grid: purse);
        plate.PointedAt = isOver => ItemTip.Show(purse, isOver ? rings : null, grid: purse);
        ground.Object.SetActive(knowsShop && !GameDefine.IsBlockedPay);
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
