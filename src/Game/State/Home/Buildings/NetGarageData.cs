using CSV;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>The garage and the vehicles in it.</summary>
// The rest is not built yet.
public sealed partial class NetGarageData(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public int CurCarId { get; private set; }

    /// <summary>Null without a current vehicle.</summary>
    public NetInvenBox? GetCurChariotBag() => null;

    public void Refresh(ProtoHomeGarageFunction? info) => CurCarId = info?.defaultCarId ?? 0;

    /// <summary>Takes what has changed in the luggage of the current vehicle.</summary>
    public void ResetInfo(List<ProtoInventoryItem> inventory)
    {
    }
}
