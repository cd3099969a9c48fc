using CSV;
using Engine;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>One kind of supply box, as the server last told it.</summary>
public sealed class DepotSuppyBoxInfo(CSVSupplyBox data)
{
    public const int NotOpened = 0;
    public const int NotTook = 1;
    public const int NoBox = 2;

    double mfDataRecvTime = float.MaxValue;
    PbShopSupplyBoxInfo? mInfo;

    public CSVSupplyBox Data { get; } = data;

    public int BoxState => mInfo?.boxState ?? NoBox;

    public int BoxCount => mInfo?.haveBoxNum ?? 0;

    /// <summary>Seconds until it opens for nothing, rounded up.</summary>
    public int TimeLeft => mInfo is null ? 0 : (int)Math.Ceiling(Math.Max(0, mfDataRecvTime - Time.Real + mInfo.cdTime));

    /// <summary>Which of the items was drawn; -1 unless it is open.</summary>
    public int PickedIdx => mInfo is { boxState: NotTook } ? mInfo.itemIndex : -1;

    public List<ProtoBaseItem>? lItems => mInfo?.itemList;

    public void Reset(PbShopSupplyBoxInfo? info)
    {
        mInfo = info;
        mfDataRecvTime = Time.Real;
    }

    public void Open(int pickedIdx)
    {
        if (mInfo is not null)
        {
            mInfo.itemIndex = pickedIdx;
            mInfo.boxState = NotTook;
            mInfo.cdTime = 0;
        }
    }
}
