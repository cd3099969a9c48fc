using Engine;
using Zell.GameData;
using Zell.Messages;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One of a clan shop's goods, with its price or the level that will bring it.</summary>
public sealed class DonateStoreItemCtrl
{
    readonly NetClanShop shop;
    readonly NetClanShopItem _Info;
    readonly SceneObject _selectBg;
    readonly Label _Buylimit;

    public DonateStoreItemCtrl(SceneObject cell, NetClanShop shop, NetClanShopItem goods)
    {
        this.shop = shop;
        _Info = goods;
        _selectBg = cell.Find<Sprite>("select").Object;
        _Buylimit = cell.Find<Label>("buylimit");
        cell.Bind("clickBtn", OnSelfClick);
        cell.Bind("ExchangeBtn", ExchangeBtnClick).SetActive(!IsLocked);
        cell.Find<Label>("ExchangeBtn/PriceLabel").Text = Number(goods.Price);
        cell.Find("Unlock")!.SetActive(IsLocked);
        cell.Find<Label>("Unlock/Label").Text = Tables.Format("txt_Clan_ShopItemUnlockLv", goods.NeedBuildLv, BuildName);
        ShowItem(cell, goods.ItemId, "name", "contentDes");
        ShowAttributes(cell);
        Refresh();
    }

    bool IsLocked => shop.CurLv < _Info.NeedBuildLv;

    string BuildName => Tables.LanguageParseData.GetStringFromNowLanguage(shop.BuildName);

    public void Select(NetClanShopItem? goods) => _selectBg.SetActive(goods == _Info);

    public void Refresh() => _Buylimit.Text = Tables.Format("txt_Clan_Build_ShopItemLimit", _Info.BoughtNum, _Info.MaxNum);

    /// <summary>What is neither worn nor wielded has none.</summary>
    void ShowAttributes(SceneObject cell)
    {
        var clothes = Tables.Equipment.GetValueOrDefault(_Info.ItemId);
        var weapon = clothes is null ? Tables.Weapon.GetValueOrDefault(_Info.ItemId) : null;
        new AttrGroup(cell).SetActive(clothes is not null || weapon is not null);
        cell.Find<Label>("Attack/Label").Text = weapon is null ? "0" : ItemTip.DamageOf(weapon);
        cell.Find<Label>("Defence/Label").Text = Number(clothes?.iArmor ?? 0);
        cell.Find<Label>("Blood/Label").Text = Number(clothes?.iHP ?? 0);
    }

    void OnSelfClick() => Post(UIMsg.MsgCode.OnClanShopItemClicked, _Info);

    void ExchangeBtnClick()
    {
        if (MyClan is not { } clan)
            return;

        if (IsLocked)
        {
            ShowTip("txt_Clan_Build_NeedLv", _Info.NeedBuildLv, BuildName);
        }
        else if (clan.MyContribution < _Info.Price)
        {
            ShowTip("txt_Clan_Build_ContributionNotEnough");
        }
        else if (_Info.BoughtNum >= _Info.MaxNum)
        {
            ShowTip("txt_Clan_Build_ShopItemNotEnough");
        }
        else
        {
            Lobby?.ProtoGentesShopItemExchangeRequest(new() { itemId = _Info.ItemId, shopId = shop.FuncId });
            StartWait();
        }
    }

    /// <summary>The three values and their ground, which come and go together.</summary>
    sealed class AttrGroup(SceneObject cell)
    {
        static readonly string[] lChilds = ["Bg", "Attack", "Defence", "Blood"];

        public void SetActive(bool isShown) => Array.ForEach(lChilds, name => cell.Find(name)!.SetActive(isShown));
    }
}
