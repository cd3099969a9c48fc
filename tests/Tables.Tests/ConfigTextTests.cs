/*
 * Runs the ConfigText parsers on short texts and compares each outcome, value or exception, as one
 * string. A case names its parser by a key in a dictionary; Try calls it and Show writes the
 * result out, going into tuples and lists. The parsers differ in how they treat missing, surplus
 * and unreadable parts, and the cases pin that down for each.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Zell.Character;

namespace Tables.Tests;

public class ConfigTextTests
{
    /// <summary>
    /// Attributes take only constants, so a case can't pass a method and gives a key instead.
    /// Results are boxed to object to give the parsers one signature.
    /// </summary>
    static readonly Dictionary<string, Func<string, object>> parsers = new()
    {
        ["II"] = text => ConfigText.ToIITuple(text),
        ["FF"] = text => ConfigText.ToFFTuple(text),
        ["FI"] = text => ConfigText.ToFITuple(text),
        ["FFList"] = text => ConfigText.ToFFListTuple(text),
        ["III"] = text => ConfigText.ToIIITuple(text),
        ["IIII"] = text => ConfigText.ToIIIITuple(text),
        ["IS"] = text => ConfigText.ToISTuple(text),
        ["FS"] = text => ConfigText.ToFSTuple(text),
        ["SI"] = text => ConfigText.ToSITuple(text),
        ["SV3"] = text => ConfigText.ToSV3Tuple(text),
        ["V2F"] = text => ConfigText.ToV2FTuple(text),
        ["IIS"] = text => ConfigText.ToIISTuple(text),
        ["V2"] = text => ConfigText.ToV2(text),
        ["V3"] = text => ConfigText.ToV3(text),
        ["Vector3"] = text => ConfigText.ToVector3(text),
        ["DoubleInt"] = text => ConfigText.String2DoubleInt(text, ','),
        ["Dic"] = text => ConfigText.String2Dic(text, ';', ':'),
    };

    /// <summary>
    /// Missing parts often become 0 and surplus ones are ignored, but III, IS and SV3 give only
    /// defaults when parts are missing: "x:2" is not even read as a number. V2 and Vector3 turn
    /// unreadable numbers into zeros where V3 throws. A number too large for an int is a
    /// FormatException, not an overflow. In Dic a trailing ";" leaves an empty entry that fails,
    /// and a repeated key throws.
    /// </summary>
    [Theory]
    [InlineData("II", "", "0 0")]
    [InlineData("II", "7", "7 0")]
    [InlineData("II", "7:8:9", "7 8")]
    [InlineData("II", " +7 : -8 ", "7 -8")]
    [InlineData("II", ":5", "FormatException")]
    [InlineData("II", "1.5:2", "FormatException")]
    [InlineData("II", "2147483648", "FormatException")]
    [InlineData("FF", "1.5", "1.5 0")]
    [InlineData("FF", "1e2:-.5", "100 -0.5")]
    [InlineData("FF", "1,5", "FormatException")]
    [InlineData("FF", "1:NaN", "FormatException")]
    [InlineData("FI", "0.5:12", "0.5 12")]
    [InlineData("FFList", "", "0 []")]
    [InlineData("FFList", "4", "4 []")]
    [InlineData("FFList", "1.5:2:3", "1.5 [2,3]")]
    [InlineData("III", "1:2", "0 0 0")]
    [InlineData("III", "x:2", "0 0 0")]
    [InlineData("III", "1:2:x", "FormatException")]
    [InlineData("IIII", "1:2:3", "1 2 3 0")]
    [InlineData("IIII", "1:2:3:4:x", "1 2 3 4")]
    [InlineData("IS", "5", "0 ")]
    [InlineData("IS", "5: a ", "5  a ")]
    [InlineData("FS", "2.5:horn:x", "2.5 horn")]
    [InlineData("SI", "a:3", "a 3")]
    [InlineData("SV3", "name:1:2", " <0,0,0>")]
    [InlineData("SV3", "name:1:2:3", "name <1,2,3>")]
    [InlineData("V2F", "1:2:3", "<1,2> 3")]
    [InlineData("IIS", "1:2:text", "1 2")]
    [InlineData("IIS", "x", "0 0")]
    [InlineData("V2", "abc#2", "<0,2>")]
    [InlineData("V2", "3", "<3,0>")]
    [InlineData("V2", "", "<0,0>")]
    [InlineData("V3", "1;2;3", "<1,2,3>")]
    [InlineData("V3", "1;2;3;4", "<0,0,0>")]
    [InlineData("V3", "1;x;3", "FormatException")]
    [InlineData("Vector3", "1:2:3", "<1,2,3>")]
    [InlineData("Vector3", "1:2:x", "<0,0,0>")]
    [InlineData("Vector3", "", "<0,0,0>")]
    [InlineData("DoubleInt", "1,2,x", "1 2")]
    [InlineData("DoubleInt", "1", "IndexOutOfRangeException")]
    [InlineData("Dic", "1:2;3:4", "[[1,2],[3,4]]")]
    [InlineData("Dic", "1:2;", "FormatException")]
    [InlineData("Dic", "1:2;3", "IndexOutOfRangeException")]
    [InlineData("Dic", "1:2;1:3", "ArgumentException")]
    public void Compound_texts_follow_their_separators(string parser, string text, string expected) =>
        Assert.Equal(expected, Try(() => parsers[parser](text)));

    [Fact]
    public void Lists_become_vectors()
    {
        // The list replaces only the components it has: 5 takes the place of 1, while 2 and 3 come
        // from the second argument.
        Assert.Equal(new(5, 2, 3), ConfigText.ToVec3([5f], new Vector3(1, 2, 3)));
        // The cast chooses the overload, since a bare null would fit more than one type.
        Assert.Equal(default, ConfigText.ToVec3((float[]?)null));
        Assert.Equal(new(1, 2, 0), ConfigText.ToVec3(new List<float> { 1, 2 }));
        // The verbatim string holds a backslash and an "n", which become a real line feed.
        Assert.Equal("a\nb\n", ConfigText.StringLF(@"a\nb\n"));
        Assert.False(ConfigText.IsValid("   "));
    }

    /// <summary>
    /// Gives the exception's exact type name, so a case that expects a failure looks like any
    /// other. A derived exception type would not match.
    /// </summary>
    static string Try(Func<object> parse)
    {
        try
        {
            return Show(parse());
        }
        catch (Exception error)
        {
            return error.GetType().Name;
        }
    }

    /// <summary>
    /// Uses the invariant culture, so 1.5 has a point on any machine. Tuples are joined by blanks
    /// and lists put in brackets: "1.5:2:3" as FFList shows as "1.5 [2,3]". A null shows as
    /// nothing, so these cases can't tell a null text from an empty one.
    /// </summary>
    static string Show(object value) => value switch
    {
        Vector2 v => string.Create(CultureInfo.InvariantCulture, $"<{v.X},{v.Y}>"),
        Vector3 v => string.Create(CultureInfo.InvariantCulture, $"<{v.X},{v.Y},{v.Z}>"),
        System.Runtime.CompilerServices.ITuple t => string.Join(' ', Enumerable.Range(0, t.Length).Select(i => Show(t[i]!))),
        KeyValuePair<int, int> pair => $"[{pair.Key},{pair.Value}]",
        IEnumerable items and not string => $"[{string.Join(',', items.Cast<object>().Select(Show))}]",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };
}
