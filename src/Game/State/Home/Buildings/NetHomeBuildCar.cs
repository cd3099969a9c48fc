using CSV;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.GameData;

/// <summary>A vehicle that runs on fuel.</summary>
public class NetHomeBuildCar : NetHomeBuildDriven
{
    public NetHomeBuildCar(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori)
    {
        var param = ReadParam(3, "家园载具");
        GasMax = param.FirstOrDefault();
        GasItemId = param.ElementAtOrDefault(2);
    }

    /// <summary>The cans that wait to be poured in.</summary>
    public NetItem? GasItem { get; protected set; }

    public int GasItemId { get; set; }

    public int GasMax { get; set; }

    public int CurGasNumber { get; set; }

    public bool IsFullGas => GasMax > 0 && CurGasNumber >= GasMax;

    public void InitData(ProtoInventoryItem? fuel, int fuelValue)
    {
        GasItem = NetInventory.AddItem(fuel);
        CurGasNumber = fuelValue;
    }

    public override void StartInteract()
    {
        if (IsInAnyHome)
            Open(UIMsg.MsgCode.OnOpenCarBox, this);
    }
}
