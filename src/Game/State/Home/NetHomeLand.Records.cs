using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

partial class NetHomeLand
{
    /// <summary>Takes a new record of a building that stands there.</summary>
    public void Refill(ProtoHomeBuilding record)
    {
        if (GetBuilding<NetHomeBuild>(record.buildSrl) is { } build)
            FillContent(build, record);
    }

    /// <summary>Fills the kinds of buildings that every home has, also a raided one.</summary>
    protected static void FillContent(NetHomeBuild build, ProtoHomeBuilding record)
    {
        switch (build)
        {
            case NetHomeBuildBox box when record.deptFunction is { } depot:
                box.Init(depot.inventory);
                box.BoxName = depot.name;
                break;
            case NetHomeBuildCar car when record.transportationFucntion is { } load:
                car.InitItemBox(load.items);
                car.InitData(load.fuel, load.fuelValue);
                break;
            case NetHomeBuildBike bike when record.bikeFunction is { } state:
                bike.InitItemBox(state.items);
                bike.InitData(state);
                break;
            case NetHomeBuildFill pieces:
                pieces.InitItemNumber(record.transportationProduceFucntion);
                break;
            case NetHomeBuildBoard board when record.messageBoardFunction is { } notes:
                board.InitData(notes.messages, notes.readTime);
                break;
            case NetHomeBuildTrap trap:
                trap.InitData(record.trapperFunction);
                break;
            case NetHomeBuildFence fence:
                fence.InitData(record.trapFunction);
                break;
            case NetHomeBuildProduction bench when record.MakingFunction is { } making:
                bench.InitInfo(making);
                break;
            case NetHomeBuildDogHouse kennel when record.dogHouseFucntion is { } dog:
                kennel.InitFood(dog);
                kennel.InitBag(dog);
                break;
        }
    }

    /// <summary>Null, and an error in the log, for a serial that stands already or a model that no table knows.</summary>
    protected CSVHomeBuildModel? ModelOfNew(ProtoHomeBuilding record)
    {
        if (Contains(record.buildSrl))
            MyLog.LogError($"家园中建筑序列号重复 ： {record.buildSrl}");
        else if (LocalData.Instance.HomeBuildModel.TryGetValue(record.buildId, out var model))
            return model;
        else
            MyLog.LogError($"家园中建筑不存在 ： {record.buildId}");
        return null;
    }
}
