using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using static Game.Tests.State.StateWorld;

namespace Game.Tests.State;

public sealed class InventoryTests : IDisposable
{
    readonly StateWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_backpack_sizes_the_extra_bag_and_tools_can_be_used_wherever_they_are()
    {
        var player = Player();
        player.WearEquip(new NetBagpackItem(Item("50:5*1@0")));
        player.Inventory = new NetInventory(Items("1:3*1@0 2:2*4@1"), Items("3:2*1@1 4:2*1@0 6:1*1@5"));
        world.World.Expect("已无空余槽位");
        Assert.Equal((3, 2), (player.Inventory.Pocket.GetMaxCount(), player.Inventory.ExtraBag.GetMaxCount()));
        Assert.Equal((5 + 1, 3), (player.Inventory.GetUsableItemCount(Bread), player.Inventory.GetAllHeroItem()!.Count));
        Assert.Equal(4 / 5f, player.GetBagGridUsageRate());
        Assert.Equal([1L], player.UsableCollectTools[Axe]);
        Assert.Equal(1, player.GetLifeWeapon([Stone, Axe])!.ItemSrl);

        player.WearEquip(new NetWeaponItem(Item("1:3*1@0")));
        world.Posted.Clear();
        player.Inventory.UpdatePocket(Items("1:3*0@0"));
        Assert.Contains(Axe, player.UsableCollectTools.Keys);
        player.UnWearEquip(NetEquipmentSlot.weapon);
        Assert.DoesNotContain(Axe, player.UsableCollectTools.Keys);
        Assert.Equal([CharacterMsg.MsgCode.CollectToolRemoved, UIMsg.MsgCode.RefreshCollectPoint], world.Posted);
    }

    [GameTheory]
    [InlineData(10, true, false)]
    [InlineData(2, true, false)]
    [InlineData(1, true, true)]
    [InlineData(1, false, false)]
    [InlineData(0, false, true)]
    public void Only_a_weapon_that_its_last_use_wears_out_is_called_broken(int durability, bool isInUse, bool isTold)
    {
        var player = Player();
        var axe = Item("1:3*1@0");
        axe.equipAttr!.durabilityCurrent = durability * 100;
        player.Inventory = new NetInventory([axe], []);
        if (isInUse)
            NetworkManager.Instance.ItemCallBack = new WeaponDurabilityCallback(axe.itemSrl, true);
        player.Inventory.UpdatePocket(Items("1:3*0@0"));
        Assert.Equal(isTold, world.Posted.Contains(UIMsg.MsgCode.ShowCollectErrorMsg));
    }

    [GameTheory]
    [InlineData(2, 15, 4, true)]
    [InlineData(2, 16, 0, false)]
    [InlineData(3, 100, 0, true)]
    [InlineData(3, 16, 5, false)]
    [InlineData(4, 16, 5, true)]
    public void Each_item_that_overflows_its_stacks_needs_one_slot(int slots, int stones, int breads, bool fits)
    {
        var player = Player();
        Tables.Globals.PocketMaxGridNum = slots;
        player.Inventory = new NetInventory(Items("1:1*5@0 2:2*1@1"), []);
        Assert.Equal(fits, player.Inventory.CanAddSomeItems(new() { [Stone] = stones, [Bread] = breads }));
    }

    [GameTheory]
    [InlineData(ItemTypes.SilverCoin, true)]
    [InlineData(ItemTypes.HeroChip, true)]
    [InlineData(ItemTypes.Food, false)]
    public void Money_and_letters_need_no_room(ItemTypes kind, bool fits)
    {
        const int Find = 900;
        var player = Player();
        Tables.ItemAll[Find] = new() { iItemID = Find, iItemType = (int)kind, iMaxCount = 1 };
        Tables.Globals.PocketMaxGridNum = 1;
        player.Inventory = new NetInventory(Items("1:1*20@0"), []);
        Assert.Equal(fits, player.Inventory.CanAddItem([Find]));
    }

    [GameFact]
    public void Items_know_their_kind_their_wear_and_their_durability()
    {
        Player();
        Tables.Weapon[Helmet] = Tables.Weapon[Axe];
        Assert.IsType<NetEquipment>(NetInventory.AddItem(Item("1:4*1@0")));
        var axe = new NetWeaponItem(new ProtoInventoryItem { itemId = Axe, itemSrl = 1, itemCount = 1 });
        Assert.Equal((0.01f, 10f), (axe.CurDurability, axe.MaxDurability));
        axe.WeaponData.Raw.iPerDurability = 3;
        axe.ConsumeDurability(true, 2);
        Assert.Equal(0, axe.CurDurability);
        axe.ConsumeDurability(true, -9);
        Assert.Equal(10, axe.CurDurability);

        var bread = new NetItem(Item("1:2*3@0"));
        bread.Consume(5);
        Assert.Equal((0, 5), (bread.ItemCount, bread.GetPutInCount()));
        Assert.Equal(0, axe.AttackSpeed);
        world.World.Expect("不存在的技能");
    }

    [GameFact]
    public void A_use_that_the_server_has_counted_wears_the_weapon_in_the_hand()
    {
        var player = Player();
        var axe = new NetWeaponItem(Item("1:3*1@0"));
        axe.WeaponData.Raw.fAttackTimesPerDurability = 7;
        player.WearEquip(axe);
        world.Posted.Clear();
        new WeaponDurabilityCallback(1, false).Run();
        Assert.Equal(3, axe.CurDurability);
        Assert.Equal([UIMsg.MsgCode.OnRefreshSlot, UIMsg.MsgCode.ShowEquipDurableSign], world.Posted);
    }
}
