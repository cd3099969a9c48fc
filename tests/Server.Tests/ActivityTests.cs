using Game.ServerCore.pb;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class ActivityTests : IDisposable
{
    const int Day = 86400;
    const int Card = 5001;
    const string Always = "2020-01-01_00:00:00#2080-01-01_00:00:00";

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVArsenalInfo.Clear();
        tables.CSVPuzzleGame.Clear();
        tables.CSVArsenalInfo.Add(new() { iID = 101, iActivityID = 1, sItemId = $"{Wood};1#5", iItemQuality = 2, sTimeRange = Always });
        tables.CSVArsenalAward.Add(new() { iID = 1, sFullItemId = $"{Wood}#1", iRequireNum = 2 });
        tables.CSVGlobalParam.Add(new() { sKey = "ActivityCost", sValue = "60" });
        tables.CSVMonthCard.Add(new() { iID = Card, iPrice = 5, iContinueTime = 2, sPackItem = $"{Wood};1" });
        tables.CSVPuzzleGame.Add(new() { iID = 1, sTimes = Always, iPicNum = 2, sAwards = $"2#{Wood};7" });
        tables.CSVPuzzleTask.Add(new() { iID = 1, iActivityId = 1, iTaskType = 4, sTaskParam = "101:102#2", iClearTimes = 1 });
        for (var day = 1; day <= 3; day++)
            tables.CSVMonthSignIn.Add(new() { iID = day, iDays = day, iItemId = Wood, iItemNum = 1, iReplenishCost = 5 });
    });

    readonly TestPlayer edda;

    public ActivityTests() => edda = new TestPlayer(world, "Edda");

    int WoodOfEdda => new Bags(world.Server, edda.Player).CountOf(Wood);

    public void Dispose() => world.Dispose();

    [Fact]
    public void TheBestPrizeIsOneForWhichTheHomeHasRoom()
    {
        const int Parrot = 4097;
        world.Tables.CSVHomeBuildModel.Add(new() { iBuildID = Parrot, iMaxAmount = 1 });
        world.Tables.CSVArsenalInfo.Insert(0, new() { iID = 100, iActivityID = 1, sItemId = $"{Parrot};1#1", sTimeRange = Always });
        edda.Player.Get<HomeState>().Buildings.Add(new() { buildSrl = 1, buildId = Parrot });
        edda.Player.Get<DrawState>().Luck = 100;
        edda.Do.ProtoPlayLuckDrawRequest(new());
        Assert.Equal(101, edda.Map.Take<ProtoPlayLuckDrawResponse>().rewardId);
    }

    [Fact]
    public void NoPrizeComesTwiceRunningAndNobodyWritesWhoHasToldAll()
    {
        const int Letter = 1401;
        world.Tables.CSVArsenalInfo.Add(new() { iID = 102, iActivityID = 1, sItemId = $"{Hatchet};1#1", iItemQuality = 2, sTimeRange = Always });
        world.Tables.CSVArsenalInfo.Add(new() { iID = 103, iActivityID = 1, sItemId = $"{Letter};1#1", iItemQuality = 2, sTimeRange = Always });
        world.Tables.CSVHeroInfo.Add(new() { iID = 9, iFragmentItemID = Letter, iMaxStarLevel = 5 });
        edda.Player.Get<Roster>().Heroes.Add(new() { Id = 9, Stars = 5 });
        edda.Player.AddSilver(60 * 5);
        for (var draw = 0; draw < 6; draw++)
            edda.Do.ProtoPlayLuckDrawRequest(new());
        var won = Enumerable.Range(0, 6).Select(_ => edda.Map.Take<ProtoPlayLuckDrawResponse>().rewardId).ToList();
        Assert.Equal([101, 102], won.Take(2).Order());
        Assert.Equal(won.Take(4), won.Skip(2));
    }

    [Fact]
    public void TheFirstDrawOfADayIsFreeAndManyDrawsAreRewarded()
    {
        Assert.Equal(0, edda.Entry.luckDraw!.todayLuckDrawNum);
        edda.Do.ProtoPlayLuckDrawRequest(new());
        edda.Do.ProtoPlayLuckDrawRequest(new());
        Assert.Equal((101, 0), (edda.Map.Find<ProtoPlayLuckDrawResponse>()!.rewardId, edda.Map.Take<ProtoPlayLuckDrawResponse>().bagState));
        Assert.Null(edda.Map.Find<ProtoPlayLuckDrawResponse>());
        edda.Do.ProtoReceiveLuckDrawCumulativeRewardRequest(new() { rewardId = 1 });
        Assert.Null(edda.Map.Find<ProtoReceiveLuckDrawCumulativeRewardResponse>());

        edda.Player.AddSilver(60);
        edda.Do.ProtoPlayLuckDrawRequest(new());
        edda.Do.ProtoReceiveLuckDrawCumulativeRewardRequest(new() { rewardId = 1 });
        edda.Do.ProtoReceiveLuckDrawCumulativeRewardRequest(new() { rewardId = 1 });
        Assert.Equal(11, edda.Player.Get<Belongings>().Pocket.Single().itemCount);
        Assert.Equal(0, edda.Player.Get<Purse>().Silver);
    }

    [Fact]
    public void FullLuckBringsTheBestPrizeAndFullBagsGetItByPost()
    {
        world.Tables.CSVArsenalInfo.Add(new() { iID = 102, iActivityID = 1, sItemId = $"{Hatchet};1#1", sTimeRange = Always });
        edda.Player.Get<DrawState>().Luck = 98;
        new Bags(world.Server, edda.Player).Give(Wood, 9999);
        edda.Do.ProtoPlayLuckDrawRequest(new());
        Assert.Equivalent(new { rewardId = 102, lucky = 0, bagState = 1 }, edda.Map.Take<ProtoPlayLuckDrawResponse>());
        Assert.Equal(Hatchet, edda.Map.Take<ProtoNewEmailAddResponse>().newEmail.items.Single().itemId);
    }

    [Theory]
    [InlineData(200, 0, 200)]
    [InlineData(300, 100, 0)]
    [InlineData(1, 100, 0)]
    [InlineData(-100, 100, 0)]
    public void GoldIsChangedInWholeStepsThatThePlayerCanPay(int asked, long gold, long silver)
    {
        edda.Player.Get<Purse>().Gold = 100;
        edda.Do.ProtoGoldExchangeSilverRequest(new() { baseNum = asked });
        Assert.Equal((gold, silver), (edda.Player.Get<Purse>().Gold, edda.Player.Get<Purse>().Silver));
    }

    [Fact]
    public void ADayIsSignedOnceAMissedOneCostsGoldAndANewRoundBeginsAnew()
    {
        edda.Player.Get<Purse>().Gold = 12;
        Pass(1);
        foreach (var day in new[] { 1, 2, 2, 3 })
            edda.Do.PBThirtySignInDailyActivityAchiveRequest(new() { days = day });
        foreach (var day in new[] { 0, 1, 1, 2, 3 })
            edda.Do.PBThirtySignInDailyActivityReplenishRequest(new() { days = day });
        Assert.Equal((2, 7), (WoodOfEdda, edda.Player.Get<Purse>().Gold));

        Pass(Round.Days - 1);
        edda.Do.PBThirtySignInDailyActivityInfoRequest(new());
        Assert.Equivalent(new { today = 1, addUpDays = 0 }, edda.Map.Take<PBThirtySignInDailyActivityInfoResponse>().activity);
    }

    [Fact]
    public void ARewardThatFindsNoRoomWaits()
    {
        var bags = new Bags(world.Server, edda.Player);
        bags.Give(Wood, 9999);
        edda.Do.PBThirtySignInDailyActivityAchiveRequest(new() { days = 1 });
        Assert.Null(edda.Map.Find<PBThirtySignInDailyActivityAchiveResponse>());
        bags.Take(Wood, 1);
        edda.Do.PBThirtySignInDailyActivityAchiveRequest(new() { days = 1 });
        Assert.NotNull(edda.Map.Find<PBThirtySignInDailyActivityAchiveResponse>());
    }

    [Theory]
    [InlineData(1, 3, false, true)]
    [InlineData(1, 4, false, false)]
    [InlineData(1, 5, true, true)]
    [InlineData(4, 5, false, true)]
    public void PresentsLeavePocketsFreeForAFirstBag(int level, int carried, bool wearsBag, bool isTaken)
    {
        edda.Player.Get<RoleState>().Level = level;
        for (var i = 0; i < carried; i++)
            new Bags(world.Server, edda.Player).Pocket.Put(new() { itemId = Hatchet, itemCount = 1 });
        if (wearsBag)
            edda.Player.Get<Belongings>().Worn[WornAt.ExtraBag] = new();
        edda.Do.PBThirtySignInDailyActivityAchiveRequest(new() { days = 1 });
        Assert.Equal(isTaken ? 1 : 0, WoodOfEdda);
    }

    [Fact]
    public void TheMonthCardIsNotSoldWhileItRunsAndGivesOnceADay()
    {
        edda.Do.PBMonthCardActivityAwardRequest(new());
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = Card });
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = Card });
        Assert.Equal((5, 0), (edda.Player.Get<ShopState>().CouponsSpent, WoodOfEdda));
        for (var day = 0; day < 3; day++)
        {
            edda.Do.PBMonthCardActivityAwardRequest(new());
            edda.Do.PBMonthCardActivityAwardRequest(new());
            Pass(1);
        }

        Assert.Equal(2, WoodOfEdda);
    }

    [Fact]
    public void GoldForCouponsIsPaidOnceAlsoAfterTheRoundInWhichTheyWereSpent()
    {
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = Card });
        Pass(Round.Days);
        edda.Do.C2SGetRechargeBackRequest(new());
        edda.Do.C2SGetRechargeBackRequest(new());
        Pass(Round.Days);
        edda.Do.C2SGetRechargeBackRequest(new());
        Assert.Equal(10, edda.Player.Get<Purse>().Gold);
    }

    [Fact]
    public void ATaskEarnsOnePieceADay()
    {
        for (var day = 1; day <= 2; day++)
        {
            foreach (var monster in new[] { 101, 103, 102, 101, 101 })
                world.Server.Raise(new Killed(edda.Player, monster));
            edda.Do.PBJigsawActivityAwardRequest(new() { nums = 2 });
            edda.Do.PBJigsawActivityUnlockPicRequest(new());
            edda.Do.PBJigsawActivityUnlockPicRequest(new());
            Assert.Equal((day, 0), (edda.Player.Get<ActivityState>().Round.PiecesTurned, WoodOfEdda));
            Pass(1);
        }

        edda.Do.PBJigsawActivityAwardRequest(new() { nums = 2 });
        edda.Do.PBJigsawActivityAwardRequest(new() { nums = 2 });
        Assert.Equal(7, WoodOfEdda);
    }

    void Pass(int days)
    {
        world.Server.Clock.Advance(days * Day);
        world.Step(1);
        edda.Map.Forget();
    }
}
