using CSV;

namespace Rules;

/// <summary>What a vehicle of the garage holds and bears with its parts.</summary>
public static class VehicleRules
{
    /// <summary>The skills that a vehicle's bumper strikes with, at speed and when it only pushes.</summary>
    public const int RamSkill = 4010, PushSkill = 4011;

    /// <summary>The part of its own force that a blow at speed costs the body.</summary>
    const float Recoil = 0.2f;

    /// <summary>The kind of part that a vehicle doesn't move without.</summary>
    const int Wheels = 4;

    const int Plough = 12;

    /// <summary>The value of a level. A level beyond the list has that of the nearest one.</summary>
    public static T? OfLevel<T>(List<T> values, int level) =>
        values.ElementAtOrDefault(Math.Clamp(level - 1, 0, Math.Max(0, values.Count - 1)));

    public static int Cells(CSVCarInfo kind, IEnumerable<CSVCarPart> parts, int most) =>
        Math.Min(most, kind.iBoxCellCount + parts.Sum(part => part.iIncVehicleSpace));

    public static float RamAttack(CSVCarInfo kind, IEnumerable<CSVCarPart> parts) =>
        kind.fCarCollBaseDam + parts.Sum(part => part.fCollBaseDam);

    /// <summary>The hit points that the body loses with a blow at speed. A plough takes some of it.</summary>
    public static int Dent(CSVCarInfo kind, IEnumerable<CSVCarPart> parts) =>
        (int)MathF.Ceiling(kind.fCarCollBaseDam * Recoil * MathF.Max(0, 1 - parts.Sum(part => part.fCollDamRed)));

    public static bool HasWheels(IEnumerable<CSVCarPart> parts) => parts.Any(static part => part.iAccType == Wheels);

    public static bool HasPlough(IEnumerable<CSVCarPart> parts) => parts.Any(static part => part.iAccType == Plough);

    /// <summary>By how much the parts multiply the power of a vehicle.</summary>
    public static float Boost(IEnumerable<CSVCarPart> parts) => Product(parts.Select(part => part.fAccPower));

    /// <summary>Without a gun nobody needs rounds.</summary>
    public static bool HasGun(IEnumerable<CSVCarPart> parts) => parts.Any(static part => part.fAmmoCons > 0);

    /// <summary>Litres a second.</summary>
    public static float Thirst(CSVCarInfo kind, IEnumerable<CSVCarPart> parts) =>
        kind.fGasCounsume * Product(parts.Select(part => part.fEngFuelCons));

    /// <summary>The items of a text such as "1130,10;1155,2". What can't be read is skipped.</summary>
    public static List<(int Id, int Count)> ParseItems(string text) => HomeRules.ParseItems(text.Replace(';', ':').Replace(',', ';'));

    /// <summary>A part that has no such factor has 0 in its column.</summary>
    static float Product(IEnumerable<float> factors) => factors.Where(factor => factor > 0).Aggregate(1f, (all, factor) => all * factor);
}
