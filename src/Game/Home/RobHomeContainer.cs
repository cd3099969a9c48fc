using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>Shows a home that the player raids.</summary>
// The rest is not built yet.
public sealed class RobHomeContainer : HomeContainer
{
    protected override HomeNetBuildProp MakeProp(NetHomeBuild data) =>
        NetHomeBuild.IsWall(data.ModelData) ? new HomeNetBuildPropRobWall(data, data.ModelData.iMaxHP)
        : data.ModelData.iFunctionType == NetHomeBuild.Functype_DogHouse ? new HomeNetBuildPropRobDogHouse(data)
        : base.MakeProp(data);

    protected override HomeUnit AddUnit(SceneObject item, HomeBuildPropBase info) => info.ModelData switch
    {
        var model when NetHomeBuild.IsWall(model) => item.Add<HomeUnitRobWall>(),
        { iFunctionType: NetHomeBuild.Functype_Trap } => item.Add<HomeUnitTrap>(),
        { iFunctionType: NetHomeBuild.functype_box } => item.Add<HomeUnitRobBox>(),
        { iFunctionType: NetHomeBuild.Functype_Mine } => item.Add<HomeUnitMine>(),
        { iFunctionType: NetHomeBuild.Functype_Fence } => item.Add<HomeUnitFence>(),
        _ => base.AddUnit(item, info),
    };
}
