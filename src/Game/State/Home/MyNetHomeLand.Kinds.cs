using CSV;
using Game.ServerCore.pb;
using static Zell.GameData.NetHomeBuild;

namespace Zell.GameData;

partial class MyNetHomeLand
{
    /// <summary>Makes the kind of building that the model names, and fills it from the record.</summary>
    NetHomeBuild Make(ProtoHomeBuilding record, CSVHomeBuildModel model)
    {
        var srl = record.buildSrl;
        var cell = record.buildPos;
        var ori = record.buildDir;
        var build = (model.iType == type_base ? functype_normal : model.iFunctionType) switch
        {
            functype_box => new NetHomeBuildBox(srl, model, cell, ori, record.color),
            functype_production => new NetHomeBuildProduction(srl, model, cell, ori),
            functype_health => new NetHomeBuildHealth(srl, model, cell, ori),
            Functype_BuildFill => new NetHomeBuildFill(srl, model, cell, ori),
            Functype_Car => new NetHomeBuildCar(srl, model, cell, ori),
            Functype_Bed => new NetHomeBuildBed(srl, model, cell, ori),
            Functype_DogHouse => new NetHomeBuildDogHouse(srl, model, cell, ori),
            Functype_Mail => new NetHomeBuildMail(srl, model, cell, ori),
            Functype_Bike => new NetHomeBuildBike(srl, model, cell, ori),
            Functype_Couch => new NetHomeBuildCouch(srl, model, cell, ori),
            Functype_Board => new NetHomeBuildBoard(srl, model, cell, ori),
            Functype_Friend => new NetHomeBuildFriend(srl, model, cell, ori),
            Functype_Chat => new NetHomeBuildChat(srl, model, cell, ori),
            Functype_Clan => new NetHomeBuildClan(srl, model, cell, ori),
            Functype_World_map => new NetHomeBuildWorldMap(srl, model, cell, ori),
            Functype_Cage => new NetHomeBuildCage(srl, model, cell, ori),
            Functype_Trap => new NetHomeBuildTrap(srl, model, cell, ori),
            Functype_Mine => new NetHomeBuildMine(srl, model, cell, ori),
            Functype_RobLogs => new NetHomeBuildRobLogs(srl, model, cell, ori),
            Functype_Fence => new NetHomeBuildFence(srl, model, cell, ori),
            Functype_Garage => new NetGarageData(srl, model, cell, ori),
            _ => new NetHomeBuild(srl, model, cell, ori),
        };
        FillContent(build, record);
        Fill(build, record);
        return build;
    }

    void Fill(NetHomeBuild build, ProtoHomeBuilding record)
    {
        switch (build)
        {
            case NetHomeBuildProduction bench:
                mlProductBuilds.Add(bench);
                break;
            case NetHomeBuildBed bed when record.bedFunction?.restRole is { } sleeper:
                bed.SleepingRole = sleeper.roleId;
                AddRestRole(sleeper, bed.BuildSrl);
                break;
            case NetHomeBuildDogHouse kennel:
                mlDogBuilds.Add(kennel);
                break;
            case NetHomeBuildMail:
                MyMailBoxSrl = build.BuildSrl;
                break;
            case NetHomeBuildCouch couch when record.restRoomFunction is { } room:
                couch.InitRoleList(room);
                foreach (var role in room.restRoles)
                    AddRestRole(role, couch.BuildSrl);
                break;
            case NetHomeBuildCage cage:
                cage.InitData(record.cageFunction);
                mlCageBuilds.Add(cage);
                break;
            case NetHomeBuildRobLogs log:
                log.InitData(record.recorderFunction);
                MyRobLogSrl = log.BuildSrl;
                break;
            case NetGarageData garage:
                garage.Refresh(record.garageFunction, IsMyHome);
                break;
        }
    }
}
