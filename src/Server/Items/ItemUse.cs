using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Lets players eat, drink and use what they carry.</summary>
sealed class ItemUse : Feature
{
    const int GoldInside = 5;
    const string NoUse = "txt_server_no_use";

    protected override void Listen()
    {
        OnLogic<ProtoUseItemRequest>(Use);
        OnLogic<ProtoUseSupplyEquipRequest>((player, _) =>
        {
            var belt = new Bags(Server, player).Belt;
            if (belt.Items.Count > 0)
                UseOne(player, belt, belt.Items[0]);
        });
    }

    void Use(Player player, ProtoUseItemRequest request)
    {
        var srl = request.itemSrl;
        var kind = request.inventoryType;
        var bags = new Bags(Server, player);

        // At a bench one eats what is done, not what goes in.
        var part = kind == (int)InventoryTypes.HomeProduct ? ProductionItemTypes.ProductItem : ProductionItemTypes.None;
        var container = bags.Find(kind, request.resId, (int)part);
        var item = container?.Find(srl);
        if (Consume(player, request.heroId, container, item) is { } refusal)
        {
            player.Tell(refusal);
            return;
        }

        player.Send(new ProtoUseItemResponse { itemSrl = srl, inventoryType = kind, resId = request.resId });
        if (container == bags.Belt)
            bags.RefillBelt(item!.itemId);
    }

    /// <summary>Answers why nobody can use it, or null when somebody has.</summary>
    string? Consume(Player player, long heroSerial, Container? container, ProtoInventoryItem? item)
    {
        if (container is null || item is null)
            return NoUse;
        if (heroSerial == 0)
            return UseOne(player, container, item);
        if (Server.Players.Find(heroSerial) is { } friend)
            return Dress(player, friend, container, item);

        return Server.Feature<HeroCare>().Give(player, heroSerial, container, item) ? null : NoUse;
    }

    /// <summary>Dresses the wounds of a friend or comrade who stands beside the player. Answers why not, or null when he has.</summary>
    string? Dress(Player player, Player friend, Container container, ProtoInventoryItem item)
    {
        if (Server.Tables.Item(item.itemId) is not { iItemType: (int)ItemTypes.Medicine } row || !player.IsUp() || !friend.IsUp()
            || !(Friendships.AreFriends(player, friend) || AreComrades(player, friend))
            || !Server.Feature<SharedMaps>().AreBeside(player, friend))
            return NoUse;

        // Two quick presses are one.
        if (friend.Get<VitalState>().Mending > 0)
            return Server.Text("txt_server_is_dressed", friend.Name);
        if (!IsNeeded(friend, row) || !Apply(friend, row))
            return NoUse;

        container.Grow(item, -1);
        container.Tell();
        player.Remark("txt_server_dresses", friend.Name, row.sItemName);
        friend.Remark("txt_server_dressed_by", player.Name, row.sItemName);
        Server.SaveSoon();
        return null;
    }

    /// <summary>Where people fight side by side nobody has to be a friend. Neighbours have kits of their own.</summary>
    bool AreComrades(Player player, Player other) => !other.IsNeighbour && Server.Feature<SharedMaps>().Of(player) is { IsWild: false };

    /// <summary>Answers why the player can't use it, or null when he has.</summary>
    string? UseOne(Player player, Container container, ProtoInventoryItem item)
    {
        if (Server.Tables.Item(item.itemId) is not { } row || !player.IsUp() || player.Get<RoleState>().Level < row.iUseLevel)
            return NoUse;
        if (!IsNeeded(player, row))
            return player.Get<VitalState>() is { HeldUp: > 0, Mending: > 0 } ? "txt_dressing_on" : "txt_server_not_needed";

        var isPresent = (ItemTypes)row.iItemType == ItemTypes.Gift2;
        var inside = isPresent ? Server.Draw([row.iParamValue], player, had: HadBy(player)) : [];
        var isOfUse = isPresent ? inside.Count > 0 : Apply(player, row);
        if (!isOfUse)
            return NoUse;

        container.Grow(item, -1);
        container.Tell();
        KeepBottle(player, row.iItemID);

        // The wrapping has left its place to what was in it.
        if (isPresent)
            Unwrap(player, row.sItemName, inside);
        return null;
    }

