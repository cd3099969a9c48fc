using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>The merchant who visits a home, and what she wants.</summary>
public sealed class NetBlackMerchant(ProtoBlackmarketeer proto) : PlacedMerchant
{
    public const int ShopType_Sell = 1;
    public const int ShopType_Buy = 2;

    readonly long mlEndTime = proto.appearanceTime + proto.keepTime * 1000L;

    public override bool IsCompleted => MillisecondsLeft <= 0;

    /// <summary>Seconds until she goes.</summary>
    public int TimeLeft => (int)(Math.Max(0, MillisecondsLeft) / 1000);

    public List<NetBlackMarketItem> BackItems { get; } = [.. proto.backItems.Select(item => new NetBlackMarketItem(item))];

    /// <summary>What was put aside from the pocket; null while nobody trades.</summary>
    public BlackMarketLocalCache? PocketCache { get; private set; }

    public BlackMarketLocalCache? ExtraBagCache { get; private set; }

    BlackMarketLocalCache[] Caches => PocketCache is { } pocket && ExtraBagCache is { } bag ? [pocket, bag] : [];

    long MillisecondsLeft => mlEndTime - (NetData.Instance.ServerTime?.currentTimeMillis ?? 0);

    /// <summary>Gives her the place in the home that a row names.</summary>
    public void InitFuncData(CSVHomeFixedFunc funcData) => Place(funcData, "单个地图事件中包含多个NPC,多余NPC被丢弃");

    /// <summary>Begins a trade with nothing put aside.</summary>
    public void RenewCaches()
    {
        PocketCache = new();
        ExtraBagCache = new();
    }

    public void DropCaches()
    {
        PocketCache = null;
        ExtraBagCache = null;
    }

    public int GetSrcCount(int itemId) => Caches.Sum(cache => cache.GetSrcCount(itemId));

    public void OnItemAdd(NetItem added) => Array.ForEach(Caches, cache => cache.OnItemAdd(added));

    public void OnItemRemove(NetItem removed) => Array.ForEach(Caches, cache => cache.OnItemRemove(removed));

    public void OnItemUpdated(NetItem updated) => Array.ForEach(Caches, cache => cache.OnItemUpdated(updated));

    /// <summary>Offers the lots that have been put aside whole.</summary>
    public ProtoBackBlackmarkItemRequest CreateBackItemProto()
    {
        var request = new ProtoBackBlackmarkItemRequest();
        foreach (var wanted in BackItems.Where(wanted => GetSrcCount(wanted.ItemId) == wanted.ItemNum))
            Array.ForEach(Caches, cache => cache.GetCommitData(wanted.ItemId, request.srl, request.num));
        return request;
    }

    public void OnProtoBackBlackmarkItem(ProtoBackBlackmarkItemResponse ret)
    {
        foreach (var (itemId, count) in ret.itemId.Zip(ret.itemNum))
            BackItems.FindAll(wanted => wanted.ItemId == itemId).ForEach(wanted => wanted.Reset(count));
        RenewCaches();
    }
}
