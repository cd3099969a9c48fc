/*
 * Plays a client against a served game and checks that both agree on items, mails, settings and
 * levels. The constructor completes the table rows before LocalData reads them, then enters the
 * game and waits for the player's state. Tests send requests through Requests or change the
 * server's side through Other, and then wait with Until for the client's copy, Me, to catch up,
 * because an answer is not there when the sending call returns.
 */
using Engine;
using Game.ServerCore.pb;
using Game.Tests.Net;
using Server;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Game.Tests.State;

/// <summary>A player and the server that keeps what he owns.</summary>
public sealed class BelongingsTests : IDisposable
{
    const int Oar = 2010;
    const int Stone = 11;
    const int Bread = 12;
    const int Hat = 13;
    const int Rucksack = 14;

    readonly ServedGame game = new();

    public BelongingsTests()
    {
        var tables = game.Tables;
        // Four pocket slots and stacks of 20 fix the numbers in the tests: 80 stones fill the
        // pocket.
        tables.CSVGlobalParam.Add(new() { sKey = "PocketMaxGridNum", iType = 1, sValue = "4" });
        tables.CSVItemAll.AddRange(
        [
            new() { iItemID = Oar, iItemType = 5, iMaxCount = 1 },
            new() { iItemID = Stone, iItemType = 1, iMaxCount = 20 },
            new() { iItemID = Bread, iItemType = 10, iMaxCount = 5 },
            new() { iItemID = Hat, iItemType = 4, iMaxCount = 1 },
            new() { iItemID = Rucksack, iItemType = 13, iMaxCount = 1 },
        ]);
        tables.CSVWeapon.Add(new() { iWeaponID = Oar, iDurability = 40, iDamage = 12 });
        tables.CSVEquipment.Add(new() { iEquipID = Hat, iEquipPos = 2, iArmor = 5, iDurability = 20 });
        tables.CSVBagpack.Add(new() { iBagpackID = Rucksack, iAddGrid = 3 });
        tables.CSVSupplyItem.Add(new() { iSupplyID = Bread, iAddHunger = 20 });
        tables.CSVCharacter[0].iMaxHunger = 100;
        // The rows have to be complete here, since Initialize loads the tables that the login and
        // the tests rely on.
        World.Current.Get<ConfigFiles>().BuiltInTables = tables.Write;
        LocalData.Instance.Initialize();
        game.EnterGame();
        game.Until(() => NetData.Instance.MainPlayerData is not null, "the player's state");
    }

    /// <summary>
    /// Read anew at each use, because logging in again replaces the object.
    /// </summary>
    static MainPlayerInfo Me => NetData.Instance.MainPlayerData!;

    static LogicSender Requests => NetworkManager.Instance.MapProxy!;

    /// <summary>
    /// The server's side of the same player as Me. It is looked up at each use, also after a
    /// restart, and Single throws unless the server has exactly one player.
    /// </summary>
    Player Other => game.Server.Players.All.Single();

    public void Dispose() => game.Dispose();

