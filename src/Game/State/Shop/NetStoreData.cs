using System.Text.Json;
using Game.ServerCore.pb;
using Rules;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>What the store sells, and what the server has said about counts and prices.</summary>
public sealed class NetStoreData
{
    public const int StoreSubTab_Recommend = 1;
    public const int StoreSubTab_Activity = 2;
    public const int StoreSubTab_Weapon = 3;
    public const int ConversionSubType = 0;
    public const int ExchangeSubType = 1;

    /// <summary>The counts and the prices.</summary>
    public const int AllAnswers = 2;

    readonly Dictionary<int, NetStoreGoodsData> allGoods = [];
    readonly Dictionary<int, NetGiftBoxInfo> mDictGiftBoxInfo = [];
    readonly Dictionary<int, NetConversionTab> ConversionTabs = [];
    readonly Dictionary<int, NetConversionData> ConversionDatas = [];
    readonly Dictionary<string, string> mGooglePrices = [];

    /// <summary>The kinds of answers that are still missing before the store opens; none unless somebody wants it open.</summary>
    readonly HashSet<Type> awaited = [];

    public NetStoreData(int roleType)
    {
        var tables = LocalData.Instance;
        foreach (var entry in tables.StoreParseDataList)
            AddGoods(new(entry));
        foreach (var row in tables.CashStore.Values.Where(row => row.iSellable > 0))
            AddPack(new(row));
        foreach (var row in tables.Compounds.Values.Where(row => row.iOnSale > 0))
            AddConversion(new(row));
        CheckStoreSpecialFestivalRedSign(roleType);
    }

    /// <summary>The tab with which the store opens.</summary>
    public int StoreTabType { get; set; }

    /// <summary>The tab within it; 0 for none.</summary>
    public int StoreSubTabType { get; set; }

    /// <summary>How many of the answers have come that the store waits for. It stays full while the store is open.</summary>
    public int IsAllRefreshAtPanelAwake { get; set; }

    public Dictionary<int, NetStoreTabData> StoreTabs { get; } = [];

    public Dictionary<int, NetGiftBoxTab> GiftBoxTabs { get; } = [];

    /// <summary>A festival's pack can be bought now.</summary>
    public bool IsShowStoreSubTypeActivityRedSign { get; set; }

    /// <summary>The relief coupons that the player has; null while the server hasn't told.</summary>
    public int? Coupons { get; private set; }

    /// <summary>Lets the next counts and prices open the store.</summary>
    public void WantOpen()
    {
        IsAllRefreshAtPanelAwake = 0;
        awaited.UnionWith([typeof(GetShopInfoResponse), typeof(RefreshShopPriceResponse)]);
    }

    /// <summary>However it was opened, later answers only refresh it.</summary>
    public void OnStoreOpened()
    {
        IsAllRefreshAtPanelAwake = AllAnswers;
        awaited.Clear();
    }

    public void OnStoreClosed()
    {
        IsAllRefreshAtPanelAwake = 0;
        StoreSubTabType = 0;
    }

    /// <summary>Answers whether the store's opening was waiting for this.</summary>
    public bool CountAnswer(object answer)
    {
        if (!awaited.Remove(answer.GetType()) || IsAllRefreshAtPanelAwake >= AllAnswers)
            return false;

        IsAllRefreshAtPanelAwake++;
        return true;
    }

    /// <summary>An unknown tab leaves the list as it is.</summary>
    public void GetGoodsListByTab(int tab, ref List<NetStoreGoodsData> tarList)
    {
        if (StoreTabs.TryGetValue(tab, out var goods))
            tarList = goods.GetFitSelfLevelGoods();
    }

    public List<NetConversionData>? GetConversionData(int subType) => ConversionTabs.GetValueOrDefault(subType)?.lInfos;

    public void RefreshNumData(List<PbShopMallInfo> infos)
    {
        Coupons = infos.Find(info => info.mallId == CouponRules.CountId)?.restrictNum ?? Coupons;
        foreach (var info in infos)
        {
            allGoods.GetValueOrDefault(info.mallId)?.RefreshNum(info.restrictNum);
            mDictGiftBoxInfo.GetValueOrDefault(info.mallId)?.SetBoughtCount(info.restrictNum);
            ConversionDatas.GetValueOrDefault(info.mallId)?.SetBoughtCount(info.restrictNum);
        }
    }

    public void RefreshPriceData(List<PbShopSalesVolumesInfo> infos)
    {
        foreach (var info in infos)
            allGoods.GetValueOrDefault(info.mallId)?.RefreshPrice(info);
    }

    /// <summary>Takes the app store's prices: a list of objects with "sku" and "price".</summary>
    public void SavePriceBySku(string jsonStr)
    {
        mGooglePrices.Clear();
        try
        {
            using var json = JsonDocument.Parse(jsonStr);
            foreach (var product in json.RootElement.EnumerateArray())
                mGooglePrices.TryAdd(product.GetProperty("sku").ToString(), product.GetProperty("price").ToString());
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            MyLog.LogError("sku list is null");
        }
    }

    public string GetPriceBySku(string sku) => mGooglePrices.GetValueOrDefault(sku, "");

    public void CheckStoreSpecialFestivalRedSign(int roleType) => IsShowStoreSubTypeActivityRedSign =
        GiftBoxTabs.TryGetValue(StoreSubTab_Activity, out var tab) && tab.lInfos.Exists(pack =>
            pack.FitsRole(roleType) && pack is { Data.iLimitType: > 0, PurchasableCount: > 0, HasPeriods: true, IsOn: true });

    static T TabOf<T>(Dictionary<int, T> tabs, int key, Func<int, T> make) =>
        tabs.TryGetValue(key, out var tab) ? tab : tabs[key] = make(key);

    void AddGoods(NetStoreGoodsData goods)
    {
        if (!allGoods.TryAdd(goods.CsvStoreData.iID, goods))
            MyLog.LogError($"商城表中有重复数据 : {goods.CsvStoreData.iID}");
        TabOf(StoreTabs, goods.CsvStoreData.iItemType, key => new(key)).AddGoods(goods);
    }

    void AddPack(NetGiftBoxInfo pack)
    {
        if (!pack.IsOn)
            return;

        if (mDictGiftBoxInfo.TryAdd(pack.Data.iGiftPackID, pack))
            TabOf(GiftBoxTabs, pack.Data.iTab, key => new(key)).lInfos.Add(pack);
        else
            MyLog.LogError($"CSVCashStore 中有重复的ID ： {pack.Data.iGiftPackID}");
    }

    void AddConversion(NetConversionData swap)
    {
        if (!swap.IsOn)
            return;

        if (swap.Data.CheckConversion())
            TabOf(ConversionTabs, ConversionSubType, key => new(key)).lInfos.Add(swap);
        if (swap.Data.CheckExchange())
            TabOf(ConversionTabs, ExchangeSubType, key => new(key)).lInfos.Add(swap);
        ConversionDatas[swap.Data.iID] = swap;
    }
}
