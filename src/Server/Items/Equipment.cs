using Game.ServerCore.pb;
using Zell.GameData;

namespace Server;

/// <summary>Lets players wear what they carry, and take it off again.</summary>
sealed class Equipment : Feature
{
    const int Hundredths = 100;

    /// <summary>Puts on what a box holds for empty places of the player's body, and a bag that is larger than his.</summary>
    /// <param name="player">A player who empties the box.</param>
    /// <param name="kind">One of <see cref="InventoryTypes"/>.</param>
    /// <param name="box">Its serial.</param>
    /// <param name="counts">Which places are to be filled.</param>
    public void PutOn(Player player, int kind, long box, Func<int, bool> counts)
    {
        var clothes = new List<int>();
        foreach (var item in new Bags(Server, player).Find(kind, box)?.Items.ToList() ?? [])
        {
            var place = PlaceOf(item.itemId);
            if (place is 0 or WornAt.Supply || !counts(place) || !IsWanted(player, item, place) || !Fits(player, item, place))
                continue;

            Wear(player, new() { itemSrl = item.itemSrl, equipPos = place, inventoryType = kind, resId = box });
            if (IsClothing(place))
                clothes.Add(item.itemId);
        }

        TellOfClothes(player, "txt_server_clothes_on", clothes);
    }

    /// <summary>Lays on an empty belt again what was there when the player died, if this box holds it.</summary>
    /// <param name="player">A player who takes his things back.</param>
    /// <param name="kind">One of <see cref="InventoryTypes"/>.</param>
    /// <param name="box">Its serial.</param>
    public void FillBelt(Player player, int kind, long box)
    {
        var death = player.Get<DeathState>();
        var bags = new Bags(Server, player);
        if (bags.Belt.IsFull || bags.Find(kind, box) is not { } holder
            || holder.Items.FirstOrDefault(item => item.itemId == death.Supply) is not { } supply)
            return;

        bags.Belt.TakeFrom(holder, supply, onlyOntoStacks: false);
        bags.Tell();
        death.Supply = 0;
    }

    /// <summary>Whether something new could go straight on: its place is free, or a smaller bag is there.</summary>
    public bool HasPlaceFor(Player player, int itemId) =>
        PlaceOf(itemId) is not (0 or WornAt.Supply) and var place
        && IsWanted(player, new() { itemId = itemId }, place) && Fits(player, new() { itemId = itemId }, place);

    /// <summary>
    /// Whether something is of no use to a player, since he wears what is as good or carries what strikes in the same way and as hard, and it will
    /// last. Of a tool he needs one.
    /// </summary>
    public bool Outdoes(Player player, int itemId)
    {
        var own = player.Get<Belongings>();
        if (Server.Tables.Weapon(itemId) is { } weapon)
        {
            return own.Worn.Values.Concat(own.Belt).Concat(own.Pocket).Concat(own.ExtraBag).Any(carried => Lasts(carried)
                && (carried.itemId == itemId || (weapon.iLifeDamage == 0 && Server.Tables.Weapon(carried.itemId) is { } other
                    && other.sListSkillID.SequenceEqual(weapon.sListSkillID) && other.iDamage >= weapon.iDamage)));
        }

        return PlaceOf(itemId) is not (0 or WornAt.Supply) and var place
            && own.Worn.TryGetValue(place, out var worn) && Lasts(worn) && WorthOf(worn.itemId) >= WorthOf(itemId);
    }

    /// <summary>Whether something is of the same kind as another piece of gear, and as good. Of guns that is the one which is made later.</summary>
    public bool DoesFor(int itemId, int other) => PlaceOf(other) switch
    {
        0 or WornAt.Supply => false,
        WornAt.Weapon => Server.Tables.Weapon(other) is { IsGun: true } && Server.Tables.Weapon(itemId) is { IsGun: true }
            && Server.MakingLevels.Of(itemId) >= Server.MakingLevels.Of(other),
        var place => PlaceOf(itemId) == place && WorthOf(itemId) >= WorthOf(other),
    };

