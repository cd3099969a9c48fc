using System.Globalization;
using System.Numerics;

namespace ContentBuilder.Models;

/// <summary>
/// One line of a model or clip file: words, then options such as "bevel=.02". Words with blanks stand in
/// double quotes; "# " begins a remark.
/// </summary>
sealed class TextLine
{
    readonly List<string> words = [];
    readonly Dictionary<string, string> options = [];
    readonly HashSet<string> asked = [];
    int next;

    public TextLine(string file, int number, string text)
    {
        File = file;
        Number = number;
        Text = text;
        foreach (var token in Tokens(text))
        {
            var sign = token.IndexOf('=');
            if (sign > 0)
                options[token[..sign]] = token[(sign + 1)..];
            else
                words.Add(token);
        }
    }

    public string File { get; }

    public int Number { get; }

    public string Text { get; }

    /// <summary>A number that stays the same as long as the line does, so that one edit doesn't change all else.</summary>
    public int Seed => (int)(Text.Aggregate(2166136261, (hash, letter) => (hash ^ letter) * 16777619) >> 8);

    public bool IsEmpty => words.Count == 0 && options.Count == 0;

    public bool HasMore => next < words.Count;

    public bool HasNumber => Peek is { } word && float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    public string? Peek => HasMore ? words[next] : null;

    /// <summary>Reads all lines of a file that say something. What is wrong with one is told, and the next goes on.</summary>
    public static void ReadAll(string file, MistakeSink mistakes, Action<TextLine> read)
    {
        var number = 0;
        foreach (var text in System.IO.File.ReadLines(file))
            ReadOne(file, ++number, text, mistakes, read);
    }

    public static void ReadOne(string file, int number, string text, MistakeSink mistakes, Action<TextLine> read)
    {
        try
        {
            var line = new TextLine(file, number, text);
            if (line.IsEmpty)
                return;

            read(line);
            line.End();
        }
        catch (LineException error)
        {
            mistakes(file, number, error.Message);
        }
    }

    public string Word(string meaning) => HasMore ? words[next++] : throw new LineException($"{meaning} is missing");

    public float Float(string meaning) => ParseFloat(Word(meaning));

    public Vector3 Vector(string meaning) => new(Float(meaning), Float(meaning), Float(meaning));

    /// <summary>True when the next word is the given one, which is then read.</summary>
    public bool Flag(string word)
    {
        if (Peek != word)
            return false;

        next++;
        return true;
    }

    /// <summary>The numbers that follow, each word holding as many as its commas say.</summary>
    public List<float[]> Points()
    {
        var points = new List<float[]>();
        while (Peek is { } word && word.Contains(','))
        {
            points.Add(ParseFloats(word));
            next++;
        }

        return points;
    }

    public string? Option(string name)
    {
        asked.Add(name);
        return options.GetValueOrDefault(name);
    }

    public float Option(string name, float otherwise) => Option(name) is { } text ? ParseFloat(text) : otherwise;

    /// <summary>Three numbers, of which the last may be left out, or one for all three.</summary>
    public Vector3 Option(string name, Vector3 otherwise)
    {
        if (Option(name) is not { } text)
            return otherwise;

        return ParseFloats(text) switch
        {
            [var all] => new Vector3(all),
            [var x, var y] => new Vector3(x, y, 0),
            [var x, var y, var z] => new Vector3(x, y, z),
            _ => throw new LineException($"{name} takes one to three numbers"),
        };
    }

    public IReadOnlyList<KeyValuePair<string, string>> AllOptions()
    {
        asked.UnionWith(options.Keys);
        return [.. options];
    }

    /// <summary>Fails when something on the line was never read.</summary>
    public void End()
    {
        if (HasMore)
            throw new LineException($"\"{words[next]}\" is not understood");
        if (options.Keys.FirstOrDefault(name => !asked.Contains(name)) is { } unknown)
            throw new LineException($"there is no option \"{unknown}\" here");
    }

    public static float ParseFloat(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : throw new LineException($"\"{text}\" is not a number");

    public static float[] ParseFloats(string text) => [.. text.Split(',').Select(ParseFloat)];

    /// <summary>Finds a used file beside the one that uses it or in a folder above.</summary>
    public static string FindFile(string user, string name)
    {
        for (var folder = Path.GetDirectoryName(Path.GetFullPath(user)); folder is not null; folder = Path.GetDirectoryName(folder))
        {
            var file = Path.Combine(folder, name + ".txt");
            if (System.IO.File.Exists(file))
                return file;
        }

        throw new LineException($"there is no file \"{name}.txt\" here or in a folder above");
    }

    static IEnumerable<string> Tokens(string text)
    {
        var i = 0;
        while (i < text.Length)
        {
            if (char.IsWhiteSpace(text[i]))
            {
                i++;
                continue;
            }

            if (text[i] == '#' && (i + 1 == text.Length || text[i + 1] == ' '))
                yield break;

            var start = i;
            var quoted = false;
            for (; i < text.Length && (quoted || !char.IsWhiteSpace(text[i])); i++)
            {
                if (text[i] == '"')
                    quoted = !quoted;
            }

            if (quoted)
                throw new LineException("a closing \" is missing");
            yield return text[start..i].Replace("\"", "");
        }
    }
}
