using Game.ServerCore.pb;
using Zell.GameData;

namespace Server.Tests;

public sealed class ItemTests : IDisposable
{
    static readonly string[] names = ["wood", "bread", "axe", "coat", "sack", "page", "wine", "trunk", "plaster"];

    readonly ServerWorld world = new(tables =>
    {
        ItemTypes[] kinds =
            [ItemTypes.Other, ItemTypes.Food, ItemTypes.Weapon, ItemTypes.Equip, ItemTypes.ExtraBag,
                ItemTypes.Exp, ItemTypes.Water, ItemTypes.ExtraBag, ItemTypes.Medicine];
        tables.CSVItemAll.AddRange(
            kinds.Select((kind, i) => new CSV.CSVItemAll { iItemID = Id(names[i]), iItemType = (int)kind, iMaxCount = 10 }));
        tables.CSVItemAll.Find(row => row.iItemID == Id("wine"))!.iUseLevel = 9;
        tables.CSVCharacter[0].iMaxHunger = 100;
        tables.CSVSupplyItem.AddRange(
            [new() { iSupplyID = Id("bread"), iAddHunger = 5 }, new() { iSupplyID = Id("wine") }, new() { iSupplyID = Id("plaster"), iAddHp = 5 }]);
        tables.CSVWeapon.Add(new() { iWeaponID = Id("axe"), iDurability = 5 });
        tables.CSVEquipment.Add(new() { iEquipID = Id("coat"), iEquipPos = WornAt.Torso });
        tables.CSVBagpack.AddRange([new() { iBagpackID = Id("sack"), iAddGrid = 2 }, new() { iBagpackID = Id("trunk"), iAddGrid = 3 }]);
        foreach (var made in (string[])["coat", "sack", "trunk"])
            tables.CSVDrawing.Add(new() { iDrawingID = Id(made), iItemID = Id(made), iListStuffIDs = [Id("wood")], iListStuffCounts = [1] });
        tables.CSVDiaryChapter.Add(new() { iChapterID = 1, iListTasks = [1, 2, 3] });
        tables.CSVDiaryTask.Add(new() { iTaskID = 1, iCompleteType = 2, iCompleteParameter1 = Id("coat"), iCompleteParameter2 = 1 });
        tables.CSVDiaryTask.Add(new() { iTaskID = 2, iCompleteType = 2, iCompleteParameter1 = Id("sack"), iCompleteParameter2 = 1 });
        tables.CSVDiaryTask.Add(new() { iTaskID = 3, iCompleteType = 2, iCompleteParameter1 = Id("axe"), iCompleteParameter2 = 1 });
        tables.CSVGlobalParam.RemoveAll(row => row.sKey == "PocketMaxGridNum");
        tables.CSVGlobalParam.Add(new() { sKey = "PocketMaxGridNum", sValue = "3" });
    });

    readonly TestPlayer edda;

    public ItemTests() => edda = new TestPlayer(world, "Edda");

    Belongings Own => edda.Player.Get<Belongings>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Whoever_stores_everything_keeps_a_tool_for_each_work()
    {
        // No crowbar fells a tree, and a fire axe does all that a hatchet does.
        const int Hatchet = 2000, Crowbar = 2020, FireAxe = 2045, Planks = 1100;
        using var valley = ServerWorld.WithContent();
        var ida = new TestPlayer(valley, "Ida");
        foreach (var line in (string[])["room:2:2:3:3", "build:4200:3:3", $"addItem:{Crowbar}", $"addItem:{Hatchet}", $"addItem:{Planks}:5"])
            valley.Server.Feature<GmLines>().Run(ida.Player, line);
        var pocket = ida.Player.Get<Belongings>().Pocket;
        pocket.Find(item => item.itemId == Hatchet)!.equipAttr!.durabilityCurrent /= 3;
        Assert.Equal([Hatchet, Crowbar], StoreAll());
        valley.Server.Feature<GmLines>().Run(ida.Player, $"addItem:{FireAxe}");
        valley.Server.Feature<GmLines>().Run(ida.Player, $"addItem:{Planks}:5");
        Assert.Equal([Crowbar, FireAxe], StoreAll());

        // A second click would lay the good axe beside the worn one, and nothing else.
        valley.Server.Feature<GmLines>().Run(ida.Player, $"addItem:{FireAxe}");
        pocket.Find(item => item.itemId == FireAxe)!.equipAttr!.durabilityCurrent /= 3;
        ida.Map.Forget();
        Assert.Equal([Crowbar, FireAxe], StoreAll());
        Assert.Equal("Stored: 1. Tools, dressings and food stay with you.", ida.Map.Take<ProtoNoticeMessageResponse>().content);

        IEnumerable<int> StoreAll()
        {
            var crate = ida.Player.Get<HomeState>().Buildings[^1];
            ida.Do.C2SHomeBoxInteraction(new() { resId = crate.buildSrl, type = (int)BoxInteraction.StoreAll });
            return pocket.Select(item => item.itemId).Order();
        }
    }