    /// <summary>
    /// Whether a player can spare something that he carries: he has another blade or gun that strikes as hard, or another tool that does the same
    /// work as well, or wears better clothes.
    /// </summary>
    /// <param name="player">Who carries it.</param>
    /// <param name="spare">The thing.</param>
    /// <param name="gone">What he does without already.</param>
    public bool CanSpare(Player player, ProtoInventoryItem spare, HashSet<ProtoInventoryItem>? gone = null)
    {
        if (Server.Tables.Weapon(spare.itemId) is not { } weapon)
            return Outdoes(player, spare.itemId);

        var own = player.Get<Belongings>();
        var uses = Server.Tables.CSVMapCollectPoint.Select(static point => point.iListUseWeaponId)
            .Concat(Server.Tables.CSVHomeBuildModel.Select(static model => model.iListUseWeaponId))
            .Where(tools => tools.Contains(spare.itemId)).ToList();
        return own.Worn.Values.Concat(own.Belt).Concat(own.Pocket).Concat(own.ExtraBag).Any(carried => carried != spare && Lasts(carried)
            && gone?.Contains(carried) != true && Server.Tables.Weapon(carried.itemId) is { } other
            && (weapon.iLifeDamage == 0
                ? other.IsGun == weapon.IsGun && other.iDamage >= weapon.iDamage
                : other.iLifeDamage >= weapon.iLifeDamage && uses.TrueForAll(tools => tools.Contains(carried.itemId))));
    }

    /// <summary>Whether a player who finds something can do without it: he can spare it, or has the same that lasts half as long.</summary>
    public bool IsDouble(Player player, ProtoInventoryItem found)
    {
        var own = player.Get<Belongings>();
        return CanSpare(player, found) || (Server.Tables.Weapon(found.itemId) is not null
            && own.Worn.Values.Concat(own.Belt).Concat(own.Pocket).Concat(own.ExtraBag).Any(carried =>
                carried.itemId == found.itemId && carried.equipAttr?.durabilityCurrent * 2 >= found.equipAttr?.durabilityCurrent));
    }

    /// <summary>
    /// The weapons and tools in a player's bags without which he loses nothing, the weakest first. While they are good, tools and guns stay, and of
    /// blades those that strike at least half as hard as his best.
    /// </summary>
    public HashSet<ProtoInventoryItem> FindSpareWeapons(Player player)
    {
        var own = player.Get<Belongings>();
        var best = own.Worn.Values.Concat(own.Pocket).Concat(own.ExtraBag).Where(Lasts)
            .Select(item => Server.Tables.Weapon(item.itemId) is { IsGun: false, iDamage: var damage } ? damage : 0).DefaultIfEmpty().Max();
        var spare = new HashSet<ProtoInventoryItem>();
        foreach (var item in own.Pocket.Concat(own.ExtraBag)
            .Where(item => Server.Tables.Weapon(item.itemId) is { } weapon
                && (!Lasts(item) || (weapon is { IsGun: false, iLifeDamage: 0 } && weapon.iDamage * 2 < best)))
            .OrderBy(item => Server.Tables.Weapon(item.itemId)!.iDamage).ThenBy(static item => item.equipAttr?.durabilityCurrent))
        {
            if (CanSpare(player, item, spare))
                spare.Add(item);
        }

        return spare;
    }

    /// <summary>Gives a player something new and puts it on, where there is a place for it. A smaller bag finds room in the larger one.</summary>
    public void PutOnNew(Player player, int itemId)
    {
        var hand = new Container(Server.Tables, [], 1, player.Get<Belongings>().NewSerial, _ => { });
        hand.Add(itemId, 1);
        PutOnFromHand(player, hand.Items[0]);
    }

    /// <summary>
    /// Puts on the largest bag that the player carries, if it is larger than the one on his back, whose content it takes over. For whoever has
    /// just taken something.
    /// </summary>
    public void PutOnLarger(Player player)
    {
        var bags = new Bags(Server, player);
        if (bags.Pocket.Items.Concat(bags.ExtraBag.Items).MaxBy(CellsOf) is not { } bag || CellsOf(bag) == 0
            || !IsWanted(player, bag, WornAt.ExtraBag))
            return;

        PutOnCarried(player, bags, bag);
        TellOfBag(player, bag);
    }

