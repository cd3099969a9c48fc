using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class ShopTests : IDisposable
{
    const int Good = 1001;
    const int Box = 1;
    const int Recharge = 4001;
    const int Pack = 2001;
    const int Sabre = 2999;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVStoreGoods.Add(new()
        {
            iID = Good,
            iItemId = Wood,
            iNum = 5,
            iPrice = 4,
            iOnSale = 1,
            iLimitedType = 2,
            iLimitedNum = 1,
            sLevelCondition = "0;99"
        });
        tables.CSVSupplyBox.Clear();
        tables.CSVSupplyBox.Add(new() { iSupplyBoxID = Box, iWaitTime = 60, iOpenMoney = 5, sRandItemsA = $"{Wood}", iCountA = 3 });
        tables.CSVRecharge.Add(new() { iRechargeID = Recharge, iGetGold = 60, iPrice = 1 });
        tables.CSVItemAll.Add(new() { iItemID = Sabre, iItemType = (int)ItemTypes.Weapon, iMaxCount = 1 });
        tables.CSVDrawing.Add(new() { iDrawingID = Sabre, iItemID = Sabre, iStudyRoleLevel = 9 });
        tables.CSVCashStore.Add(new() { iGiftPackID = Pack, iSellable = 1, iPayType = 2, iPrice = 1, sPackItem = $"{Sabre};1" });
    });

    readonly TestPlayer edda;

    public ShopTests() => edda = new TestPlayer(world, "Edda");

    public void Dispose() => world.Dispose();

    [Fact]
    public void GoodsCostGoldAndDailyOnesAreBackTomorrow()
    {
        edda.Do.PurchaseMallRequest(new() { mallId = Good });
        Assert.Equal("txt_server_no_gold", edda.Map.Take<ProtoNoticeMessageResponse>().content);

        edda.Player.AddGold(10);
        edda.Do.PurchaseMallRequest(new() { mallId = Good });
        edda.Do.PurchaseMallRequest(new() { mallId = Good });
        Assert.Equal(1, edda.Map.Take<PurchaseMallResponse>().mallInfo.restrictNum);
        Assert.Equal("txt_server_limit_reached", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        Assert.Equal((6, 5), (edda.Player.Get<Purse>().Gold, edda.Player.Get<Belongings>().Pocket.Single().itemCount));

        edda.Do.GetShopInfoRequest(new());
        Assert.Equal(1, edda.Map.Take<GetShopInfoResponse>().mallList.Single(good => good.mallId == Good).restrictNum);
        world.Server.Clock.Start += TimeSpan.FromDays(1);
        world.Step(1);
        Assert.Equal(0, edda.Map.Take<GetShopInfoResponse>().mallList.Single(good => good.mallId == Good).restrictNum);
    }

    [Fact]
    public void APriceMovesOnSomeMorningsAndIsPaidAsItWasTold()
    {
        edda.Player.AddGold(1000);
        var prices = Enumerable.Range(0, 90).Select(_ =>
        {
            world.Server.Clock.Start += TimeSpan.FromDays(1);
            world.Step(1);
            edda.Do.RefreshShopPriceRequest(new());
            var told = edda.Map.Take<RefreshShopPriceResponse>().mallList.Single(good => good.mallId == Good).unitPrice;
            var gold = edda.Player.Get<Purse>().Gold;
            edda.Do.PurchaseMallRequest(new() { mallId = Good });
            Assert.Equal(told, gold - edda.Player.Get<Purse>().Gold);
            edda.Player.Get<Belongings>().Pocket.Clear();
            return told;
        }).ToList();
        Assert.Equal([3, 4, 5], prices.Distinct().Order());
        Assert.True(prices.Count(price => price == 4) > 60);
    }

    [Fact]
    public void TheFirstSupplyBoxIsThereAndTheNextOpensForGoldOrInTime()
    {
        edda.Do.ReceiveSupplyBoxRewardRequest(new() { supplyBoxId = Box });
        Assert.Equal("txt_server_box_closed", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        edda.Do.OpenSupplyBoxRequest(new() { supplyBoxId = Box });
        Assert.True(edda.Map.Take<OpenSupplyBoxResponse>().isSuccess);
        edda.Do.ReceiveSupplyBoxRewardRequest(new() { supplyBoxId = Box });
        var next = edda.Map.Take<ReceiveSupplyBoxRewardResponse>().supplyBoxInfo!;
        Assert.Equal((0, 60), (next.boxState, next.cdTime));
        Assert.Equal(Wood, edda.Player.Get<Belongings>().Pocket.Single().itemId);

        edda.Do.OpenSupplyBoxRequest(new() { supplyBoxId = Box });
        Assert.Null(edda.Map.Find<OpenSupplyBoxResponse>());
        world.Step(60);
        edda.Do.OpenSupplyBoxRequest(new() { supplyBoxId = Box });
        edda.Do.OpenSupplyBoxRequest(new() { supplyBoxId = Box });
        Assert.True(edda.Map.Take<OpenSupplyBoxResponse>().isSuccess);
        Assert.False(edda.Map.Take<OpenSupplyBoxResponse>().isSuccess);
    }

    [Fact]
    public void WhatIsSeenInAClosedBoxStaysInItAlsoWhenThereIsLessThanItHoldsRoomFor()
    {
        world.Tables.CSVSupplyBox[0].sRandItemsA = "11;12;13;14;15;16;17;18";
        world.Tables.CSVSupplyBox[0].iCountA = 9;
        var contents = Enumerable.Range(0, 3).Select(_ =>
        {
            edda.Do.RefreshShopSupplyBoxInfoRequest(new());
            var box = edda.Map.Take<RefreshShopSupplyBoxInfoResponse>().supplyBoxInfoList.Single();
            return string.Join(' ', box.itemList.Select(item => item.itemId));
        }).ToList();
        Assert.Equal(8, contents[0].Split(' ').Length);
        Assert.Single(contents.Distinct());
    }

    [Theory]
    [InlineData(new[] { 1, 2 }, 1)]
    [InlineData(new[] { 2 }, 0)]
    [InlineData(new[] { 1, 2, 2 }, 1)]
    [InlineData(new[] { 1, 3, 2 }, 0)]
    [InlineData(new[] { 1, 2, 1, 2, 1, 2, 1, 2, 1, 2, 1, 2 }, 5)]
    public void AnAdvertPaysOnceWhenItWasShownAndFiveTimesADay(int[] reports, int paid)
    {
        foreach (var report in reports)
        {
            edda.Player.Get<VitalState>().Stamina = 0;
            edda.Do.C2SGetAdvertisementReward(new() { id = 3, type = report });
        }

        Assert.Equal(paid, edda.Player.Get<ShopState>().Adverts.GetValueOrDefault(3));
    }

    [Fact]
    public void AGiftIsOfferedWhenItIsEarnedAndSoldOnce()
    {
        world.Tables.CSVGift.Add(
            new() { iGiftID = 4101, iGiftPrce = 2, iDuration = 60, iTriggeringconditions = 1, sTriggeringParam = "5" });
        edda.Do.TriggerGiftRequest(new() { giftId = 4101 });
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = 4101 });
        Assert.False(edda.Map.Take<TriggerGiftResponse>().isSuccess);
        Assert.Equal(0, edda.Player.Get<ShopState>().CouponsSpent);

        edda.Player.Get<RoleState>().Level = 5;
        foreach (var isFirst in new[] { true, false })
        {
            edda.Do.TriggerGiftRequest(new() { giftId = 4101 });
            Assert.Equal(isFirst, edda.Map.Take<TriggerGiftResponse>().isSuccess);
            edda.Ask.ProtoRechargeOrderRequest(new() { payForId = 4101 });
            Assert.Equal(2, edda.Player.Get<ShopState>().CouponsSpent);
        }
    }

    /// <summary>Neither a raid that the home has held against nor the one of the last offer earns another.</summary>
    [Fact]
    public void ARaidEarnsAnOfferOnceIfItTookSomething()
    {
        world.Tables.CSVGift.Add(new() { iGiftID = 4105, iGiftType = 2, iDuration = 60, iTriggeringconditions = 6 });
        foreach (var (isHeld, earns) in new[] { (true, false), (false, true), (true, false), (false, true) })
        {
            world.Step(1);
            edda.Player.Get<RaidState>().Records.Add(new() { Info = new() { isVictory = isHeld, destructionTime = world.Server.Clock.Now } });
            world.Step(1);
            edda.Do.TriggerGiftRequest(new() { giftId = 4105 });
            Assert.Equal(earns, edda.Map.Take<TriggerGiftResponse>().isSuccess);
        }
    }

    [Theory]
    [InlineData(1, 8)]
    [InlineData(3, 12)]
    [InlineData(99, CouponRules.Most)]
    public void TwoCouponsComeForEachDayUntilTheBookIsFull(int days, int coupons)
    {
        world.Server.Clock.Start += TimeSpan.FromDays(days);
        world.Step(1);
        Assert.Equal(coupons, edda.Map.Take<GetShopInfoResponse>().mallList.Single(count => count.mallId == CouponRules.CountId).restrictNum);
    }

    [Fact]
    public void AnOrderTakesCouponsAndIsRefusedWithoutThem()
    {
        edda.Player.Get<ShopState>().Coupons = 1;
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = Recharge });
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = Recharge });
        Assert.Equal(100, edda.Lobby.Take<ProtoRechargeOrderResponse>().order.rechargeVlue);
        Assert.Null(edda.Lobby.Find<ProtoRechargeOrderResponse>());
        Assert.Equal(Recharge, edda.Map.Take<ProtoRechargeOrderResultResponse>().payForId);
        Assert.Equal((60, 0), (edda.Player.Get<Purse>().Gold, edda.Player.Get<ShopState>().Coupons));
    }

    [Theory]
    [InlineData(8, 0)]
    [InlineData(9, 1)]
    public void AWeaponIsSoldFromTheLevelAtWhichItCanBeMade(int level, int sold)
    {
        edda.Player.Get<RoleState>().Level = level;
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = Pack });
        Assert.Equal(sold, edda.Player.Get<Belongings>().Pocket.Count(stack => stack.itemId == Sabre));
        Assert.Equal(sold, edda.Player.Get<ShopState>().CouponsSpent);
    }

    [Fact]
    public void APackForWhichThereIsNoRoomCostsNothing()
    {
        edda.Player.Get<RoleState>().Level = 9;
        new Bags(world.Server, edda.Player).Give(Wood, 100_000);
        edda.Ask.ProtoRechargeOrderRequest(new() { payForId = Pack });
        Assert.Equal(0, edda.Player.Get<ShopState>().CouponsSpent);
        Assert.Empty(edda.Player.Get<PostBox>().Mails);
    }
}
