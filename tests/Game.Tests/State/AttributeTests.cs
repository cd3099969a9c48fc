/*
 * Checks the arithmetic of attributes: how told values are kept within limits, how damage follows
 * from two sides and how bonuses add up. Values are written as text such as "600=100 700=40",
 * which Read turns into server values in the same order.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using static Game.Tests.State.StateWorld;

namespace Game.Tests.State;

public sealed class AttributeTests : IDisposable
{
    readonly StateWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// 600 caps 700 whichever is told first, and there is no cap while 600 is unknown. 700 and 900
    /// stop at zero, but 1000 may be negative.
    /// </summary>
    [GameTheory]
    [InlineData("600=100 700=150", 700, 100)]
    [InlineData("700=90 600=80", 700, 80)]
    [InlineData("600=100 700=-5", 700, 0)]
    [InlineData("700=50", 700, 50)]
    [InlineData("900=-3", 900, 0)]
    [InlineData("1000=-3", 1000, -3)]
    [InlineData("77=4", 77, 4)]
    public void What_the_server_tells_is_kept_within_limits(string told, int kind, float value)
    {
        var attributes = new CharacterAttribute();
        attributes.Refresh(Read(told));
        Assert.Equal(value, attributes[kind]);
    }

    [GameFact]
    public void A_living_hero_keeps_his_hit_points_and_tables_know_no_limit()
    {
        var attributes = new CharacterAttribute();
        attributes.RefreshHero(Read("600=100 700=40"));
        // The zero is ignored while he has 40 hit points, yet the attack in the same message is
        // taken.
        attributes.RefreshHero(Read("700=0 100=7"));
        Assert.Equal((40, 7), (attributes.CurHP, attributes[EAttrType.Atk]));
        attributes.RefreshCsv([(700, 500)]);
        Assert.Equal(500, attributes.CurHP);
    }

    /// <summary>The infection counts double here.</summary>
    [GameTheory]
    [InlineData("100=50", "200=30", 0, 0, 32)]
    [InlineData("100=50", "200=-20", 0, 0, 50)]
    [InlineData("100=10 3500=10", "", 0, 0, 29)]
    [InlineData("100=10 3500=10", "3600=-7", 0, 0, 29)]
    [InlineData("100=50", "200=30", 3, 0.5f, 50)]
    [InlineData("100=50", "200=30", 4.5f, -2, 5)]
    [InlineData("100=0.5", "", 0, 0, 1)]
    [InlineData("100=-5", "", 2, 0, 2)]
    [InlineData("100=2", "", -5, 0, -3)]
    public void Damage_follows_from_both_sides(string attacker, string defender, float add, float rate, float damage)
    {
        Tables.Globals.Append(new CSVGlobalParam { sKey = "InfectDamgeValue", iType = 1, sValue = "2" });
        var atk = new CharacterAttribute();
        var def = new CharacterAttribute();
        atk.Refresh(Read(attacker));
        def.Refresh(Read(defender));
        var result = new DamageResult();
        // Fractions last until the end: 32 raised by half plus 3 would be 51, but that case gives
        // 50. A rate of -2 takes no more than the whole damage, leaving the added 4.5, which
        // becomes 5. Negative defence counts as none, while a negative addition may push the
        // result below zero: 2 - 5 = -3.
        AttributeCalculator.CalculateDamage(add, rate, atk, 1, def, 99, ref result);
        Assert.Equal(damage, result.FinalDamage);
    }

    [GameFact]
    public void Rates_raise_the_sum_of_all_bonuses()
    {
        var names = new AttributeNames(Assert.Fail);
        names.AddItem(new() { iAttrID = 100, sAttrDefine = "atk", sAttrValueDefine = "atk_add", sAttrRateDefine = "atk_pct" });
        var totals = new AttributeTotals();
        totals.Add(names.Parse("atk_pct=0.5;atk=10"));
        // The rate also covers what is added after it: (10 + 6) * 1.5 = 24, where raising only the
        // 10 would give 21.
        totals.Add(EAttrType.Atk, 6);
        Assert.Equal([(100, 24f)], totals.All);
    }

    static List<PBAttrValue> Read(string text) =>
    [
        .. text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(entry => entry.Split('='))
            .Select(pair => new PBAttrValue { type = Numbers.ToInt(pair[0]), value = Numbers.ToFloat(pair[1]) }),
    ];
}
