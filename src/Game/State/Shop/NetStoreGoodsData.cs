using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Something that the store sells for gold.</summary>
public sealed class NetStoreGoodsData
{
    public const int OnSaleState_0 = 0;
    public const int OnSaleState_1 = 1;
    public const int LimitedType_0 = 0;
    public const int LimitedType_1 = 1;
    public const int LimitedType_2 = 2;

    readonly TimeLimitPeriod? mActivityPeriod;

    public NetStoreGoodsData(StoreParseData entry)
    {
        var row = CsvStoreData = entry.csvStoreData;
        MinLv = entry.MinLv;
        MaxLv = entry.MaxLv;
        RemainNum = row.iLimitedNum;
        Price = row.iPrice;
        mActivityPeriod = string.IsNullOrEmpty(row.sActDuration) ? null : new(row.sActDuration);
        if (LocalData.Instance.ItemAll.TryGetValue(row.iItemId, out var item))
            ItemDes = item.sDesc;
        else
            MyLog.LogError($"道具表中不含这个物品 ItemId : {row.iItemId}");
    }

    public CSVStoreGoods CsvStoreData { get; }

    public int MinLv { get; }

    public int MaxLv { get; }

    public string ItemDes { get; } = "";

    /// <summary>How many the player may still buy. It can be below 0.</summary>
    public int RemainNum { get; private set; }

    public int Price { get; private set; }

    /// <summary>How far the price has moved.</summary>
    public float PricePercent { get; private set; }

    public bool IsOfferedAt(int level) =>
        MinLv <= level && level <= MaxLv && CsvStoreData.iOnSale == OnSaleState_1 && mActivityPeriod?.IsOn != false;

    public void RefreshNum(int num) => RemainNum = CsvStoreData.iLimitedNum - num;

    public void RefreshPrice(PbShopSalesVolumesInfo info)
    {
        PricePercent = info.restrictNum;
        if (info.unitPrice == 0)
            MyLog.LogError($"服务器传回的商品价格为0 id :{info.mallId}");
        else
            Price = info.unitPrice;
    }
}
