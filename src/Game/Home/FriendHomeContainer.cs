using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Shows a home that the player visits. He can walk through it, use its notice board and look at what is being built.</summary>
public sealed class FriendHomeContainer : HomeContainer
{
    const int MerchantPoint = 1, FestivalPoint = 4;

    /// <summary>What stands in the garden, by its number there.</summary>
    readonly Dictionary<long, HomeScenery> garden = [];
    ProtoMapFarmEnterResponse? shown;

    public override void Fill(NetHomeLand home)
    {
        base.Fill(home);
        var level = NetData.Instance.MainPlayerData?.Friends?.GetFriendProperty(home.OwnerId)?.PlayerLevel;
        if (CSVHomeFixedFunc.DataList.Find(row => row.iType == FestivalPoint && row.iOpenLevel <= level) is { } point
            && LocalData.Instance.TimeLimitActivities.IsActOn(TimeLimitActivity.MaterialExchangeNPC))
            ShowTrader(new NetHomeMerchant(point));
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        LookOverWalls();
        if (NetData.Instance.HomeData is { } home)
            LightWindows(home);
        if (NetData.Instance.HomeData is not MyNetHomeLand { Scenery: { } scenery } visited || scenery == shown)
            return;

        ShowGarden(scenery);

        // She may come while the player is there.
        if (visited.HostsMerchant is { IsCompleted: false, FuncData: null } merchant
            && CSVHomeFixedFunc.DataList.Find(static row => row.iType == MerchantPoint) is { } point)
        {
            merchant.InitFuncData(point);
            ShowTrader(merchant);
        }
    }

    public override void OnMainPlayerMoved(Vector3 pos) => FollowWalk(pos);

    protected override void InnerUpdateFocus(Vector3 pos) =>
        FocusBuildAt(pos, static building => building.ModelData.iFunctionType is NetHomeBuild.Functype_Board or NetHomeBuild.Functype_BuildFill);

    protected override HomeUnit AddUnit(SceneObject item, HomeBuildPropBase info) => (info as HomeNetBuildProp)?.BuildInfo switch
    {
        NetHomeBuildDogHouse => item.Add<HomeUnitDogHouse>(),
        NetGarageData => item.Add<HomeUnitGarage>(),
        NetHomeBuildFence => item.Add<HomeUnitFence>(),
        NetHomeBuildProduction => item.Add<HomeUnitEffect>(),
        _ => base.AddUnit(item, info),
    };

    /// <summary>A guest sees them, and they greet him. They trade with the host alone.</summary>
    void ShowTrader(PlacedMerchant merchant)
    {
        if (merchant.NpcProperty is { } person)
            CharacterSpawner.SpawnFriendNpc(person, person.SpawnPos, Rotation.Yaw(person.FaceAngle), false, false);
    }

    void ShowGarden(ProtoMapFarmEnterResponse scenery)
    {
        shown = scenery;
        var left = scenery.mapRes.Select(static thing => thing.resId).ToHashSet();
        foreach (var serial in garden.Keys.Where(serial => !left.Contains(serial)).ToList())
        {
            garden.Remove(serial, out var gone);
            gone.OrNull()?.DestroySelf();
        }

        foreach (var thing in scenery.mapRes.Where(thing => !garden.ContainsKey(thing.resId)))
            Plant(scenery.stageId, thing);
    }

    void Plant(int mapCopy, ProtoMapResource thing)
    {
        var tables = LocalData.Instance;
        if (tables.MapResContainer.GetConfig(mapCopy, (int)thing.resId) is not { } place
            || tables.MapCollectPoint.GetValueOrDefault(thing.resDataId) is not { sModelPath: not "" } row)
            return;

        var item = new SceneObject(nameof(HomeScenery), SceneDefine.HomeNode.OrNull()?.Object) { Layer = Layers.Obstacles };
        item.Transform.Position = GeometryExtensions.OnGround(place.WorldPos);
        item.Transform.Rotation = Rotation.Yaw(place.FaceAngle);
        var unit = garden[thing.resId] = item.Add<HomeScenery>();
        unit.Title = row.sCollectName;
        unit.RegisterToSceneMgr();
        ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(row.sModelPath, unit.Srl));
    }
}