    [Fact]
    public void Whoever_stores_everything_lays_it_with_its_like_and_the_rest_where_he_stands()
    {
        const int Iron = 1020, Planks = 1100, Clay = 1015;
        using var valley = ServerWorld.WithContent();
        var ida = new TestPlayer(valley, "Ida");
        Run("room:2:2:3:3", "build:4200:3:3", $"addItem:{Iron}:5");
        var boxes = ida.Player.Get<HomeState>().Buildings;
        var first = boxes[^1];
        Store(first);
        Run("build:4200:2:3", $"addItem:{Iron}:2", $"addItem:{Planks}:3");
        var second = boxes[^1];
        second.deptFunction!.inventory.Add(new() { itemSrl = 1, itemId = Clay, itemCount = 1 });
        Store(second);
        Assert.Equal([(Iron, 7)], ContentOf(first));
        Assert.Equal([(Clay, 1), (Planks, 3)], ContentOf(second));

        // An empty box is begun with whatever is laid into it.
        Run("build:4200:4:3", $"addItem:{Iron}:2");
        Store(boxes[^1]);
        Assert.Equal([(Iron, 2)], ContentOf(boxes[^1]));

        void Run(params string[] lines) => Array.ForEach(lines, line => valley.Server.Feature<GmLines>().Run(ida.Player, line));
        void Store(ProtoHomeBuilding box) =>
            ida.Do.C2SHomeBoxInteraction(new() { resId = box.buildSrl, type = (int)BoxInteraction.StoreAll });
        static IEnumerable<(int Id, int Count)> ContentOf(ProtoHomeBuilding box) =>
            box.deptFunction!.inventory.Select(static stack => (stack.itemId, stack.itemCount)).Order();
    }

    /// <summary>Belongings are "pocket|bag|belt|worn"; a request names stacks by their number in that text, from 1.</summary>
    [Theory]
    [InlineData("bread2|||", "use 1 in 1", "bread1|||")]
    [InlineData("||bread1|", "use 1 in 6", "|||")]
    [InlineData("wood1|bread3|bread1|sack1", "use 3 in 6", "wood1||bread3|sack1")]
    [InlineData("bread3||bread2|", "use 2 in 6", "bread3||bread1|")]
    [InlineData("wood2|||", "use 1 in 1", null)]
    [InlineData("wine2|||", "use 1 in 1", null)]
    [InlineData("bread2|||", "use 1 in 2", null)]
    [InlineData("wood2 bread1|||", "delete 1 in 1", "bread1|||")]
    [InlineData("||bread3|", "delete 1 in 6", "|||")]
    [InlineData("wood2|||", "delete 7 in 1", null)]
    [InlineData("|||coat1", "throw 3", "|||")]
    [InlineData("|wood1||sack1", "throw 7", null)]
    [InlineData("wood4 wood3|||", "merge 1 in 1 onto 2 in 1", "wood7|||")]
    [InlineData("wood6|wood7||sack1", "merge 1 in 1 onto 2 in 2", "wood3|wood10||sack1")]
    [InlineData("wood4|||", "merge 1 in 1 onto 1 in 1", null)]
    [InlineData("axe1 axe1|||", "merge 1 in 1 onto 2 in 1", null)]
    [InlineData("wood4|bread1||sack1", "move 1 in 1 onto 2 in 2", "bread1|wood4||sack1")]
    [InlineData("wine2 bread3||bread1|", "move 1 in 1 onto 3 in 6", "bread4||wine2|")]
    [InlineData("wood4|||", "move 1 in 1 onto 0 in 2", null)]
    [InlineData("wood4|||", "move 1 in 1 onto 0 in 6", null)]
    [InlineData("wood4||bread1|", "move 2 in 6 onto 1 in 1", null)]
    [InlineData("wood5|||", "split 1 in 1", "wood3 wood2|||")]
    [InlineData("wood5 axe1 axe1|||sack1", "split 1 in 1", "wood3 axe1 axe1|wood2||sack1")]
    [InlineData("wood5 axe1 axe1|||", "split 1 in 1", null)]
    [InlineData("wood1||bread5|", "split 2 in 6", "wood1 bread2||bread3|")]
    [InlineData("axe1 axe1 axe1|wood1|bread5|sack1", "split 5 in 6", "axe1 axe1 axe1|wood1 bread2|bread3|sack1")]
    [InlineData("|||coat1", "takeOff 3 into 1", "coat1|||")]
    [InlineData("axe1 axe1 axe1|||coat1", "takeOff 3 into 1", null)]
    [InlineData("|||coat1", "takeOff 3 into 6", null)]
    [InlineData("|||sack1", "takeOff 7 into 2", null)]
    [InlineData("|wood1||sack1", "takeOff 7 into 1", null)]
    [InlineData("coat1|||", "wear 1 in 1 at 2", null)]
    [InlineData("|sack1||sack1", "wear 1 in 2 at 7", null)]
    [InlineData("wood1 axe1|||", "make sack", "axe1|||sack1")]
    [InlineData("wood3 axe1 axe1|||", "make sack", "wood2 axe1 axe1|||sack1")]
    [InlineData("wood2 axe1|||", "make coat", "wood1 axe1|||coat1")]
    [InlineData("wood2 axe1|||coat1", "make coat", "wood1 axe1 coat1|||coat1")]
    [InlineData("wood3 axe1|axe1 bread1||sack1", "make trunk", "wood2 axe1 sack1|axe1 bread1||trunk1")]
    [InlineData("wood3 axe1 axe1|axe1 bread1||sack1", "make trunk", "wood2 axe1 axe1|axe1 bread1 sack1||trunk1")]
    [InlineData("wood3 axe1|bread1||trunk1", "make sack", "wood2 axe1 sack1|bread1||trunk1")]
    [InlineData("wood3 axe1 axe1|||coat1", "make coat", null)]
    [InlineData("wood3|wood1||sack1", "make coat", "wood3|||sack1 coat1")]
    [InlineData("wood1|wood3||sack1", "make coat", "|wood3||sack1 coat1")]
    public void A_request_changes_what_it_names_or_is_refused_aloud(string before, string request, string? after)
    {
        Prepare(before);
        Send(request.Split(' '));
        var isRefused =
            edda.Map.Find<ProtoNoticeMessageResponse>() is not null || edda.Map.Find<ProtoUpdatePocketResponse>() is { inventory: [] };
        IEnumerable<ProtoInventoryItem>[] places = [Own.Pocket, Own.ExtraBag, Own.Belt, Own.Worn.Values];
        var now = string.Join('|', places.Select(place => string.Join(' ', place.Select(item => names[item.itemId - 1] + item.itemCount))));
        Assert.Equal((after ?? before, after is null), (now, isRefused));
    }

