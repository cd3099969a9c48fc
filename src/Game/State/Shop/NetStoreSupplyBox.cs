using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>The boxes that the store gives away from time to time.</summary>
public sealed class NetStoreSupplyBox
{
    readonly Dictionary<int, DepotSuppyBoxInfo> mDictBoxes = [];

    public NetStoreSupplyBox(RefreshShopSupplyBoxInfoResponse proto)
    {
        lBox = TableSet.Current.CSVSupplyBox.ConvertAll(row => new DepotSuppyBoxInfo(row));
        foreach (var box in lBox)
            mDictBoxes.TryAdd(box.Data.iSupplyBoxID, box);
        ResetInfo(proto);
    }

    public List<DepotSuppyBoxInfo> lBox { get; }

    /// <summary>One of them opens for nothing.</summary>
    public bool HasFreeBox => lBox.Exists(box => box is { BoxState: DepotSuppyBoxInfo.NotOpened, TimeLeft: 0 });

    public void ResetInfo(RefreshShopSupplyBoxInfoResponse proto)
    {
        foreach (var info in proto.supplyBoxInfoList)
            mDictBoxes.GetValueOrDefault(info.supplyBoxId)?.Reset(info);
    }

    public void OnOpenSupplyBoxResponse(OpenSupplyBoxResponse proto) =>
        mDictBoxes.GetValueOrDefault(proto.supplyBoxId)?.Open(proto.itemIndex);

    public void OnReceiveSupplyBoxRewardResponse(ReceiveSupplyBoxRewardResponse proto) =>
        mDictBoxes.GetValueOrDefault(proto.supplyBoxId)?.Reset(proto.supplyBoxInfo);
}
