using CSV;
using Server;

namespace Stage.Story;

/// <summary>How he looks after himself before he leaves home.</summary>
partial class Settler
{
    const int Beans = 3050;
    const int Water = 3025;
    const int Chocolate = 3075;
    const int Bandages = 4;

    /// <summary>What the people of the valley can bear, of 100.</summary>
    const int Content = 45;

    /// <summary>The hardest that he has learnt to make for striking, and makes anew when it has broken.</summary>
    int Favourite => Tables.CSVWeapon
        .Where(weapon => weapon.iWeaponType == 0 && Knows(weapon.iWeaponID))
        .MaxBy(weapon => weapon.iDamage)!.iWeaponID;

    /// <summary>Eats, drinks, rests his mind, dresses his wounds, and takes medicine along.</summary>
    public void Provision(int kits)
    {
        Eat();
        var bandages = Enumerable.Range(1, Bandages).LastOrDefault(count => CanMake(Bandage, count));
        if (Bags.CountOf(FirstAidKit) == 0 && bandages > 0)
            Obtain((Bandage, bandages));
        BuyIfRich(FirstAidKit, kits);
        BuyIfRich(Antibiotics, 1);
        Recover();
    }

    void Eat()
    {
        Still(vitals => vitals.Hunger, food => food.iAddHunger, Beans);
        Still(vitals => vitals.Thirst, food => food.iAddThirsty, Water);
        Still(vitals => vitals.Mind, food => food.iAddBrain, Chocolate);
    }

    /// <summary>Takes his usual weapon in hand, if he has it or can make it.</summary>
    void Arm()
    {
        if (Favourite is var favourite && Weapon != favourite && CanMake(favourite, 1))
        {
            Obtain((favourite, 1));
            PutOn(favourite);
        }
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

        Fetch([(meal, 1)]);
        Use(meal);
        return false;
    });

    /// <summary>Answers whether he has so many, which he only buys for a small part of his gold.</summary>
    bool BuyIfRich(int id, int count)
    {
        var offer = OfferOf(id)!;
        var missing = count - Bags.CountOf(id);
        if (missing > 0 && Saved<Purse>().Gold >= Thrift * offer.iPrice * ((missing - 1) / offer.iNum + 1))
            Buy(id, count);
        return Bags.CountOf(id) >= count;
    }

    bool Knows(int id) => BlueprintOf(id) is { } blueprint && Saved<BlueprintState>().Knows(blueprint);

    bool CanMake(int id, int count) => BillFor([(id, count)]).Count == 0;
}