    [Fact]
    public void A_gift_code_pays_once_however_it_is_written()
    {
        const int Tin = 1210;
        using var valley = ServerWorld.WithContent();
        var ida = new TestPlayer(valley, "Ida");
        foreach (var code in new[] { "WHERRY", " ferry ", "FERRY" })
            ida.Do.ProtoPlayerUseGiftCodeRequest(new() { code = code });
        Assert.Equal(1, new Bags(valley.Server, ida.Player).CountOf(Tin));
    }

    [Fact]
    public void What_is_given_joins_its_like_in_either_bag_before_it_takes_a_slot()
    {
        Prepare("bread1|wood8||sack1");
        new Bags(world.Server, edda.Player).Give(Id("wood"), 5);
        Assert.Equal((10, 3), (Own.ExtraBag[0].itemCount, Own.Pocket[1].itemCount));
    }

    [Fact]
    public void Full_bags_leave_the_belt_more_of_what_hangs_there()
    {
        Prepare("axe1 axe1 axe1||bread2|");
        var bags = new Bags(world.Server, edda.Player);
        Assert.True(bags.GiveAll([new() { itemId = Id("bread"), itemCount = 1 }]));
        Assert.Equal((3, 1), (Own.Belt[0].itemCount, bags.Give(Id("wood"), 1)));
    }

    [Fact]
    public void Full_bags_leave_an_empty_belt_a_dressing_and_nothing_else()
    {
        Prepare("axe1 axe1 axe1|||");
        var bags = new Bags(world.Server, edda.Player);
        Assert.Equal((2, 0, 1), (bags.Give(Id("bread"), 2), bags.Give(Id("plaster"), 2), bags.Give(Id("axe"), 1)));
        Assert.Equal((Id("plaster"), 2), (Own.Belt[0].itemId, Own.Belt[0].itemCount));
    }

    [Fact]
    public void Whoever_has_used_up_what_hung_on_his_belt_hangs_the_next_of_it_there()
    {
        Prepare("wood1||bread1|");
        Send(["use", "2", "in", "6"]);
        var bags = new Bags(world.Server, edda.Player);
        bags.Give(Id("wood"), 1);
        bags.Give(Id("bread"), 2);
        Assert.Equal((Id("bread"), 2, 1), (Own.Belt[0].itemId, Own.Belt[0].itemCount, Own.Pocket.Count));
    }

