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

    /// <summary>The cans beside it, in the luggage and in the player's bags.</summary>
    public int CansAtHand => (GasItem?.ItemCount ?? 0) + ItemBox.GetUsableItemCount(GasItemId)
        + (NetData.Instance.MainPlayerData?.Inventory?.GetUsableItemCount(GasItemId) ?? 0);

    /// <summary>
    /// Whether it makes some ways one after the other. Before each of them as few of the cans at hand are poured in as it takes, whole ones only.
    /// </summary>
    public bool LastsFor(int petrol, int ways)
    {
        var litres = Math.Max(1, LocalData.Instance.ItemAll.GetValueOrDefault(GasItemId)?.iParamValue ?? 0);
        var tank = CurGasNumber;
        var cans = CansAtHand;
        for (; ways > 0; ways--)
        {
            var poured = Math.Max(0, (petrol - tank + litres - 1) / litres);
            tank += poured * litres;
            cans -= poured;
            if (cans < 0 || (poured > 0 && tank > GasMax))
                return false;

            tank -= petrol;
        }

        return true;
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
