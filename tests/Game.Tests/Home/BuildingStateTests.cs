using CSV;
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Game.Tests.State;
using Zell.GameData;
using Zell.Messages;
using static Game.Tests.State.StateWorld;

namespace Game.Tests.Home;

public sealed class BuildingStateTests : IDisposable
{
    const int Recipe = 7;

    readonly StateWorld world = new();
    readonly MyNetHomeLand home;
    readonly SentRequests sent = SentRequests.OnLogicLink();

    public BuildingStateTests()
    {
        NetData.Instance.HomeData = NetData.Instance.MyHomeData = home = new MyNetHomeLand(Player().PlayerId, 0);
        Tables.HomeBuildRecipe[Recipe] = new() { iRecipeID = Recipe, sNeedItemID = $"{Stone};5", sProductItem = "9:1", iProductTime = 90 };
    }

    public void Dispose() => world.Dispose();

    [GameTheory]
    [InlineData(0, 0, 100, "", 0, 90, true, 0)]
    [InlineData(0, 0, 30, "", 31, 0, false, 1)]
    [InlineData(1, 0, 50, "", 200, 49, false, 0)]
    [InlineData(1, 10, 100, "", 15, 85, false, 0)]
    [InlineData(1, 10, 100, "1:1*1@0", 15, 85, false, 1)]
    public void A_bench_counts_down_and_asks_once_when_a_time_is_up(
        int needsFuel, int burning, int making, string fuel, int seconds, int left, bool works, int asks)
    {
        var state = new ProtoHomeMakingFunction { makingID = Recipe, productionCD = making, lastBurningTime = burning };
        state.itemFuel = Items(fuel).FirstOrDefault();
        var model = new CSVHomeBuildModel { iFunctionType = 2, sFunctionParam = $"{Recipe}", iNeedFuel = needsFuel };
        var bench = Add<NetHomeBuildProduction>(model, new() { MakingFunction = state });
        Pass(seconds);
        Assert.Equal((left, works, asks), (bench.CurProductionCD, bench.Producting, sent.Take().Count));
    }

    [GameFact]
    public void A_fed_dog_recovers_faster_and_is_asked_about_only_while_his_kennel_stands()
    {
        Tables.HomeBuildDogHouse[1] = new() { iConsumeHunger = 10, iSkillFastRec = 2 };
        var dog = new ProtoHomeDogHouseFucntion { dogPower = 5, hp = 9, skilBackItem = new() { skillRecoverTime = 100 } };
        var kennel = Add<NetHomeBuildDogHouse>(new() { iFunctionType = 7 }, new() { dogHouseFucntion = dog });
        Pass(30);
        Assert.Equal((40, 20, 2, false, 0), (kennel.RecycleLeftTime, kennel.RestLeft, kennel.CurHunger, kennel.IsDogFollow, sent.Take().Count));
        Pass(25);
        Assert.Equal((true, 1), (kennel.IsDogFollow, sent.Take().Count));

        kennel.InitFood(dog);
        home.DelBuilding(kennel.BuildSrl);
        Pass(60);
        Assert.Equal((null, 0), (home.GetRecyleDog(), sent.Take().Count));
    }

    [GameFact]
    public void Pieces_tell_what_was_filled_in_and_count_as_what_they_will_be()
    {
        var pieces = Add<NetHomeBuildFill>(new() { iFunctionType = 4, sFunctionParam = $"{Recipe}" }, new());
        foreach (var count in (int[])[3, 5, 5])
            pieces.CheckItemNumber(new() { items = { new() { itemId = Stone, itemCount = count } } });
        Assert.Equal((2, true), (world.Posted.Count(code => code is UIMsg.MsgCode.BuildFillItem), pieces.FillRecipe!.IsFinished()));

        Tables.HomeBuildModel[9] = new() { iBuildID = 9, iMaxAmount = 1, sBuildName = "whole" };
        Assert.False(home.IsMaxBuildAmount(pieces.ModelData));
        home.AddBuilding(new() { buildSrl = 99, buildId = 9 });
        Assert.True(home.IsMaxBuildAmount(pieces.ModelData));
    }

    [GameTheory]
    [InlineData(18, "loud", "类型转换失败")]
    [InlineData(20, "7;6", "家园防护网参数类型转换失败")]
    [InlineData(17, "7", "家园捕兽夹参数解析失败")]
    [InlineData(5, "60;15", "家园载具参数类型转换失败")]
    [InlineData(1, "many", "家园箱子格子数解析失败")]
    [InlineData(2, "7;7", "recipeId重复")]
    public void A_building_with_a_broken_parameter_is_reported_and_stands(int function, string parameter, string error)
    {
        Add<NetHomeBuild>(new() { iFunctionType = function, sFunctionParam = parameter }, new());
        world.World.Expect(error);
    }

    [GameFact]
    public void A_received_blueprint_is_listed_at_once_and_made_from_bags_and_boxes()
    {
        Tables.Drawing[5] =
            new() { iDrawingID = 5, iItemID = Axe, iReceiveWay = 1, iListStuffIDs = [Stone, 404], iListStuffCounts = [5, 1] };
        NetData.Instance.MainPlayerData!.Inventory = new NetInventory(Items("1:1*3@0"), []);
        var drawings = new NetDrawing([]);
        Assert.Empty(drawings.GetAllDrawingList());

        drawings.AddDrawingRecipes([new() { drawingId = 6 }, new() { drawingId = 5, isNew = true }]);
        world.World.Expect("AddDrawingRecipes");
        Assert.Equal((5, false), (Assert.Single(drawings.GetAllDrawingList()).DrawingId, drawings.CheckDrawingCanMake(5)));

        var box = Add<NetHomeBuildBox>(new() { iFunctionType = 1, sFunctionParam = "4" }, new());
        box.ResetInfo(Items("2:1*2@0"));
        Assert.True(drawings.CheckDrawingCanMake(5));
        home.DelBuilding(box.BuildSrl);
        Assert.False(drawings.CheckDrawingCanMake(5));
    }

    T Add<T>(CSVHomeBuildModel model, ProtoHomeBuilding record) where T : NetHomeBuild
    {
        Tables.HomeBuildModel[record.buildId = model.iBuildID = 1] = model;
        record.buildSrl = 1;
        Assert.True(home.AddBuilding(record));
        return home.GetBuilding<T>(1)!;
    }

    void Pass(int seconds)
    {
        for (var i = 0; i < seconds * 4; i++)
        {
            world.World.Frames(1, 0.25f);
            home.UpdateProductBuild();
        }
    }
}
