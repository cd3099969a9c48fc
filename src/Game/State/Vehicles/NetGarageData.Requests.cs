/*
 * Sends the garage's requests through the map proxy and takes in the replies. The Send methods
 * name the building by BuildSrl and change nothing locally; the matching Rec methods apply the
 * answer first and post a message code afterwards, so the data is already new when the news goes
 * out. Replies about a vehicle that is already parked pass through Update or Refit, which also
 * carry the change to the main player's car when that vehicle is in use.
 */
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.GameData;

partial class NetGarageData
{
    /// <summary>
    /// Null without a map proxy, in which case a request is silently dropped.
    /// </summary>
    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>Buys a place, or tells the caller that the player's gold doesn't cover its price.</summary>
    public void SendUnlockPosition(int gold, int position, Action? notEnough)
    {
        // A missing player compares as false and so takes the notEnough path; gold equal to the
        // price is enough.
        if (NetData.Instance.MainPlayerData?.GGold >= gold)
            Server?.C2SUnlockCarPosition(new() { buildSrl = BuildSrl, carPositon = position });
        else
            notEnough?.Invoke();
    }

    public void SendUnlockChariot(int id) => Server?.C2SUnlockCar(new() { buildSrl = BuildSrl, id = id });

    public void SendBuildChariot(int id, int position) => Server?.C2SMakeCar(new() { buildSrl = BuildSrl, carPositon = position, id = id });

    public void SendChariotSlotUnlock(int id, int slot) =>
        Server?.C2SUnlockPartPosition(new() { buildSrl = BuildSrl, id = id, position = slot });

    /// <summary>
    /// For the chariot bag the building's own serial goes out as srcResId, whatever resId the
    /// caller passed.
    /// </summary>
    public void SendWearPart(int id, int slot, InventoryTypes source, long resId, long itemSrl) => Server?.C2SCarWearPart(new()
    {
        buildSrl = BuildSrl,
        id = id,
        position = slot,
        scrInventoryType = (int)source,
        srcResId = source == InventoryTypes.ChariotBag ? BuildSrl : resId,
        itemSrl = itemSrl,
    });

    public void SendUnwearPart(int id, int slot) => Server?.C2SOffPart(new() { buildSrl = BuildSrl, id = id, position = slot });

    public void SendUseCar(int id) => Server?.C2SUseCar(new() { buildSrl = BuildSrl, id = id });

    public void SendOnCar() => Server?.C2SOnCar(new() { buildSrl = BuildSrl });

    public void SendOffCar() => Server?.C2SOffCar(new() { buildSrl = BuildSrl });

    public void RecUnlockPosition(S2CUnlockCarPosition ret)
    {
        // The record carries only the position, as a place is bought without a vehicle.
        Park(new() { carPositon = ret.carPositon });
        Tell(Code.OnS2CUnlockCarPosition);
    }

    public void RecUnlockChariot(S2CUnlockCar ret)
    {
        mUnlockCar.Add(ret.id);
        Tell(Code.OnS2CUnlockCar);
    }

    public void RecBuildChariot(S2CMakeCar ret)
    {
        Park(ret.car);
        Tell(Code.OnS2CMakeCar);
    }

    public void RecUseCar(S2CUseCar ret)
    {
        // CurCarId has to change before Update, which compares against it to decide whether the
        // player's car and the drive info are refreshed. An unknown id leaves the current vehicle
        // as it was.
        if (mChariotDicWithId.ContainsKey(ret.car.id))
            CurCarId = ret.car.id;
        Update(ret.car, Code.OnS2CUseCar);
        HomeSceneContainer.UpdateBuildState(BuildSrl);
    }

    public void RecUpdateInfo(S2CUpdateCarInfo ret) => Update(ret.car, Code.OnS2CUpdateCarInfo);

    public void RecSlotUnlock(S2CUnlockPartPosition ret) => Refit(ret.id, ret.carPart, Code.OnS2CUnlockPartPosition);

    public void RecWearPart(S2CCarWearPart ret) => Refit(ret.id, ret.carPart, Code.OnS2CCarWearPart);

    public void RecUnwearPart(S2COffPart ret) => Refit(ret.id, ret.carPart, Code.OnS2COffPart);

    /// <summary>Takes what has changed in the luggage of the vehicle in use.</summary>
    public void ResetInfo(List<ProtoInventoryItem> inventory)
    {
        // Without luggage for a current vehicle the change is dropped and no message is posted.
        if (GetCurChariotBag() is not { } luggage)
            return;

        luggage.UpdateItems(inventory);
        Tell(Code.OnChariotBagUpdate);
    }

    static void Tell(Code code) => Messenger.Post((int)code);

    void Update(ProtoHomeCar car, Code code)
    {
        if (!mChariotDicWithId.TryGetValue(car.id, out var vehicle))
            return;

        vehicle.Refresh(car);
        if (car.id == CurCarId)
        {
            NetData.Instance.MainPlayerData?.RefreshMyCar(car);
            Tell(Code.OnRefreshDriveInfo);
            Tell(Code.OnChariotBagUpdate);
        }

        Tell(code);
    }

    void Refit(int id, ProtoHomeCarPart part, Code code)
    {
        if (!mChariotDicWithId.TryGetValue(id, out var vehicle))
            return;

        vehicle.RefreshParts(part);
        // Refitting vehicle 4 while vehicle 2 is in use changes the garage's record alone; MyCar
        // follows only when the ids match.
        if (id == CurCarId)
            NetData.Instance.MainPlayerData?.MyCar?.RefreshParts(part);
        Tell(code);
        HomeSceneContainer.UpdateBuildState(BuildSrl);
    }
}
