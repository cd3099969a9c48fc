/*
 * Drives the black merchant's panel with mouse drags and clicks and compares what it shows and
 * sends with what the merchant asked for. Each test gives the player items on the server, tells
 * the client and runs briefly so that they arrive, then sets the merchant's wishes and opens the
 * panel. The wishes must be in NetData before the panel is opened. Requests are recorded from
 * before that point, so the sale can be read from them.
 */
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Server;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.Bag;

public sealed class MerchantTests
{
    const int Wood = 1000;
    const int Stone = 1005;

    [GameFact]
    public void Only_whole_lots_are_sold_and_what_is_taken_back_shows_again()
    {
        using var game = new GameDriver();
        game.Enter();
        var bags = new Bags(game.Server, game.Player);
        // Five wood cover one lot of three with two left over, while two stones fall short of a
        // lot of four.
        bags.Give(Wood, 5);
        bags.Give(Stone, 2);
        bags.Tell();
        game.Run(0.2);
        var sent = SentRequests.OnLogicLink();
        NetData.Instance.HomeBlackMerchant = new(new()
        {
            backItems = { new() { itemId = Wood, itemNum = 3, price = 7 }, new() { itemId = Stone, itemNum = 4, price = 9 } },
        });
        Bus.Post(UIMsg.MsgCode.OpenBlackmarketerPanel);

        void PutAside(int item, int lot) =>
            game.Hands.Drag(Hands.PixelOf(game.Reach($"PocketGrid/@{item}")), Hands.PixelOf(game.Reach($"BlackMarketItem{lot}/@{item}")));

        // The stones leave the pocket even though they are too few, but they are worth nothing:
        // the gold stays at 0 and the merchant refuses.
        PutAside(Stone, 2);
        game.Click("SellItemBtn");
        Assert.Equal(("0", "Not that one."), (game.TextOf("GoldLabel"), game.TextOf("TalkContent")));
        Assert.Null(game.Seen($"PocketGrid/@{Stone}"));

        PutAside(Wood, 1);
        // One lot is worth 7 and takes 3 of the 5 wood, so the pocket shows 2.
        Assert.Equal(("7", "2"), (game.TextOf("GoldLabel"), game.TextOf("PocketGrid/CellBox_1/ItemNumber")));
        game.Click("GetBackBtn");
        Assert.Equal(("0", "5"), (game.TextOf("GoldLabel"), game.TextOf("PocketGrid/CellBox_1/ItemNumber")));

        // Dragging the stones again works only because taking back has returned them to the
        // pocket. The sale that follows must leave them out and name the wood alone, with a count
        // of 3.
        PutAside(Stone, 2);
        PutAside(Wood, 1);
        game.Click("SellItemBtn");
        var sale = Assert.Single(sent.Of<ProtoBackBlackmarkItemRequest>());
        Assert.Equal((bags.Pocket.Items[0].itemSrl, 3), (sale.srl.Single(), sale.num.Single()));
    }

    [GameFact]
    public void Of_two_picks_the_more_worn_one_is_sold()
    {
        const int Pick = 2005;
        using var game = new GameDriver();
        game.Enter();
        var bags = new Bags(game.Server, game.Player);
        bags.Give(Pick, 2);
        // The worn pick is the last one in the pocket, so a panel that simply took the first match
        // would fail. The wear is set before Tell so that the client learns of it.
        var worn = bags.Pocket.Items.Last(static item => item.itemId == Pick);
        worn.equipAttr!.durabilityCurrent /= 4;
        bags.Tell();
        game.Run(0.2);
        var sent = SentRequests.OnLogicLink();
        NetData.Instance.HomeBlackMerchant = new(new() { backItems = { new() { itemId = Pick, itemNum = 1, price = 4 } } });
        Bus.Post(UIMsg.MsgCode.OpenBlackmarketerPanel);

        game.Click($"BlackMarketItem1/@{Pick}");
        game.Click("SellItemBtn");
        Assert.Equal([worn.itemSrl], Assert.Single(sent.Of<ProtoBackBlackmarkItemRequest>()).srl);
    }
}