    [GameFact]
    public void What_a_player_has_is_there_again_after_a_restart()
    {
        Assert.Equal(("Edda", 100, Oar), (Me.Name, Me.CurHP, IdAt(1)));
        Assert.Equal((40, 12), (((NetWeaponItem)Me.GetEquipSlot(1)!.WearingItem!).CurDurability, Me.Attr[EAttrType.Atk]));
        // 30 stones exceed one stack and become 20 and 10.
        Give((Hat, 1), (Rucksack, 1), (Stone, 30));
        Assert.Equal("13*1 14*1 11*20 11*10", Show(Me.Inventory!.Pocket));

        Wear(Hat, 2);
        Assert.Equal(5, Me.Attr[EAttrType.Def]);
        Wear(Rucksack, 7);
        // 30 + 55 = 85 stones: the pocket takes 80, and the last 5 go to the extra bag, whose
        // three slots come from the rucksack just put on.
        Give((Stone, 55));
        Assert.Equal(("11*20 11*20 11*20 11*20", "11*5 . ."), (Show(Me.Inventory.Pocket), Show(Me.Inventory.ExtraBag)));
        Other.AddGold(40);
        PostOffice.Deliver(game.Server, Other, "Parcel", "From the ferry.", new ProtoBaseItem { itemId = Bread, itemCount = 2 });
        game.Until(() => NetData.Instance.Mails!.UnreadCount == 1, "the mail");

        game.RestartServer();
        // Old messages and the old state both have to go. Otherwise the wait below would end at
        // once with the state from before the restart, and an earlier message could satisfy the
        // last check.
        game.Messages.Clear();
        NetData.Instance.MainPlayerData = null;
        game.LogIn();
        game.Until(() => NetData.Instance.MainPlayerData is not null, "the player's state");
        Assert.Equal((Oar, Hat, Rucksack, 40), (IdAt(1), IdAt(2), IdAt(7), Me.GGold));
        Assert.Equal(("11*20 11*20 11*20 11*20", "11*5 . ."), (Show(Me.Inventory!.Pocket), Show(Me.Inventory.ExtraBag)));
        Assert.Equal("Parcel", NetData.Instance.Mails!.MailInfoList.Single().MailTitle);
        Assert.True(game.Has(UIMsg.MsgCode.ShowMapReconnecting));
    }

    [GameFact]
    public void Stacks_are_split_moved_and_arranged_as_the_player_asks()
    {
        Give((Stone, 9), (Bread, 3));
        var stone = Serial(Stone);
        var bread = Serial(Bread);
        Requests.ProtoTakeDownItemRequest(new() { itemSrl = stone, inventoryType = 1 });
        game.Until(() => game.Has(UIMsg.MsgCode.CheckSplitPocketItem), "the split");
        // 9 stones are split into 5 and 4, and the new stack takes the first free slot.
        Assert.Equal("11*5 12*3 11*4 .", Show(Me.Inventory!.Pocket));

        // The exchange happens on the client first, and the request then tells the server the
        // order. Waiting for slot 3 on the server makes sure that the arranging starts from the
        // new order.
        Me.Inventory.PocketExchange(0, 3);
        Requests.ProtoSequenceInventoryRequest(Me.Inventory.CreateSequencePocketRequest());
        game.Until(() => Other.Get<Belongings>().Pocket[0].equipLoc == 3, "the order of the slots");
        Requests.PBBagArrangeRequest(new() { inventoryType = 1 });
        game.Until(() => Show(Me.Inventory.Pocket) == "11*9 12*3 . .", "one stack of each kind");

        // The serial was taken before the stones were split and the pocket arranged, and it still
        // names the bread.
        Requests.ProtoExchangeItemRequest(new() { itemSrl = bread, scrInventoryType = 1, destInventoryType = 6 });
        game.Until(() => IdAt(6) == Bread, "bread on the belt");
        // 50 + 20 = 70 stays below the maximum of 100, so the meal shows in full.
        game.Server.Players.All.Single().Get<VitalState>().Hunger = 50;
        Requests.ProtoUseSupplyEquipRequest(new() { equipPos = 6 });
        game.Until(() => Me.CurHunger == 70, "a meal");
        Assert.Equal(2, ((NetItem)Me.GetEquipSlot(6)!.WearingItem!).ItemCount);
        Assert.Equal("11*9 . . .", Show(Me.Inventory.Pocket));
    }

