using System.Text.RegularExpressions;

namespace Game.Tests;

public sealed partial class StyleTests
{
    /// <summary>One statement a line: several variables are set at once only where one takes over what another one had.</summary>
    [Fact]
    public void OnlySwapsSetSeveralVariablesAtOnce()
    {
        var packed =
            from file in Sources()
            let text = File.ReadAllText(file)
            from match in Assignment().Matches(text)
            where !match.Groups["targets"].Value.Split(", ").Any(target => IsIn(match.Groups["values"].Value, target))
            select $"{file}({text[..match.Index].Count(letter => letter == '\n') + 1}): {match.Value}";

        var told = string.Join('\n', packed);
        Assert.True(told == "", told);
    }

    static IEnumerable<string> Sources()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Valley.slnx")))
            folder = folder.Parent!;
        return new[] { "src", "tests" }
            .SelectMany(part => Directory.EnumerateFiles(Path.Combine(folder.FullName, part), "*.cs", SearchOption.AllDirectories))
            .Where(file => !file.EndsWith(".g.cs", StringComparison.Ordinal));
    }

    static bool IsIn(string values, string name) => Regex.IsMatch(values, $@"(?<!\w){Regex.Escape(name)}(?!\w)");

    /// <summary>"(one, other) = (other, one);", where the values can hold brackets of their own.</summary>
    [GeneratedRegex(@"\((?<targets>[^()=;""]+,[^()=;""]+)\) = \((?<values>(?:[^();]|(?<open>\()|(?<-open>\)))*(?(open)(?!)))\)[;)]")]
    private static partial Regex Assignment();
}
