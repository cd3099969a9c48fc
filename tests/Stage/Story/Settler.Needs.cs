using CSV;
using Server;
using Zell.GameData;
using static Stage.Story.Goods;

namespace Stage.Story;

/// <summary>How he looks after himself before he leaves home.</summary>
partial class Settler
{
    /// <summary>So many bandages he takes along.</summary>
    const int Bandages = 4;

    /// <summary>What the people of the valley can bear, of 100.</summary>
    const int Content = 70;

    /// <summary>What he has chosen to wear, by the part of him that it covers.</summary>
    readonly Dictionary<int, int> outfit = [];

    /// <summary>What he has learnt to make for striking, the hardest first.</summary>
    IEnumerable<int> Weapons => Tables.CSVWeapon.Where(weapon => weapon.iWeaponType == 0 && Knows(weapon.iWeaponID))
        .OrderByDescending(weapon => weapon.iDamage).Select(weapon => weapon.iWeaponID);

    /// <summary>What he carries for the moment in which his weapon breaks; 0 for nothing.</summary>
    int Spare => Weapons.FirstOrDefault(weapon => Bags.CountOf(weapon) > 0);

    int KitsOnBelt => OnBelt(FirstAidKit);

    /// <summary>Eats, drinks, rests his mind, dresses his wounds, and takes medicine along.</summary>
    public void Provision(int kits)
    {
        // The shop delivers nothing where the late walk.
        GoHome();
        Eat();
        var bandages = Enumerable.Range(1, Bandages).LastOrDefault(count => CanMake(Bandage, count)) - InHand(Bandage);
        if (Bags.CountOf(FirstAidKit) == 0 && bandages > 0)
            Craft(BlueprintOf(Bandage)!, bandages);
        BuyIfRich(FirstAidKit, kits - KitsOnBelt);
        BuyIfRich(Antibiotics, kits / 4 + 1);
        if (KitsOnBelt < 2 && Bags.CountOf(FirstAidKit) > 1)
            InBag($"drag BagWidget/@{FirstAidKit} Equip_{WornAt.Supply}");
        Recover();
    }

    int OnBelt(int id) => Saved<Belongings>().Belt.Where(item => item.itemId == id).Sum(item => item.itemCount);

    void Eat()
    {
        Still(vitals => vitals.Hunger, food => food.iAddHunger, Beans);
        Still(vitals => vitals.Thirst, food => food.iAddThirsty, Water);
        Still(vitals => vitals.Mind, food => food.iAddBrain, Chocolate);
    }

    /// <summary>Takes up the best weapon that he can come by at home, takes a spare one along, and dresses.</summary>
    void Arm()
    {
        var best = Weapons.FirstOrDefault(weapon => weapon == Weapon || BillFor([(weapon, 1)]).Keys.All(IsCheap));
        var bare = outfit.Where(piece => !Saved<Belongings>().Worn.ContainsKey(piece.Key) && CanMake(piece.Value, 1));
        foreach (var id in bare.Select(piece => piece.Value).Prepend(best).Where(id => id != 0 && id != Weapon).ToList())
        {
            Obtain((id, 1));
            PutOn(id);
        }

        if (Spare == 0 && Weapons.FirstOrDefault(weapon => CanMake(weapon, 1)) is > 0 and var spare)
            Obtain((spare, 1));
    }

    /// <summary>Eats and drinks the best that he has, else something from the shop, until a need is stilled.</summary>
    void Still(Func<VitalState, int> need, Func<CSVSupplyItem, int> effect, int sold) => Repeat("Nothing stills him", () =>
    {
        if (need(Saved<VitalState>()) >= Content)
            return true;

        var meal = Tables.CSVSupplyItem.Where(food => effect(food) > 0 && food.sAttribute == "" && Stock(food.iSupplyID) > 0)
            .OrderByDescending(effect).Select(food => food.iSupplyID).FirstOrDefault();
        if (meal == 0 && !BuyIfRich(meal = sold, 1))
            return true;

        // A fight on the way to the crate may have made him thirsty enough to drink already.
        Fetch([(meal, 1)]);
        if (Bags.CountOf(meal) > 0 && need(Saved<VitalState>()) < Content)
            Use(meal);
        return false;
    });

    /// <summary>Answers whether he has so many, which he only buys for a small part of his gold.</summary>
    bool BuyIfRich(int id, int count)
    {
        var missing = count - Bags.CountOf(id);
        if (missing > 0 && OfferOf(id) is { } offer && Saved<Purse>().Gold >= Thrift * offer.iPrice * ((missing - 1) / offer.iNum + 1))
            Buy(id, count);
        return Bags.CountOf(id) >= count;
    }

    bool Knows(int id) => BlueprintOf(id) is { } blueprint && Saved<BlueprintState>().Knows(blueprint);

    /// <summary>What the shop sells him for a small part of his gold.</summary>
    bool IsCheap(int id) => IsBought(id) && OfferOf(id) is { } offer && Saved<Purse>().Gold >= Thrift * offer.iPrice;

    bool CanMake(int id, int count) => BillFor([(id, count)]).Count == 0;
}
