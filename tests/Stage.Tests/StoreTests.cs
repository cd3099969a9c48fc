using Engine;
using Game.ServerCore.pb;
using SDK;
using Stage.Driving;
using Zell;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.UI;
using GiftState = Zell.GameData.NetTimeLimitGiftStateData.GiftState;

namespace Stage.Tests;

/// <summary>The rules of the store, its gifts and the outside services that no journey comes by.</summary>
public sealed class StoreTests : IDisposable
{
    const int Handful = 4001;
    const int LevelGift = 4101;
    const int RoofGift = 4102;

    /// <summary>Seconds after which a player who has logged in is shown an offer.</summary>
    const int Settling = 181;

    readonly GameDriver game = new();

    public StoreTests() => game.Enter();

    static NetData State => NetData.Instance;

    static ServiceEvent LastOf(ServiceLog service, string name) => service.Events.Last(told => told.Name == name);

    public void Dispose() => game.Dispose();

    [GameFact]
    public void A_payment_goes_through_the_platform_and_is_told_to_the_services()
    {
        App.StandInPlatform.Install("edda");
        GameDefine.LoginSDK = true;
        SdkMgr.Instance.Init(new() { OpenSDK = true, OpenShuShuSDK = true, OpenReLiSDK = true }, World.Current.Scenes.Find<Init>()!);
        game.Run(1);
        game.World.Forget();
        ShuShuSDKMgr.Instance.Login();
        var gold = State.MainPlayerData!.GGold;
        StoreOpening.Ask(NetStoreTabs.TabRecharge);
        game.Click("StoreItem#2/StoreBg");
        game.Click("MsgBoxYesNo/btn_yes");
        game.Until(() => AttributionService.Current.Events.Count == 2 && State.MainPlayerData.GGold == gold + 55, "gold and reports");

        // The bridge logs its calls as errors.
        game.World.Forget();

        var bought = LastOf(AttributionService.Current, "purchase").Values;
        Assert.Equal(["A pocketful", 5f, true], new[] { bought["product_name"], bought["amount"], bought["is_paid"] });
        var tracked = LastOf(AnalyticsService.Current, "pay_order_pop").Values;
        Assert.Equal(["Edda", 1], new[] { tracked["role_name"], tracked["level"] });
        Assert.Contains(AnalyticsService.Duration, tracked);

        ShuShuSDKMgr.Instance.Logout();
        ShuShuSDKMgr.Instance.Track("change_account");
        Assert.DoesNotContain("role_name", LastOf(AnalyticsService.Current, "change_account").Values);
    }

    [GameTheory]
    [InlineData(3000, "success")]
    [InlineData(0, "failed")]
    public void The_other_phone_has_its_own_word_for_paid(int state, string status)
    {
        ReLiSDKManager.Instance.Init(true);
        var phone = new IosSDK { PayData = """{"ProductOrderNo":"1","Amount":"6.5"}""" };
        phone.AnalysisSdkMsg($$"""{"eventID":"Pay","state":"{{state}}","msg":"No purse"}""");
        Assert.Equal(status, LastOf(AttributionService.Current, "order").Values["status"]);
        game.Run(1);
        Assert.Equal(state == 0, game.Seen("\"No purse\"") is not null);
    }

    [GameTheory]
    [InlineData("Logout", "1", true)]
    [InlineData("Cancel", "1", true)]
    [InlineData("Init", "2", true)]
    [InlineData("Init", "1", false)]
    [InlineData("Logout", "no number", false)]
    public void The_other_phone_logs_in_and_out(string answer, string state, bool logsOut)
    {
        var phone = new IosSDK();
        var platform = SdkMgr.Instance;
        phone.AnalysisSdkMsg("""{"eventID":"Login","state":1,"userId":"edda","token":"key"}""");
        Assert.Equal(("IOS", "edda"), (platform.ChannelId, platform.PushRegisterId));
        phone.AnalysisSdkMsg($$"""{"eventID":"{{answer}}","state":"{{state}}"}""");
        game.World.Forget();

        Assert.Equal(logsOut ? "" : "edda", platform.PushRegisterId);
    }

