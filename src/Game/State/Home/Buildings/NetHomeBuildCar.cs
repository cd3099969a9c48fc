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

    /// <summary>Whether a whole can goes into the tank.</summary>
    public bool HasRoomForCan => CurGasNumber + (LocalData.Instance.ItemAll.GetValueOrDefault(GasItemId)?.iParamValue ?? 0) <= GasMax;

    /// <summary>What the tank would hold with the cans beside it, in the luggage and in the player's bags poured in, whole ones only.</summary>
    public int MostAtHand
    {
        get
        {
            if (!LocalData.Instance.ItemAll.TryGetValue(GasItemId, out var can) || can.iParamValue < 1)
                return CurGasNumber;

            var cans = (GasItem?.ItemCount ?? 0) + ItemBox.GetUsableItemCount(GasItemId)
                + (NetData.Instance.MainPlayerData?.Inventory?.GetUsableItemCount(GasItemId) ?? 0);
            return CurGasNumber + Math.Min(cans, (GasMax - CurGasNumber) / can.iParamValue) * can.iParamValue;
        }
    }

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