    /// <summary>A player with a rain barrel fills his bottles again, as long as he has room for them.</summary>
    void KeepBottle(Player player, int drink)
    {
        if (drink is not (KnownIds.ItemAll.BoiledWater or KnownIds.ItemAll.RainWater or KnownIds.ItemAll.PlumBrandy)
            || !player.Get<HomeState>().Buildings.Exists(static building => building.buildId == KnownIds.HomeBuildModel.RainBarrel))
            return;

        var bags = new Bags(Server, player);
        bags.Give(KnownIds.ItemAll.EmptyBottle, 1);
        bags.Tell();
    }

    /// <summary>
    /// Nobody is given a weapon or a keepsake that he has had before, wherever it is now, nor what he has with him, nor a weapon weaker than that.
    /// </summary>
    HashSet<int> HadBy(Player player)
    {
        var own = player.Get<Belongings>();
        var carried = own.Worn.Values.Concat(own.Pocket).Concat(own.ExtraBag).Select(static item => item.itemId).ToList();
        var strongest = carried.Select(id => Server.Tables.Weapon(id)?.iDamage ?? 0).DefaultIfEmpty().Max();
        var weaker = Server.Tables.CSVWeapon.Where(weapon => weapon.iDamage <= strongest).Select(static weapon => weapon.iWeaponID);
        return [.. player.Get<KnownWeapons>().Kinds, .. player.Get<KnownKeepsakes>().Kinds, .. carried, .. weaker];
    }

    /// <summary>What feeds, heals or refreshes isn't used up for nothing.</summary>
    bool IsNeeded(Player player, CSVItemAll row) => (ItemTypes)row.iItemType switch
    {
        ItemTypes.Food or ItemTypes.Water or ItemTypes.Medicine =>
            Server.Tables.Supply(row.iItemID) is not { } supply
            || SupplyRule.Helps(Server.Tables, supply, new Vitals(Server, player).Lacks),
        ItemTypes.Strength => player.Get<VitalState>().Stamina < new Vitals(Server, player).MostStamina
            || (Server.Tables.Supply(row.iItemID) is { } drink && SupplyRule.Helps(Server.Tables, drink, new Vitals(Server, player).Lacks)),
        _ => true,
    };

    bool Apply(Player player, CSVItemAll row)
    {
        var vitals = new Vitals(Server, player);
        if (Server.Tables.Supply(row.iItemID) is { } supply)
        {
            vitals.AddHunger(supply.iAddHunger);
            vitals.AddThirst(supply.iAddThirsty);
            vitals.AddMind(supply.iAddBrain);
            vitals.Dress(supply.iAddHp);
            foreach (var effect in Server.Tables.Attributes.Parse(supply.sAttribute))
            {
                if (effect.Id == (int)EAttrType.Infect)
                    vitals.AddInfection((int)effect.Value);
                else if (effect.Id == SupplyRule.Pollution)
                    vitals.AddPollution((int)effect.Value);
            }

            if ((ItemTypes)row.iItemType == ItemTypes.Strength)
                vitals.AddStamina(row.iParamValue);
            return true;
        }

        switch ((ItemTypes)row.iItemType)
        {
            case ItemTypes.GoldCoinBox when row.iParamType == GoldInside:
                player.AddGold(row.iParamValue);
                return true;
            case ItemTypes.Strength:
                vitals.AddStamina(row.iParamValue);
                return true;
            case ItemTypes.SupplyBox:
                return Server.Feature<SupplyBoxes>().Bring(player, row.iParamValue);
            default:
                return false;
        }
    }

    /// <summary>What finds no room goes by post, or unwrapping again and again would choose the best.</summary>
    void Unwrap(Player player, string present, List<ProtoBaseItem> items)
    {
        var posted = PostOffice.GiveOrPost(Server, player, present, items);
        var found = new S2CCilentItemGet();
        found.items.AddRange(Goods.Less(items, posted));
        if (found.items.Count > 0)
            player.Send(found);
    }
}
