/*
 * Sets columns from text through TableInfo and checks the stored value, or the reason for a
 * refusal. Numbers in lists are separated by commas and may have blanks around them, an empty text
 * gives 0 or an empty list, and plain text is kept with its blanks and commas.
 */
using CSV;

namespace Tables.Tests;

public class ColumnInfoTests
{
    [Theory]
    [InlineData("CSVLevel", "lExp", "5000000000", "5000000000")]
    [InlineData("CSVLevel", "iLevel", "", "0")]
    [InlineData("CSVMapConfig", "fArrPosition", "1.5, -2", "1.5|-2")]
    [InlineData("CSVCarInfo", "iListHpMax", "100,200", "100|200")]
    [InlineData("CSVCarInfo", "iListHpMax", "", "")]
    [InlineData("CSVWeapon", "sListSkillID", "1#2001, 2#2002", "1#2001|2#2002")]
    [InlineData("CSVItemAll", "sDesc", " kept, as it is ", " kept, as it is ")]
    public void A_text_becomes_the_value_of_a_column(string table, string column, string text, string value)
    {
        var row = TableInfo.Find(table)!.AddRow(new());

        Assert.True(TableInfo.Find(table)!.FindColumn(column)!.TrySet(row, text, out _));

        var found = row.GetType().GetField(column)!.GetValue(row)!;
        // A string is enumerable too, and without the exception it would be joined letter by
        // letter.
        Assert.Equal(value, found is System.Collections.IEnumerable items and not string
            ? string.Join('|', items.Cast<object>().Select(Convert.ToString))
            : $"{found}");
    }

    /// <summary>
    /// 3000000000 is beyond an int's 2147483647. NaN is refused although .NET can parse it as a
    /// float.
    /// </summary>
    [Theory]
    [InlineData("iItemID", "12x", "iItemID: \"12x\" is not a whole number.")]
    [InlineData("iItemID", "3000000000", "iItemID: \"3000000000\" is not a whole number.")]
    [InlineData("fItemValue", "NaN", "fItemValue: \"NaN\" is not a number.")]
    public void A_wrong_text_is_refused_with_a_reason(string column, string text, string reason)
    {
        var table = TableInfo.Find("CSVItemAll")!;

        Assert.False(table.FindColumn(column)!.TrySet(new CSVItemAll(), text, out var problem));
        Assert.Equal(reason, problem);
    }
}
