/*
 * Checks how AttributeNames turns texts such as "atk=10;atk_pct=0.5" into pairs and finds
 * attributes by name or id, and how AttrPair shows a value. Xunit makes a new instance for each
 * case, so each starts with the constructor's definitions and an empty error list. Faults in a
 * text arrive in that list through the callback.
 */
using CSV;
using Zell.Character;

namespace Tables.Tests;

public class AttributeNamesTests
{
    readonly List<string> errors = [];
    readonly AttributeNames names;

    public AttributeNamesTests()
    {
        names = new(errors.Add);
        names.AddItem(Define(100, "atk", "Attack"));
        names.AddItem(Define(300, "speed", "Speed"));
        // Takes id 100 and its names a second time. GetDesc must still give "Attack" below, so the
        // first definition stays.
        names.AddItem(Define(100, "atk", "Later"));
    }

    /// <summary>
    /// Blank entries are skipped, what follows a second "=" is dropped, and names are
    /// case-sensitive. A faulty entry is reported and left out, while valid ones beside it remain.
    /// </summary>
    [Theory]
    [InlineData("atk=10;atk_pct=0.5", "atk 10|atk_pct 0.5")]
    [InlineData("atk=1=x; ;atk=2", "atk 1|atk 2")]
    [InlineData("", "")]
    [InlineData(";  ;", "")]
    [InlineData("atk=1;atk", "atk 1", "属性解析失败！ str = atk=1;atk")]
    [InlineData("foo=1;atk=2", "atk 2", "属性解析失败！ 属性未定义 = foo")]
    [InlineData("ATK=1", "", "属性解析失败！ 属性未定义 = ATK")]
    [InlineData("atk=abc", "", "属性解析失败！ 属性值非值类型 = atk")]
    public void Texts_give_the_valid_entries(string text, string pairs, string? error = null)
    {
        Assert.Equal(pairs, string.Join('|', names.Parse(text).Select(p => $"{p.ParseUseDef} {p.Value}")));
        Assert.Equal(error == null ? [] : [error], errors);
    }

    /// <summary>
    /// The short form of "atk" cuts towards zero, so 12.9 gives 12 and -3.7 gives -3. A rate is
    /// shown times 100: -0.00001 is -0.001%, which rounds to nothing and must not keep its minus.
    /// </summary>
    [Theory]
    [InlineData("atk_pct", 0.125f, "+12.5%", "+12.5%")]
    [InlineData("atk_pct", 0.5f, "+50%", "+50%")]
    [InlineData("atk_pct", 0.00125f, "+0.12%", "+0.12%")]
    [InlineData("atk_pct", -0.00001f, "+0%", "+0%")]
    [InlineData("atk", 12.9f, "12", "12.90")]
    [InlineData("atk", -3.7f, "-3", "-3.70")]
    [InlineData("speed", 3f, "3.00", "3.00")]
    public void Values_show_as_players_read_them(string name, float value, string shown, string exact)
    {
        var pair = new AttrPair(names.Find(name)!, value, name);

        Assert.Equal((shown, exact), (pair.StrValue, pair.StrValue1));
    }

    [Fact]
    public void Attributes_are_found_by_each_of_their_names_and_ids()
    {
        Assert.Equal(["atk", "atk_add", "atk_pct", ""], new[] { 100, 101, 102, 9 }.Select(names.FindAttrName));
        Assert.Equal("Attack", names.GetDesc("atk"));
        Assert.Null(names.GetDesc("atk_pct"));
        // Both entries fall under the key "atk", and the later one, 0.2, is what remains.
        Assert.Equal(0.2f, names.ParseDic("atk=1;atk_pct=0.2")["atk"].Value);
        Assert.Equal(100, names.SingleParse("atk_add=3")?.Id);
    }

    /// <summary>
    /// One row defines three attributes: 100 "atk" also brings 101 "atk_add" and 102 "atk_pct".
    /// </summary>
    static CSVAttrDefine Define(int id, string name, string shown) => new()
    {
        iAttrID = id,
        iAttrValueId = id + 1,
        iAttrRateId = id + 2,
        sAttrDefine = name,
        sAttrValueDefine = name + "_add",
        sAttrRateDefine = name + "_pct",
        sAttrName = shown,
    };
}