    /// <summary>Puts a new bag on that is larger than the player's, and that he has no room to carry. Answers whether it was one.</summary>
    public bool PutOnInstead(Player player, int itemId)
    {
        if (Server.Tables.Bagpack(itemId) is null || !HasPlaceFor(player, itemId))
            return false;

        PutOnNew(player, itemId);
        TellOfBag(player, player.Get<Belongings>().Worn[WornAt.ExtraBag]);
        return true;
    }

    /// <summary>Puts on clothes that a player has just taken out of somebody else's box, where he wears nothing.</summary>
    public void PutOnTaken(Player player, ProtoInventoryItem taken)
    {
        var bags = new Bags(Server, player);
        var place = PlaceOf(taken.itemId);
        if (!IsClothing(place) || bags.HolderOf(taken) is null)
            return;

        if (IsWanted(player, taken, place) && Fits(player, taken, place))
        {
            PutOnCarried(player, bags, taken);
            TellOfClothes(player, "txt_server_clothes_on", [taken.itemId]);
        }
        else
        {
            Praise(player, [taken]);
        }
    }

    /// <summary>Tells a player which of some clothes that he has taken protect him better than his own. Whether he changes is up to him.</summary>
    public void Praise(Player player, List<ProtoInventoryItem> taken)
    {
        var worn = player.Get<Belongings>().Worn;
        TellOfClothes(player, "txt_server_clothes_better", [.. taken
            .Where(item => PlaceOf(item.itemId) is var place && IsClothing(place)
                && worn.TryGetValue(place, out var own) && WorthOf(item.itemId) > WorthOf(own.itemId))
            .Select(static item => item.itemId)]);
    }

    /// <summary>Everybody comes from the ferry with an oar in the hand.</summary>
    protected internal override void OnCreated(Player player)
    {
        var own = player.Get<Belongings>();
        if (new Bags(Server, player).Give(ItemAll.Oar, 1) > 0)
            return;

        own.Worn[WornAt.Weapon] = own.Pocket[0];
        own.Pocket.Clear();
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var worn = player.Get<Belongings>().Worn;
        snapshot.player.roleEquips = new ProtoRoleEquip
        {
            weaponInfo = worn.GetValueOrDefault(WornAt.Weapon),
            HeadInfo = worn.GetValueOrDefault(WornAt.Head),
            ChestInfo = worn.GetValueOrDefault(WornAt.Torso),
            LegInfo = worn.GetValueOrDefault(WornAt.Leg),
            ShoesInfo = worn.GetValueOrDefault(WornAt.Feet),
            MedicineInfo = player.Get<Belongings>().Belt.FirstOrDefault(),
            PackageInfo = worn.GetValueOrDefault(WornAt.ExtraBag),
            necklaceInfo = worn.GetValueOrDefault(WornAt.Necklace),
        };
        snapshot.player.attrs.AddRange(PlayerAttributes.Of(Server, player));
    }

    protected override void Listen()
    {
        OnLogic<ProtoWearEquipRequest>(Wear);
        OnLogic<ProtoUnWearEquipRequest>(TakeOff);
        OnLogic<ProtoReplaceEquipRequest>(SwapWeaponAndSupply);
        OnLogic<ProtoDelEquipRequest>(Throw);
        OnWord("wear", (player, words) => WearNew(player, words.Int(0), words.Int(1, 1)));
        OnWord("clearBags", (player, _) => Clear(player));
    }

    /// <summary>Gives an item and puts it on, or on the belt. What was worn there goes into the bags.</summary>
    void WearNew(Player player, int itemId, int count)
    {
        var bags = new Bags(Server, player);
        var position = PlaceOf(itemId);
        var container = position == WornAt.Supply ? bags.Belt : bags.Pocket;
        if (position == 0 || container.Add(itemId, position == WornAt.Supply ? count : 1) > 0)
            throw new GmException($"item {itemId} can't be worn, or finds no room");

        bags.Tell();
        var srl = container.Items[^1].itemSrl;
        if (position != WornAt.Supply)
            Wear(player, new() { itemSrl = srl, equipPos = position, inventoryType = (int)InventoryTypes.CharacterPocket });
    }

