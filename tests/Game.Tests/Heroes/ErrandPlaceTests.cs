using Server;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.Heroes;

public sealed class ErrandPlaceTests
{
    const int Second = 2, Price = 40;

    /// <summary>The valley's places cost nothing, so one of them gets a price here.</summary>
    [GameFact]
    public void A_place_for_errands_that_has_a_price_is_bought_once_there_is_gold_for_it()
    {
        using var game = new GameDriver();
        game.Server.Tables.CSVHeroTaskPos.Where(row => row.iID >= Second).ToList().ForEach(static row => row.iInitUnlock = 0);
        game.Server.Tables.CSVHeroTaskPos.Single(row => row.iID == Second).iUnlockGold = Price;
        game.Enter();
        LocalData.Instance.HeroTaskPos[Second].iUnlockGold = Price;
        var purse = game.Player.Get<Purse>();
        Gm("level:5");
        Gm("hero:1");
        Gm("hero:2");
        Gm($"gold:{Price - 1}");
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.OpenHeroPanel));
        game.Click("HeroTab2");
        Buy();
        game.Until(() => game.Seen("\"You haven't enough gold rings.\"") is not null, "the refusal");

        Gm($"gold:{Price}");
        Buy();
        game.Until(() => purse.Gold == 0, "the purchase");
        Assert.Equal(1, game.Player.Get<Roster>().BoughtPlaces);
        game.Until(() => game.Seen("HeroTaskItem#2/NoTask") is not null, "the place");

        void Gm(string line)
        {
            game.Server.Feature<GmLines>().Run(game.Player, line);
            game.Run(0.5);
        }

        void Buy()
        {
            game.Click("HeroTaskItem#2/Button");
            game.Click("btn_buy");
        }
    }
}
