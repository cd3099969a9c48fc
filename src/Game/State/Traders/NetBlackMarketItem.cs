using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A lot that the merchant wants.</summary>
public sealed class NetBlackMarketItem(ProtoBlackMarketItem mData)
{
    public int ItemId => mData.itemId;

    public int ItemNum => mData.itemNum;

    /// <summary>Gold for the whole lot.</summary>
    public int Price => mData.price;

    public bool SoldOut => mData.backNum >= ItemNum;

    /// <summary>How many have been put aside.</summary>
    public int TendingSellNum => NetData.Instance.HomeBlackMerchant?.GetSrcCount(ItemId) ?? 0;

    /// <summary>How many are still lacking.</summary>
    public int SellableNum => Math.Max(0, ItemNum - mData.backNum - TendingSellNum);

    public void Reset(int sellNum) => mData.backNum = sellNum;
}
