using CSV;
using Zell.Character;

namespace Rules;

/// <summary>What somebody lacks until he has enough of everything, and what he would rather be rid of.</summary>
public readonly record struct Lacks(int Health, int Hunger, int Thirst, int Mind, int Infection, int Pollution);

/// <summary>Whether food, water and medicine do any good. What doesn't is kept.</summary>
public static class SupplyRule
{
    /// <summary>An attribute that only the tables of items name.</summary>
    public const int Pollution = 5000;

    /// <summary>A meal keeps while less than one part of so many would do any good.</summary>
    const int LeastPart = 4;

    public static bool Helps(TableSet tables, CSVSupplyItem supply, Lacks lacks) =>
        IsMissed(supply.iAddHp, lacks.Health)
        || IsMissed(supply.iAddHunger, lacks.Hunger)
        || IsMissed(supply.iAddThirsty, lacks.Thirst)
        || IsMissed(supply.iAddBrain, lacks.Mind)
        || tables.Attributes.Parse(supply.sAttribute).Exists(effect => Cures(effect, supply, lacks));

    public static bool IsMissed(int gain, int lack) => gain > 0 && lack * LeastPart >= gain;

    /// <summary>Nobody spends a kit on a scratch that went a little bad; what does nothing but clean is there for that.</summary>
    static bool Cures(AttrPair effect, CSVSupplyItem supply, Lacks lacks)
    {
        var lack = effect.Id == Pollution ? lacks.Pollution : lacks.Infection;
        return effect.Value < 0 && (supply.iAddHp > 0 ? IsMissed((int)-effect.Value, lack) : lack > 0);
    }
}