    [Theory]
    [InlineData("coat", WornAt.Torso, 1)]
    [InlineData("trunk", WornAt.ExtraBag, 2)]
    [InlineData("axe", WornAt.Weapon, 3)]
    public void Who_wears_found_gear_need_not_make_it_or_a_smaller_bag_for_the_diary(string found, int place, int task)
    {
        Prepare($"{found}1|||");
        Assert.Empty(edda.Player.Get<DiaryState>().Counts);
        Send(["wear", "1", "in", "1", "at", $"{place}"]);
        Assert.Equal([(task, 1)], edda.Player.Get<DiaryState>().Counts.Select(static pair => (pair.Key, pair.Value)));
    }

    [Theory]
    [InlineData("|||axe1", true)]
    [InlineData("axe1|||axe1", false)]
    public void Who_has_something_that_is_nearly_worn_out_and_no_other_is_told_once_what_the_red_sign_means(string things, bool isTold)
    {
        Prepare(things);
        Wait(2);
        Assert.False(Hears());
        Own.Worn.Values.First().equipAttr = new() { durabilityCurrent = 150 };
        Wait(6);
        Assert.Equal(isTold, Hears());
        edda.Map.Forget();
        Wait(6);
        Assert.False(Hears());

        void Wait(int seconds)
        {
            for (var i = 0; i < seconds; i++)
                world.Step(1);
        }

        bool Hears() => edda.Map.Find<ProtoNoticeMessageResponse>() is { content: "txt_server_nearly_worn" };
    }

    [Theory]
    [InlineData(95, true)]
    [InlineData(98, true)]
    [InlineData(99, false)]
    [InlineData(100, false)]
    public void Bread_that_would_fill_by_five_keeps_while_hardly_any_of_it_would_do_good(int hunger, bool isEaten)
    {
        Prepare("bread2|||");
        edda.Player.Get<VitalState>().Hunger = hunger;
        Send(["use", "1", "in", "1"]);
        Assert.Equal((isEaten ? 1 : 2, isEaten ? 100 : hunger), (Own.Pocket[0].itemCount, edda.Player.Get<VitalState>().Hunger));
        Assert.Equal(isEaten, edda.Map.Find<ProtoNoticeMessageResponse>() is null);
    }

    static int Id(string name) => Array.IndexOf(names, name) + 1;

    void Prepare(string belongings)
    {
        Own.LastSerial = 0;
        edda.Player.Get<VitalState>().Hunger = 0;
        var places =
            belongings.Split('|').Select(place => place.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Stack).ToList()).ToArray();
        Own.Pocket = places[0];
        Own.ExtraBag = places[1];
        Own.Belt = places[2];
        Own.Worn = places[3].ToDictionary(item => item.itemId == Id("coat") ? WornAt.Torso : WornAt.ExtraBag);
        edda.Map.Forget();
    }

    ProtoInventoryItem Stack(string text, int slot)
    {
        var name = string.Concat(text.Where(char.IsLetter));
        return new() { itemSrl = Own.NewSerial(), itemId = Id(name), itemCount = int.Parse(text[name.Length..]), equipLoc = slot };
    }

    void Send(string[] words)
    {
        int At(int index) => int.Parse(words[index]);
        Action send = words[0] switch
        {
            "use" => () => edda.Do.ProtoUseItemRequest(new() { itemSrl = At(1), inventoryType = At(3) }),
            "delete" => () => edda.Do.ProtoDelItemRequest(new() { itemSrl = At(1), inventoryType = At(3) }),
            "split" => () => edda.Do.ProtoTakeDownItemRequest(new() { itemSrl = At(1), inventoryType = At(3) }),
            "throw" => () => edda.Do.ProtoDelEquipRequest(new() { equipPos = At(1) }),
            "takeOff" => () => edda.Do.ProtoUnWearEquipRequest(new() { equipPos = At(1), inventoryType = At(3) }),
            "wear" => () => edda.Do.ProtoWearEquipRequest(new() { itemSrl = At(1), inventoryType = At(3), equipPos = At(5) }),
            "make" => () => edda.Do.ProtoMakeItemRequest(new() { drawingId = Id(words[1]) }),
            "merge" => () => edda.Do.ProtoMergeItemRequest(
                new() { srcItemSrl = At(1), srcInventoryType = At(3), destItemSrl = At(5), destInventoryType = At(7) }),
            _ => () => edda.Do.ProtoExchangeItemRequest(
                new() { itemSrl = At(1), scrInventoryType = At(3), destItemSrl = At(5), destInventoryType = At(7) }),
        };
        send();
    }
}