    [GameFact]
    public void Mails_bring_things_as_long_as_there_is_room()
    {
        game.Server.Switches.Delay = 0.1;
        // 100 stones would need five slots, so this mail cannot be emptied; the 80 of the next one
        // fit exactly.
        PostOffice.Deliver(game.Server, Other, "Parcel", "", new ProtoBaseItem { itemId = Stone, itemCount = 100 });
        PostOffice.Deliver(game.Server, Other, "Letter", "", new ProtoBaseItem { itemId = Stone, itemCount = 80 });
        game.Until(() => NetData.Instance.Mails!.UnreadCount == 2, "the mails");
        Requests.ProtoAchiveEmailItemRequest(new() { emailId = 1 });
        game.Until(() => game.Has(UIMsg.MsgCode.ShowTipMsg), "the tip that there is no room");
        Requests.ProtoAchiveEmailItemRequest(new() { emailId = 2 });
        // Asking twice for the same mail must not bring its things twice: the count ends at 80,
        // and only mail 1 is still unread.
        Requests.ProtoAchiveEmailItemRequest(new() { emailId = 2 });
        game.Until(() => game.Has(UIMsg.MsgCode.ObtainMailAwardSuccess), "the things");
        Assert.Equal((80, 1), (Me.Inventory!.GetUsableItemCount(Stone), NetData.Instance.Mails!.UnreadCount));
        Requests.ProtoRemoveEmailRequest(new() { emailId = 2 });
        game.Until(() => game.Has(UIMsg.MsgCode.DelMailSuccess), "the mail's end");
    }

    [GameFact]
    public void Settings_last_and_levels_rise()
    {
        Requests.ProtoSetSystemSettigRequest(new() { type = NetOptions.GQuality_ID, value = 1 });
        game.Until(() => NetData.Instance.Options!.gQuality == NetOptions.GraphicQuality.Low, "the new setting");
        Assert.Equal((0, true), (Quality.Current.Level, NetData.Instance.Options!.playBGM));

        game.Server.Tables.CSVLevel[0].lExp = 50;
        game.Server.Tables.CSVLevel.Add(new() { iLevel = 2, lExp = 150 });
        // 60 points pay the 50 of level 1 and leave 10 for level 2.
        Other.AddExperience(game.Server, 60);
        game.Until(() => Me.Level == 2, "the new level");
        Assert.Equal(10, Me.CurExp);
        Assert.True(((PlayerLevelUp)game.Messages.Last(message => message.Code == UIMsg.MsgCode.UpdatePlayerLevel).Data!).IsLevelUp);
    }

    static int IdAt(int position) => Me.GetEquipmentSlotItemId(position);

    static long Serial(int itemId) => Me.Inventory!.GetUsableItem(itemId)!.ItemSrl;

    /// <summary>Writes items with their counts, and dots for empty slots.</summary>
    static string Show(NetInvenBox box) => string.Join(' ', Enumerable.Range(0, box.GetMaxCount())
        .Select(slot => box.GetItemByIdx(slot) is { } item ? $"{item.csvData.iItemID}*{item.ItemCount}" : "."));

    /// <summary>
    /// Fills the bags on the server, tells the client once and waits until both count the same
    /// number of the last item. At least one thing has to be passed, because the last one is looked
    /// up by index.
    /// </summary>
    void Give(params (int Item, int Count)[] things)
    {
        var bags = new Bags(game.Server, Other);
        foreach (var (item, count) in things)
            Assert.Equal(0, bags.Give(item, count));
        bags.Tell();
        game.Until(() => Me.Inventory!.GetUsableItemCount(things[^1].Item) == bags.CountOf(things[^1].Item), "what the server gave");
    }

    /// <summary>
    /// Takes the item from the pocket if it lies there and from the extra bag otherwise. The player
    /// must own exactly one, because the wait ends only when it is worn and none is left in the
    /// bags.
    /// </summary>
    void Wear(int itemId, int position)
    {
        var container = Me.Inventory!.GetPocketItemId(itemId).Count > 0 ? InventoryTypes.CharacterPocket : InventoryTypes.CharacterExtraBag;
        Requests.ProtoWearEquipRequest(new() { itemSrl = Serial(itemId), equipPos = position, inventoryType = (int)container });
        game.Until(() => IdAt(position) == itemId && Me.Inventory.GetUsableItemCount(itemId) == 0, $"item {itemId} worn");
        // The wait covers the slot and the bags but not the attributes, which a caller may check
        // next, so some more time passes here.
        game.Run(0.1);
    }
}
