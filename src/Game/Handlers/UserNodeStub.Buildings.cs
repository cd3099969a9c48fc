/*
 * Brings buildings up to date with what the server reports: stores, workbenches, vehicles, traps,
 * kennels and message boards. Each handler looks a building up by its serial, lets the building's
 * own type decide which part of the response applies, and then posts a UI refresh or has the scene
 * redraw its state. Updates of contents and function go to the player's own home, while boards are
 * looked up in the home that is currently loaded, which may be a friend's.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoHomeDepotItemUpdateResponse(PBCMD code, ProtoHomeDepotItemUpdateResponse ret)
    {
        // An unknown serial gives null, which matches no case, so the update is dropped without a
        // message.
        switch (Own<NetHomeBuild>(ret.buildSrl))
        {
            case NetHomeBuildBox box:
                box.ResetInfo(ret.inventory);
                Post(UIMsg.MsgCode.RefreshBoxBag);
                break;
            case NetHomeBuildDriven vehicle:
                vehicle.ResetInfo(ret.inventory);
                Post(UIMsg.MsgCode.RefreshCarItem, vehicle);
                break;
            case NetGarageData garage:
                garage.ResetInfo(ret.inventory);
                break;
        }
    }

    protected override void OnProtoHomeBuidingFucntionUpdateResponse(PBCMD code, ProtoHomeBuidingFucntionUpdateResponse ret)
    {
        // The response has a field for each kind of building, and only the one that fits the type
        // found is read. The first matching case wins, so a new case for a derived type must stand
        // above its base type.
        switch (Own<NetHomeBuild>(ret.buildSrl))
        {
            case NetHomeBuildProduction bench:
                EndWait();
                // A missing function becomes an empty one, so the bench is reset instead of
                // keeping its old work.
                bench.InitInfo(ret.MakingFunction ?? new());
                Post(UIMsg.MsgCode.RefreshBuildProduction, bench);
                HomeSceneContainer.UpdateBuildState(ret.buildSrl);
                break;
            case NetHomeBuildFill pieces:
                pieces.CheckItemNumber(ret.transportationProduceFucntion);
                pieces.InitItemNumber(ret.transportationProduceFucntion);
                Post(UIMsg.MsgCode.RefreshBuildFillItem);
                EndWait();
                break;
            case NetHomeBuildBike bike:
                // Without a bike function the item list is emptied, while InitData gets the null
                // itself.
                bike.ResetInfo(ret.bikeFunction?.items ?? []);
                bike.InitData(ret.bikeFunction);
                Post(UIMsg.MsgCode.RefreshCarItem, bike);
                EndWait();
                break;
            // Matches only if the response carries the car's load; otherwise this case leaves
            // items and fuel as they were.
            case NetHomeBuildCar car when ret.transportationFucntion is { } load:
                car.ResetInfo(load.items);
                car.InitData(load.fuel, load.fuelValue);
                Post(UIMsg.MsgCode.RefreshCarItem, car);
                break;
            case NetHomeBuildDogHouse kennel:
                EndWait();
                UpdateKennel(kennel, ret.dogHouseFucntion);
                break;
            case NetHomeBuildCage cage:
                cage.InitData(ret.cageFunction);
                HomeSceneContainer.UpdateBuildState(ret.buildSrl);
                break;
            // Traps read trapperFunction and fences trapFunction; the names are easily swapped. A
            // cast that doesn't fit gives null and is skipped, and the redraw below runs for
            // either.
            case NetHomeBuildFixable defence:
                (defence as NetHomeBuildTrap)?.InitData(ret.trapperFunction);
                (defence as NetHomeBuildFence)?.InitData(ret.trapFunction);
                HomeSceneContainer.UpdateBuildState(ret.buildSrl);
                Post(UIMsg.MsgCode.RefreshTrapItem);
                EndWait();
                break;
        }
    }

    protected override void OnS2CEditBuildingColor(PBCMD code, S2CEditBuildingColor ret) =>
        Own<NetHomeBuildBox>(ret.buildSrl)?.SetBuildBoxColor(ret.color);

    protected override void OnProtoAddMessageOnBoardResponse(PBCMD code, ProtoAddMessageOnBoardResponse ret)
    {
        // Boards of different homes can have the same serial.
        if (State.HomeData?.OwnerId != ret.targetId)
            return;

        // HomeData can't be null here: a null owner differs from any target id and has returned
        // above.
        State.HomeData.GetBuilding<NetHomeBuildBoard>(ret.srl)?.AddOneBoardMsg(ret.message);
        Post(UIMsg.MsgCode.RefreshBoardCell);
    }

    protected override void OnProtoDeleteMessageOnBoardResponse(PBCMD code, ProtoDeleteMessageOnBoardResponse ret)
    {
        State.HomeData?.GetBuilding<NetHomeBuildBoard>(ret.srl)?.RemoveBoardMsg(ret.messageId);
        Post(UIMsg.MsgCode.RefreshBoardCell);
    }

    /// <summary>A building of the player's own home.</summary>
    static T? Own<T>(long buildSrl) where T : NetHomeBuild => State.MyHomeData?.GetBuilding<T>(buildSrl);

    static void UpdateKennel(NetHomeBuildDogHouse kennel, ProtoHomeDogHouseFucntion? dog)
    {
        // No data means no change, so neither the scene nor the panel is refreshed.
        if (dog is null)
            return;

        kennel.InitFood(dog);
        kennel.UpdateBag(dog);
        HomeSceneContainer.UpdateBuildState(kennel.BuildSrl);
        Post(UIMsg.MsgCode.RefreshDogHouse, kennel);
    }
}
