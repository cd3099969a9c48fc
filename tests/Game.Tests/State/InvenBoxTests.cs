using Zell.GameData;
using static Game.Tests.State.StateWorld;

namespace Game.Tests.State;

/// <summary>A box of four slots is written like "7*5 . 8*1 ." : serials with counts, dots for empty slots.</summary>
public sealed class InvenBoxTests : IDisposable
{
    readonly StateWorld world = new();

    public void Dispose() => world.Dispose();

    [GameTheory]
    [InlineData("7:1*5@0 8:1*3@2", "7*5 . 8*3 .")]
    [InlineData("7:1*5@2 8:1*3@2", "8*3 . 7*5 .")]
    [InlineData("7:1*5@9 8:1*3@-1", "7*5 8*3 . .")]
    [InlineData("7:1*5@0 7:1*3@1", "7*5 . . .", "重复的道具")]
    [InlineData("7:1*0@0 8:1*3@1", ". 8*3 . .", "个数为0")]
    [InlineData("7:99*1@0 8:1*3@1", ". 8*3 . .", "invalid proto item id : 99", "初始化背包道具失败")]
    [InlineData("0:1*1@0 8:1*3@0", "8*3 . . .", "初始化背包道具失败")]
    [InlineData("1:1*1@0 2:1*1@1 3:1*1@2 4:1*1@3 5:1*1@0", "1*1 2*1 3*1 4*1", "已无空余槽位")]
    public void A_whole_list_fills_the_slots_and_what_makes_no_sense_is_left_out(string items, string slots, params string[] errors)
    {
        var box = new NetInvenBox(4);
        box.InitItems(Items(items));
        Assert.Equal(slots, Show(box));
        Assert.False(box.IsDirty);
        Expect(errors);
    }

    [GameTheory]
    [InlineData("7:1*2@3", "7*2 8*3 . .", "8 7", false)]
    [InlineData("9:1*4@3", "7*5 8*3 9*4 .", "7 8 9", true)]
    [InlineData("9:1*4@0 7:1*0@0", "9*4 8*3 . .", "8 9", true)]
    [InlineData("5:1*0@0 9:99*1@0", "7*5 8*3 . .", "7 8", false, "invalid proto item id : 99")]
    public void Changes_free_slots_first_and_an_updated_stack_stays_in_its_slot(
        string changes, string slots, string order, bool isDirty, params string[] errors)
    {
        var box = Filled();
        box.UpdateItems(Items(changes));
        Assert.Equal(slots, Show(box));
        Assert.Equal(order, string.Join(' ', box.Items.Select(item => item.ItemSrl)));
        Assert.Equal(isDirty, box.IsDirty);
        Expect(errors);
    }

    [GameTheory]
    [InlineData(4, 1, "7*5 9*1 8*3 .", true)]
    [InlineData(4, 3, "7*5 8*3 . 9*1", true)]
    [InlineData(4, 8, "7*5 8*3 9*1 .", true)]
    [InlineData(2, 0, "7*5 8*3", false, "已无空余槽位")]
    public void A_kept_slot_is_for_the_next_item_and_its_content_moves_away(
        int size, int kept, string slots, bool isDirty, params string[] errors)
    {
        var box = Filled(size);
        box.ResverEmptyLoc(kept);
        box.UpdateItems(Items("9:1*1@0"));
        Assert.Equal(slots, Show(box));
        Assert.Equal(isDirty, box.IsDirty);
        Expect(errors);
    }

    [GameTheory]
    [InlineData(0, 3, ". 8*3 . 7*5", "7@3 8@1")]
    [InlineData(0, 1, "8*3 7*5 . .", "7@1 8@0")]
    [InlineData(1, 1, "7*5 8*3 . .", "7@0 8@1")]
    public void Slots_change_places_and_the_server_is_told_the_order(int from, int to, string slots, string told)
    {
        var box = Filled();
        box.ItemExchange(from, to);
        Assert.True(box.IsDirty);
        Assert.Equal(slots, Show(box));

        var request = box.CreateSequenceRequest();
        Assert.False(box.IsDirty);
        Assert.Equal(told, string.Join(' ', request.itemSrlAndLocInfos.Select(place => $"{place.itemSrl}@{place.loc}")));
        box.ItemExchange(from, 4);
        Assert.False(box.IsDirty);
    }

    [GameFact]
    public void The_servers_arrangement_holds_and_a_slot_is_taken_once()
    {
        var box = Filled();
        box.Clear();
        box.ArrangeUpdateItems(Items("7:1*8@3 8:1*1@1 9:1*1@3 5:1*1@4"));
        Assert.Equal(". 8*1 . 7*8", Show(box));
        Expect("槽位错误", "槽位错误");

        box.RemoveItem(12);
        Expect("不存在的道具");
        box.ResetMaxCount(2);
        Assert.Equal(". .", Show(box));
    }

    [GameTheory]
    [InlineData("1:1*20@0 2:2*5@1", Stone, false, false)]
    [InlineData("1:1*19@0 2:2*5@1", Stone, true, true)]
    [InlineData("1:1*19@0 2:2*5@1", Bread, true, false)]
    [InlineData("1:1*20@0", Bread, true, true)]
    public void There_is_room_in_a_free_slot_or_on_a_stack(string items, int id, bool anything, bool this_one)
    {
        var box = new NetInvenBox(2);
        box.InitItems(Items(items));
        Assert.Equal((anything, this_one, this_one), (box.CanAddItem(), box.CanAddItem(id), box.CanAddItem([id])));
        Assert.True(box.CanAddItem([Tables.Globals.ChatItemId]));
    }

    static NetInvenBox Filled(int size = 4)
    {
        var box = new NetInvenBox(size);
        box.InitItems(Items("7:1*5@0 8:1*3@1"));
        return box;
    }

    static string Show(NetInvenBox box) => string.Join(' ', Enumerable.Range(0, box.GetMaxCount())
        .Select(slot => box.GetItemByIdx(slot) is { } item ? $"{item.ItemSrl}*{item.ItemCount}" : "."));

    void Expect(params string[] errors) => Array.ForEach(errors, world.World.Expect);
}