    void Clear(Player player)
    {
        var bags = new Bags(Server, player);
        foreach (var container in (Container[])[bags.Pocket, bags.ExtraBag, bags.Belt])
            container.Items.ToList().ForEach(container.Remove);
        bags.Tell();
    }

    void Wear(Player player, ProtoWearEquipRequest request)
    {
        var bags = new Bags(Server, player);
        var container = bags.Find(request.inventoryType, request.resId);
        if (container?.Find(request.itemSrl) is not { } item || !Fits(player, item, request.equipPos)
            || (request.equipPos == WornAt.ExtraBag && container == bags.ExtraBag && !IsWanted(player, item, WornAt.ExtraBag)))
        {
            bags.Refuse();
            return;
        }

        var worn = player.Get<Belongings>().Worn;
        container.Remove(item);
        if (worn.Remove(request.equipPos, out var old))
            container.Put(old);
        PutOn(player, bags, item, request);
        if (request.equipPos == WornAt.ExtraBag && bags[request.inventoryType] is null)
            TellOfBag(player, item);
    }

    void TellOfClothes(Player player, string key, List<int> clothes)
    {
        if (clothes.Count > 0)
            player.Remark(key, string.Join(", ", clothes.Select(id => Server.Tables.Item(id)?.sItemName)));
    }

    void TellOfBag(Player player, ProtoInventoryItem bag) =>
        player.Remark("txt_server_bag_on", Server.Tables.Item(bag.itemId)?.sItemName ?? "", CellsOf(bag));

    void PutOnCarried(Player player, Bags bags, ProtoInventoryItem item)
    {
        bags.HolderOf(item)!.Remove(item);
        bags.Tell();
        PutOnFromHand(player, item);
    }

    /// <summary>What was worn there finds room in the bags.</summary>
    void PutOnFromHand(Player player, ProtoInventoryItem item)
    {
        var place = PlaceOf(item.itemId);
        player.Get<Belongings>().Worn.Remove(place, out var old);
        var request = new ProtoWearEquipRequest { equipPos = place, inventoryType = (int)InventoryTypes.CharacterPocket };
        PutOn(player, new Bags(Server, player), item, request);
        if (old is null)
            return;

        var bags = new Bags(Server, player);
        (bags.Pocket.IsFull ? bags.ExtraBag : bags.Pocket).Put(old);
        bags.Tell();
    }

    void PutOn(Player player, Bags bags, ProtoInventoryItem item, ProtoWearEquipRequest request)
    {
        player.Get<Belongings>().Worn[request.equipPos] = item;
        player.Send(new ProtoWearEquipResponse
        {
            inventory = item,
            equipPos = request.equipPos,
            inventoryType = request.inventoryType,
            resId = request.resId,
        });
        TellChange(player, bags, request.equipPos);
        Server.Raise(new Dressed(player, item.itemId));
    }

    void TakeOff(Player player, ProtoUnWearEquipRequest request)
    {
        var bags = new Bags(Server, player);
        var worn = player.Get<Belongings>().Worn;
        var container = bags[request.inventoryType];
        var isFullPack = request.equipPos == WornAt.ExtraBag && (container == bags.ExtraBag || bags.ExtraBag.Items.Count > 0);
        if (isFullPack || container is not { IsFull: false } || container == bags.Belt || !worn.TryGetValue(request.equipPos, out var item))
        {
            bags.Refuse();
            return;
        }

        worn.Remove(request.equipPos);
        container.Put(item);
        player.Send(new ProtoUnWearEquipResponse { equipPos = request.equipPos });
        TellChange(player, bags, request.equipPos);
        ShowWithoutBag(player, request.equipPos);
    }

