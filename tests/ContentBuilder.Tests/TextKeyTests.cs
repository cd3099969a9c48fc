using System.Text.RegularExpressions;
using ContentBuilder.Tables;

namespace ContentBuilder.Tests;

/// <summary>The builder checks the keys in templates. Those in code and in tables are looked up here.</summary>
public sealed partial class TextKeyTests
{
    /// <summary>These only look like keys.</summary>
    static readonly string[] widgetNames = ["txt_head", "txt_header", "txt_content"];

    [Fact]
    public void EveryKeyThatCodeOrATableNamesHasAText()
    {
        var content = Checkout.Content;
        var known = content.Files("texts", "*.txt").Concat(content.Files("start", "*.txt"))
            .SelectMany(file => TextFile.Entries(file, File.ReadLines(file), new Mistakes()))
            .Where(entry => entry.Text != "").Select(entry => entry.Key).Concat(widgetNames).ToHashSet();
        var named = content.Files("../src", "*.cs").Concat(content.Files("tables", "*.txt"))
            .SelectMany(file => Key().Matches(File.ReadAllText(file)).Select(match => (File: file, Key: match.Groups["key"].Value)))
            .ToList();

        Assert.NotEmpty(named);
        Assert.All(named, one => Assert.True(IsKnown(one.Key), $"{content.Name(one.File)}: there is no text \"{one.Key}\""));

        // Code adds a number or a name to a key that ends in "_".
        bool IsKnown(string key) =>
            known.Contains(key) || key.EndsWith('_') && known.Any(whole => whole.StartsWith(key, StringComparison.Ordinal));
    }

    /// <summary>What begins as keys do, and whatever else is looked up as it stands.</summary>
    [GeneratedRegex(
        """(?<=["|=] *)(?<key>(txt|text|tex|tet|msg)_\w+( (?="))?)|\b(GetString|GetInternalStr|ShowTip)\("(?<key>[^"\\]+)"\)""")]
    private static partial Regex Key();
}
