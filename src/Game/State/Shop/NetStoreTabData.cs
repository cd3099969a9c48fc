using Zell.Utils;

namespace Zell.GameData;

/// <summary>One shelf of goods.</summary>
public sealed class NetStoreTabData(int storeTab)
{
    public const int StoreTab_GoldPack = 0;
    public const int StoreTab_1 = 1;
    public const int StoreTab_2 = 2;
    public const int StoreTab_3 = 3;
    public const int StoreTab_4 = 4;
    public const int StoreTab_5 = 5;

    public int StoreTab { get; } = storeTab;

    public List<NetStoreGoodsData> GoodsDatas { get; } = [];

    public static int SortGoods(NetStoreGoodsData a, NetStoreGoodsData b) =>
        a.CsvStoreData.iDisplaySort.CompareTo(b.CsvStoreData.iDisplaySort);

    public void AddGoods(NetStoreGoodsData data)
    {
        if (GoodsDatas.Contains(data))
            MyLog.LogError("商城表中有重复数据");
        else
            GoodsDatas.Add(data);
    }

    /// <summary>What the player is offered now, in the order of the shelf.</summary>
    public List<NetStoreGoodsData> GetFitSelfLevelGoods()
    {
        var level = NetData.Instance.MainPlayerData?.Level ?? 0;
        var fit = GoodsDatas.FindAll(goods => goods.IsOfferedAt(level));
        fit.Sort(SortGoods);
        return fit;
    }
}
