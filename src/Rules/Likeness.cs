using CSV;

namespace Rules;

/// <summary>
/// The looks of a player of whom others are told no more than his number and his role: each has a face of his own in lists and letters. The
/// players whom the server plays look like it everywhere.
/// </summary>
/// <param name="HairStyle">The id of its row, as the others.</param>
public readonly record struct Likeness(int HairStyle, int HairColor, int BodyColor)
{
    /// <summary>The ids of a role's hairstyles begin with its own.</summary>
    const int StylesOfRole = 100;

    public static Likeness Of(TableSet tables, long playerId, int role)
    {
        var styles = tables.CSVHairStyle.FindAll(row => row.iHairID / StylesOfRole == role);
        return new Likeness(
            styles.Count == 0 ? 0 : Choose(styles, playerId).iHairID,
            Choose(tables.CSVHairColor, playerId).iHairColorID,
            Choose(tables.CSVBodyColor, playerId).iBodyColorID);
    }

    static T Choose<T>(List<T> rows, long playerId) => rows[(int)(playerId % rows.Count)];
}
