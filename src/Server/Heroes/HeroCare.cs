using Game.ServerCore.pb;
using Zell.GameData;

namespace Server;

/// <summary>Lets heroes eat, drink and be patched up from the player's bags.</summary>
sealed class HeroCare : Feature
{
    const int Eating = 1;

    /// <summary>So many points of hunger and thirst make one of energy.</summary>
    const int NourishmentPerEnergy = 5;

    /// <summary>What heroes who help themselves leave in the player's bags.</summary>
    const int MealsLeft = 4, MedicineLeft = 2;

    /// <summary>Gives a hero one of a stack, unless it would do him no good.</summary>
    public bool Give(Player player, long heroSerial, Container container, ProtoInventoryItem? item)
    {
        if (item is null || player.Get<Roster>().Find(heroSerial) is not { } hero)
            return false;

        var (health, energy) = GoodOf(item.itemId);
        health = Math.Min(health, hero.Wounds);
        energy = Math.Min(energy, Server.Tables.MostEnergy(hero) - hero.Energy);
        if (health <= 0 && energy <= 0)
            return false;

        hero.Wounds -= health;
        hero.Energy += energy;
        container.Grow(item, -1);
        container.Tell();
        Server.Feature<Heroes>().Tell(player, hero);
        return true;
    }

    /// <summary>
    /// A hero who may help himself does so below half of his hit points, with what heals best for its price. He leaves the player a few meals,
    /// and something for his wounds.
    /// </summary>
    protected internal override void OnSecond(Player player)
    {
        if (player.Get<Roster>() is not { EatsAlone: true } roster)
            return;

        foreach (var hero in roster.Heroes.Where(hero => 2 * hero.Wounds > Server.Tables.MostHealth(hero)))
        {
            var bags = new Bags(Server, player);
            var choice = bags.Pocket.Items.Concat(bags.ExtraBag.Items).Where(item => GoodOf(item.itemId).Health > 0)
                .GroupBy(item => IsMedicine(item.itemId))
                .Where(static kind => kind.Sum(item => item.itemCount) > (kind.Key ? MedicineLeft : MealsLeft))
                .SelectMany(static kind => kind)
                .MinBy(item => Server.Tables.Item(item.itemId)!.fItemValue / GoodOf(item.itemId).Health);
            if (choice is not null)
                Give(player, hero.Serial, bags.HolderOf(choice)!, choice);
        }
    }

    protected override void Listen() => OnLogic<C2SHeroTeamAutoAction>((player, request) =>
    {
        if (request.type == Eating)
            player.Get<Roster>().EatsAlone = request.action != 0;
        Server.Feature<Heroes>().TellAll(player);
    });

    bool IsMedicine(int itemId) => Server.Tables.Supply(itemId) is { iAddHp: > 0 };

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
