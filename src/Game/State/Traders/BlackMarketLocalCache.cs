using Zell.Messages;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>How much of a stack has been put aside.</summary>
public sealed record NetBlackMarketItemSource(long ItemSrl, int ItemId, int Count);

/// <summary>What the player has put aside for the merchant from one bag. It follows stacks that are split or moved meanwhile.</summary>
public sealed class BlackMarketLocalCache
{
    readonly Dictionary<long, NetBlackMarketItemSource> mSrc = [];

    /// <summary>What has lost its stack, and goes to the next new one of its kind.</summary>
    readonly List<NetBlackMarketItemSource> mlDirtySrc = [];

    public void Append(long srl, int id, int cnt)
    {
        if (!mSrc.TryAdd(srl, new(srl, id, cnt)))
            MyLog.LogError("BlackMarketLocalCache key 重复");
    }

    public int GetSrcCount(int itemId) => mSrc.Values.Where(source => source.ItemId == itemId).Sum(source => source.Count);

    public NetBlackMarketItemSource? GetItemSrc(long itemsrl) => mSrc.GetValueOrDefault(itemsrl);

    /// <summary>A stack without what has been put aside of it; null when nothing is left.</summary>
    public NetItem? RestOf(NetItem? stack)
    {
        if (stack is null || GetItemSrc(stack.ItemSrl) is not { } source)
            return stack;

        var rest = NetInventory.AddItem(stack.Proto);
        rest?.Consume(source.Count);
        return rest is { ItemCount: > 0 } ? rest : null;
    }

    public void OnItemRemove(NetItem removed)
    {
        if (mSrc.Remove(removed.ItemSrl, out var source))
            mlDirtySrc.Add(source);
    }

    public void OnItemUpdated(NetItem updated)
    {
        if (GetItemSrc(updated.ItemSrl) is not { } source || updated.ItemCount >= source.Count)
            return;

        mSrc[source.ItemSrl] = source with { Count = updated.ItemCount };
        mlDirtySrc.Add(source with { Count = source.Count - updated.ItemCount });
    }

    public void OnItemAdd(NetItem added)
    {
        var index = mlDirtySrc.FindIndex(source => source.ItemId == added.csvData.iItemID);
        if (index < 0)
            return;

        var loose = mlDirtySrc[index];
        if (added.ItemCount < loose.Count)
            mlDirtySrc[index] = loose with { Count = loose.Count - added.ItemCount };
        else
            mlDirtySrc.RemoveAt(index);
        if (!mSrc.TryAdd(added.ItemSrl, new(added.ItemSrl, loose.ItemId, Math.Min(added.ItemCount, loose.Count))))
            MyLog.LogError("BlackMarketLocalCache OnItemAdd key 重复");
    }

    /// <summary>What has found no new stack by now is no longer put aside.</summary>
    public void PostInvenUpdated()
    {
        if (mlDirtySrc.Count == 0)
            return;

        mlDirtySrc.Clear();
        Post(UIMsg.MsgCode.RefreshBlackmarketerPanel);
    }

    public void GetCommitData(int itemId, List<long> lSrl, List<int> lNum)
    {
        foreach (var source in mSrc.Values.Where(source => source.ItemId == itemId && source.Count >= 1))
        {
            lSrl.Add(source.ItemSrl);
            lNum.Add(source.Count);
        }
    }
}