    [GameFact]
    public void A_long_advert_is_no_time_out_and_an_interrupted_one_leaves_nothing_waiting()
    {
        game.Player.Get<Server.VitalState>().Stamina = 1;
        ToBidSdkMgr.Instance.LoadRecoverStamina(new AnswerCallback(() => Assert.Fail("It was still waiting")));
        game.Run(1);
        game.Seen("AdvertPostcard")!.Destroy();
        game.Run(1);
        Assert.False(NetworkManager.Instance.Awaits<S2CGetAdvertisementReward>());

        ToBidSdkMgr.Instance.LoadRecoverStamina();
        game.Seen("AdvertPostcard")!.Get<AdvertPostcard>()!.Enabled = false;
        var overtime = $"\"{LocalData.Instance.GetString("txt_net_wait_overtime")}\"";
        for (var second = 0; second < 20; second++)
        {
            game.Run(1, 0.1f);
            Assert.Null(game.Seen(overtime));
        }

        game.Seen("AdvertPostcard")!.Get<AdvertPostcard>()!.Enabled = true;
        game.Run(1);
    }

    [GameFact]
    public void The_receipt_for_coupons_unlocks_nothing_that_waits_for_its_answer()
    {
        var network = NetworkManager.Instance;
        network.LoginProxy!.ProtoRechargeOrderRequest(new() { payForId = Handful });
        network.Ask<ProtoPlayLuckDrawResponse>(new AnswerCallback(() => { }), _ => { });
        game.Until(() => game.Seen("\"Stamps left: 5\"") is not null, "the receipt");

        Assert.True(network.Awaits<ProtoPlayLuckDrawResponse>());
    }

    [GameFact]
    public void Answers_that_nobody_waits_for_never_open_the_store()
    {
        CharacterGoldCtrl.OpenGoldTab();
        game.Reach("StorePanel/BtnClose");
        CharacterGoldCtrl.AwakeRequestGoods();
        Bus.Post(UIMsg.MsgCode.ShowStoreListByType, NetStoreTabs.TabMarket);
        game.Seen("StorePanel/BtnClose")!.Get<Button>()!.Clicked!();
        game.Run(1);
        Assert.Null(game.Seen("StorePanel"));
    }

    [GameFact]
    public void Goods_that_were_bought_beyond_their_limit_are_sold_out()
    {
        // By then the server has told the first morning's goods.
        game.Run(3);
        State.NetStoreData!.RefreshNumData([new() { mallId = 1034, restrictNum = 4 }]);
        Bus.Post(UIMsg.MsgCode.OnOpenStore, NetStoreTabs.TabMarket, NetStoreTabData.StoreTab_1);
        game.Click("PromotionItem/@1055/^/clickBtn");
        game.Click("buyButton");
        Assert.Equal("More when the sun rises", game.TextOf("remainNum"));
        game.Until(() => game.Seen("\"That was the last one.\"") is not null, "a word about it");
    }

    [GameFact]
    public void The_gift_that_is_new_is_chosen_after_a_wave_and_the_panel_goes_with_the_last_one()
    {
        var now = game.Server.Clock.Now + Settling * 1000;
        var gifts = State.NetAllTimeLimitGiftStateData = new([new() { giftId = LevelGift, triggerTime = now - 86_375_000 }]);
        game.Server.Clock.Advance(Settling);
        gifts.CheckTrriggerCondition();
        gifts.OnTriggerGiftResponse(new() { giftId = RoofGift, triggerTime = now - 86_372_000 });
        State.ZWaveState = new(new() { startTime = now - Settling * 1000 });
        game.Run(10.2);
        Assert.Null(game.Seen("TimeLimitGiftPanel"));

        // A note has told of the late. Nothing is offered before he has had a moment to himself.
        State.ZWaveState = null;
        game.Run(10.2);
        Assert.Equal(("From under the counter", "Under one roof"), (game.TextOf("GiftTabItemPre/Name"), game.TextOf("GiftName")));
        game.Until(() => game.Seen("TimeLimitGiftPanel") is null, "the end of both offers", 10, 0.1f);
        Assert.Equal(GiftState.GiftInvalid, gifts.GetGiftState(RoofGift));
    }

    [GameFact]
    public void A_gift_that_ran_out_before_it_was_shown_opens_no_panel()
    {
        var gifts = State.NetAllTimeLimitGiftStateData = new([]);
        game.Server.Clock.Advance(Settling);
        gifts.CheckTrriggerCondition();
        gifts.OnTriggerGiftResponse(new() { giftId = RoofGift, triggerTime = game.Server.Clock.Now - 86_401_000 });
        game.Stepped += _ => Assert.Null(game.Seen("TimeLimitGiftPanel"));
        game.Run(11);
    }

    [GameFact]
    public void A_weapon_tells_its_values()
    {
        var text = StoreItemController.Describe(LocalData.Instance.ItemAll[2045]);
        Assert.Matches(@"\n\n.*\d+.*\n.*\d\.\d\d", text);
    }
}