    /// <summary>The weapon in the hand and the one on the belt change places. Food stays on the belt.</summary>
    void SwapWeaponAndSupply(Player player, ProtoReplaceEquipRequest request)
    {
        var own = player.Get<Belongings>();
        var supply = own.Belt.FirstOrDefault();
        if (supply is null || Server.Tables.Weapon(supply.itemId) is not null)
        {
            own.Belt.Clear();
            if (own.Worn.Remove(WornAt.Weapon, out var weapon))
                own.Belt.Add(weapon);
            if (supply is not null)
                own.Worn[WornAt.Weapon] = supply;
        }

        player.Send(new ProtoReplaceEquipResponse
        {
            weapon = own.Worn.GetValueOrDefault(WornAt.Weapon),
            supply = own.Belt.FirstOrDefault(),
        });
        PlayerAttributes.Tell(Server, player);
    }

    void Throw(Player player, ProtoDelEquipRequest request)
    {
        var own = player.Get<Belongings>();
        if ((request.equipPos == WornAt.ExtraBag && own.ExtraBag.Count > 0) || !own.Worn.Remove(request.equipPos, out var thrown))
        {
            new Bags(Server, player).Refuse();
            return;
        }

        Server.Feature<SharedMaps>().LayDown(player, thrown);
        player.Send(new ProtoDelEquipResponse { equipPos = request.equipPos });
        PlayerAttributes.Tell(Server, player);
        ShowWithoutBag(player, request.equipPos);
    }

    /// <summary>A player's game tells when he looks different to others, but not when only his bag has gone.</summary>
    void ShowWithoutBag(Player player, int emptied)
    {
        if (emptied == WornAt.ExtraBag)
            Server.Feature<SharedMapRequests>().ShowAnew(player);
    }

    /// <summary>Where an item is worn; 0 for nowhere.</summary>
    int PlaceOf(int itemId)
    {
        var tables = Server.Tables;
        return tables.Weapon(itemId) is not null ? WornAt.Weapon
            : tables.Bagpack(itemId) is not null ? WornAt.ExtraBag
            : tables.Equipment(itemId)?.iEquipPos ?? (tables.Supply(itemId) is not null ? WornAt.Supply : 0);
    }

    static bool IsClothing(int place) => place is WornAt.Head or WornAt.Torso or WornAt.Leg or WornAt.Feet or WornAt.Necklace;

    bool IsWanted(Player player, ProtoInventoryItem item, int place) =>
        !player.Get<Belongings>().Worn.TryGetValue(place, out var worn)
        || (place == WornAt.ExtraBag && CellsOf(item) > CellsOf(worn));

    /// <summary>How much a bag holds, or how well clothes protect.</summary>
    int WorthOf(int itemId) =>
        Server.Tables.Equipment(itemId) is { } clothes ? clothes.iArmor + clothes.iHP : Server.Tables.Bagpack(itemId)?.iAddGrid ?? 0;

    /// <summary>Whether half of its life is left.</summary>
    bool Lasts(ProtoInventoryItem item) =>
        (Server.Tables.Equipment(item.itemId)?.iDurability ?? Server.Tables.Weapon(item.itemId)?.iDurability) is not (> 0 and var most)
        || item.equipAttr is not { } state || state.durabilityCurrent * 2 >= most * Hundredths;

    int CellsOf(ProtoInventoryItem bag) => Server.Tables.Bagpack(bag.itemId)?.iAddGrid ?? 0;

    bool Fits(Player player, ProtoInventoryItem item, int position)
    {
        var tables = Server.Tables;
        return position switch
        {
            WornAt.Weapon => tables.Weapon(item.itemId) is not null,
            WornAt.ExtraBag => tables.Bagpack(item.itemId) is not null && CellsOf(item) >= player.Get<Belongings>().ExtraBag.Count,
            _ => tables.Equipment(item.itemId) is { } clothes && clothes.iEquipPos == position
                && (clothes.iRoleType <= 0 || clothes.iRoleType == player.Get<RoleState>().Type),
        };
    }

    /// <summary>With another backpack the client begins with an empty extra bag, so it is told everything that lies there.</summary>
    void TellChange(Player player, Bags bags, int position)
    {
        if (position == WornAt.ExtraBag)
        {
            var content = new ProtoUpdateBagResponse();
            content.inventory.AddRange(player.Get<Belongings>().ExtraBag);
            player.Send(content);
        }

        bags.Tell();
        PlayerAttributes.Tell(Server, player);
    }
}
