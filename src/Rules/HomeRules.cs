using CSV;
using Zell.Character;

namespace Rules;

/// <summary>The grid of a home, the kinds of its buildings, and what they cost.</summary>
public static class HomeRules
{
    /// <summary>Cells along each side.</summary>
    public const int Cells = 18;
    public const float CellSize = 2.5f;

    /// <summary>Seconds after a sleep for which nobody sleeps the day away again: a sixth of one of the sun's days.</summary>
    public const int Freshness = 480;

    /// <summary>Seconds of the sun for which it isn't worth lying down, and after which nobody is fresh.</summary>
    public const int Nap = 45;

    /// <summary>Seconds in which a floor or a wall gives back all that it took: for as long as somebody may still change his plan.</summary>
    public const int Regret = 3600;

    /// <summary>The type of floors, walls, windows and doors.</summary>
    public const int Structure = 1;

    const int Pieces = 4;

    public static bool IsFloor(CSVHomeBuildModel model) => model is { iType: Structure, iSubType: 1 };

    public static bool IsWall(CSVHomeBuildModel model) => model is { iType: Structure, iSubType: 2 or 3 or 4 };

    public static bool IsDoor(CSVHomeBuildModel model) => model is { iType: Structure, iSubType: 3 };

    public static bool IsPlainWall(CSVHomeBuildModel model) => model is { iType: Structure, iSubType: 2 };

    /// <summary>A door or a window.</summary>
    public static bool IsOpening(CSVHomeBuildModel model) => IsWall(model) && !IsPlainWall(model);

    /// <summary>A door goes in where a wall or a window stands, a window where a wall does, and something stronger where its like does.</summary>
    public static bool TakesPlaceOf(CSVHomeBuildModel model, CSVHomeBuildModel standing) => IsStronger(model, standing)
        || (IsOpening(model) && (IsPlainWall(standing) || (IsDoor(model) && IsOpening(standing) && !IsDoor(standing))));

    /// <summary>Whether two pieces of a house are mostly of the same material. What else a door wants, such as hinges, doesn't count.</summary>
    public static bool AreOfOneMaterial(CSVHomeBuildModel model, CSVHomeBuildModel other) =>
        ParseItems(model.sNeedItem).FirstOrDefault().Id == ParseItems(other.sNeedItem).FirstOrDefault().Id;

    /// <summary>Whether one piece of a house is what another would be of a better material.</summary>
    public static bool IsStronger(CSVHomeBuildModel model, CSVHomeBuildModel standing) =>
        model.iType == Structure && standing.iType == Structure && model.iSubType == standing.iSubType && model.iMaxHP > standing.iMaxHP;

    /// <summary>A floor slides under whatever may stand on it.</summary>
    public static bool SlidesUnder(CSVHomeBuildModel floor, CSVHomeBuildModel standing) =>
        IsFloor(floor) && standing.iType != Structure && standing.iListCondition.Contains(floor.iBuildID);

    public static bool IsOnGrid(int x, int z) => x is >= 0 and < Cells && z is >= 0 and < Cells;

    /// <summary>The sides of a cell are 0 left, 1 ahead, 2 right and 3 behind.</summary>
    public static int Opposite(int side) => (side + 2) % 4;

    /// <summary>The cell across a side, which may lie off the grid.</summary>
    public static (int X, int Z) Across(int x, int z, int side) => side switch
    {
        0 => (x - 1, z),
        1 => (x, z + 1),
        2 => (x + 1, z),
        3 => (x, z - 1),
        _ => (x, z),
    };

    /// <summary>The column or row of a coordinate of the world, which may lie off the grid.</summary>
    public static int IndexOf(float coordinate) => (int)Math.Clamp(MathF.Floor(coordinate / CellSize), -Cells, Cells) + Cells / 2;

    /// <summary>The levels of one building share a name and a limit.</summary>
    public static bool CountTogether(CSVHomeBuildModel a, CSVHomeBuildModel b) => a.iBuildID == b.iBuildID || a.sBuildName == b.sBuildName;

    /// <summary>What something in pieces turns into; nothing for other buildings.</summary>
    public static IEnumerable<CSVHomeBuildModel> WholesOf(
        CSVHomeBuildModel model, IReadOnlyDictionary<int, CSVProductRecipe> recipes, IReadOnlyDictionary<int, CSVHomeBuildModel> models) =>
        model.iFunctionType == Pieces && Numbers.TryInt(model.sFunctionParam, out var id) && recipes.TryGetValue(id, out var recipe)
            ? ParseProducts(recipe.sProductItem).Select(product => models.GetValueOrDefault(product.Id)).OfType<CSVHomeBuildModel>()
            : [];

    /// <summary>Materials such as "5;2:7;1". What can't be read is skipped.</summary>
    public static List<(int Id, int Count)> ParseItems(string text) => ConfigText.ToPairs(text, ':', ';');

    /// <summary>Products such as "5:2;7:1".</summary>
    public static List<(int Id, int Count)> ParseProducts(string text) => ConfigText.ToPairs(text, ';', ':');

    /// <summary>
    /// What mends a building that has been beaten: of the first thing that it is made of half as much as of it is gone, and one piece when that is
    /// half of the building. For a lamp that is nothing: nobody sits in the dark for want of a piece of glass.
    /// </summary>
    public static List<(int Id, int Count)> MendingOf(CSVHomeBuildModel model, int lost) => [.. ParseItems(model.sNeedItem).Take(1)
        .Where(static need => need.Count > 1)
        .Select(need => (need.Id, Math.Max(need.Count * lost / Math.Max(1, 2 * model.iMaxHP), 2 * lost < model.iMaxHP ? 0 : 1)))];

    /// <summary>So little is left of a building that one more blow would take it. The late leave what they spare.</summary>
    public static bool IsDown(CSVHomeBuildModel model, int left) => left < model.iDamgePerAttack;

    /// <summary>The gold that it costs not to wait so many seconds.</summary>
    public static int PriceOfTime(int seconds) => (int)(seconds switch
    {
        >= 1 and <= 300 => MathF.Ceiling(seconds / 15f),
        > 300 and <= 600 => 20 + MathF.Ceiling((seconds - 300) / 30f),
        > 600 and <= 3600 => 30 + MathF.Ceiling((seconds - 600) / 300f),
        _ => 40 + MathF.Ceiling((seconds - 3600) / 900f),
    });
}
