using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Lets heroes eat, drink and be patched up from the player's bags.</summary>
sealed class HeroCare : Feature
{
    const int Eating = 1;

    /// <summary>So many points of hunger and thirst make one of energy.</summary>
    const int NourishmentPerEnergy = 5;

    /// <summary>What heroes who help themselves leave in the player's bags.</summary>
    const int MealsLeft = 4, BandagesLeft = 2, KitsLeft = 3;

    /// <summary>Milliseconds from one thing with which a hero helps himself to the next.</summary>
    const long Rest = 15_000;

    /// <summary>Seconds in which a dressing does its work, as it does for a player.</summary>
    const int MendingTime = 6;

    /// <summary>Gives a hero one of a stack, unless it would do him no good. The player reads what has left his bags, and for whom.</summary>
    public bool Give(Player player, long heroSerial, Container container, ProtoInventoryItem? item)
    {
        if (item is null || player.Get<Roster>().Find(heroSerial) is not { } hero)
            return false;

        var (health, energy) = GoodOf(item.itemId);
        health = Math.Min(health, hero.WoundsInSight);
        energy = Math.Min(energy, Server.Tables.MostEnergy(hero) - hero.Energy);
        if (health <= 0 && energy <= 0)
            return false;

        Dress(player, hero, health);
        hero.Energy += energy;
        container.Grow(item, -1);
        container.Tell();
        Server.Feature<Heroes>().Tell(player, hero);
        player.Remark("txt_server_hero_used", Server.Tables.RowOf(hero).sName, Server.Tables.Item(item.itemId)?.sItemName ?? "");
        return true;
    }

    /// <summary>
    /// A hero who may help himself does so below two thirds of his hit points, with what heals best for its price and isn't wasted on him, and
    /// bandages before kits. Below half of them he minds no waste, and if nothing else is left he takes from the player's belt; below a quarter he
    /// takes what heals most. He leaves the player a few meals, something for his wounds, and whatever quenches thirst.
    /// </summary>
    protected internal override void OnSecond(Player player)
    {
        var roster = player.Get<Roster>();
        if (!player.Get<LocationState>().IsFightHeld)
            roster.Heroes.ForEach(hero => Mend(player, hero));
        if (!roster.EatsAlone)
            return;

        foreach (var hero in roster.Heroes.Where(
            hero => 3 * hero.WoundsInSight > Server.Tables.MostHealth(hero) && hero.HelpsAgain <= Server.Clock.Now))
        {
            var bags = new Bags(Server, player);
            var isHurt = 2 * hero.WoundsInSight > Server.Tables.MostHealth(hero);
            var isGrave = 4 * hero.WoundsInSight > 3 * Server.Tables.MostHealth(hero);
            var isPrepared = bags.Belt.Items.Any(item => Server.Tables.Supply(item.itemId) is { iAddHp: > 0 });
            var choice = Choose(bags.Pocket.Items.Concat(bags.ExtraBag.Items), isPrepared)
                ?? (isHurt ? Choose(bags.Belt.Items, isPrepared: false) : null);
            if (choice is not null && Give(player, hero.Serial, bags.HolderOf(choice)!, choice))
                hero.HelpsAgain = Server.Clock.Now + Rest;

            ProtoInventoryItem? Choose(IEnumerable<ProtoInventoryItem> items, bool isPrepared) => items
                .Where(item => GoodOf(item.itemId).Health is > 0 and var good && (isHurt || good <= hero.WoundsInSight)
                    && Server.Tables.Supply(item.itemId) is not { iAddThirsty: > 0 })
                .GroupBy(item => LeftOf(item.itemId, isPrepared))
                .Where(static kind => kind.Sum(item => item.itemCount) > kind.Key.Count)
                .SelectMany(static kind => kind)
                .OrderByDescending(item => isGrave ? Math.Min(hero.WoundsInSight, GoodOf(item.itemId).Health) : 0)
                .ThenBy(item => Server.Tables.Item(item.itemId)!.fItemValue / GoodOf(item.itemId).Health)
                .ThenBy(item => GoodOf(item.itemId).Health)
                .FirstOrDefault();
        }
    }

    protected override void Listen() => OnLogic<C2SHeroTeamAutoAction>((player, request) =>
    {
        if (request.type == Eating)
            player.Get<Roster>().EatsAlone = request.action != 0;
        Server.Feature<Heroes>().TellAll(player);
    });

    /// <summary>Several dressings work one after the other, as fast as the best of them, and the first at once.</summary>
    void Dress(Player player, Hero hero, int health)
    {
        var pace = (health + MendingTime - 1) / MendingTime;
        var isFirst = hero.Mending == 0;
        hero.MendingPace = isFirst ? pace : Math.Max(hero.MendingPace, pace);
        hero.Mending += health;
        if (isFirst)
            Mend(player, hero);
    }

    void Mend(Player player, Hero hero)
    {
        var step = Math.Min(hero.Mending, hero.MendingPace);
        if (step <= 0)
            return;

        hero.Mending -= step;
        Server.Feature<HeroFights>().Hurt(player, hero.Serial, -step);
    }

    /// <summary>The kind of a thing that heals, and how many of the kind a hero leaves.</summary>
    (string Kind, int Count) LeftOf(int itemId, bool isPrepared) => Server.Tables.Supply(itemId)?.iAddHp switch
    {
        > DressingRule.Plaster => ("kits", KitsLeft),
        > 0 => ("bandages", isPrepared ? 0 : BandagesLeft),
        _ => ("meals", MealsLeft),
    };

    /// <summary>Heroes know no hunger: a meal heals them, and cheers them a little.</summary>
    (int Health, int Energy) GoodOf(int itemId)
    {
        if (Server.Tables.Supply(itemId) is { } supply)
        {
            var energy = (supply.iAddHunger + supply.iAddThirsty) / NourishmentPerEnergy;
            return (Math.Max(0, supply.iAddHp + supply.iAddHunger), Math.Max(0, energy));
        }

        return Server.Tables.Item(itemId) is { iItemType: (int)ItemTypes.HeroItem } row ? (0, row.iParamValue) : default;
    }
}
