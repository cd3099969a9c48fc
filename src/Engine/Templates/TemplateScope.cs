using System.Text;

namespace Engine;

/// <summary>The parameters that a shared piece was given: "$name", "$(name)" or "$(name:what stands there without it)".</summary>
sealed class TemplateScope(IReadOnlyList<TemplateValue> given)
{
    public static readonly TemplateScope Empty = new([]);

    /// <summary>The text with the parameters put in; null when one is missing, whose name is then told.</summary>
    public string? Fill(string text, out string missing)
    {
        missing = "";
        if (!text.Contains('$'))
            return text;

        var filled = new StringBuilder();
        for (var at = 0; at < text.Length;)
        {
            var next = text.IndexOf('$', at);
            if (next < 0)
                next = text.Length;
            filled.Append(text, at, next - at);
            at = next;
            if (at == text.Length)
                break;

            var (name, otherwise, length) = Parameter(text.AsSpan(at));
            if ((Find(name) ?? otherwise) is not { } value)
            {
                missing = name;
                return null;
            }

            filled.Append(value);
            at += length;
        }

        return filled.ToString();
    }

    /// <summary>Adds the names of the parameters in a text to a set. Those that must be given go into a second one too.</summary>
    public static void Collect(string text, HashSet<string> names, HashSet<string> required)
    {
        for (var at = text.IndexOf('$'); at >= 0; at = text.IndexOf('$', at + 1))
        {
            var (name, otherwise, _) = Parameter(text.AsSpan(at));
            names.Add(name);
            if (otherwise is null)
                required.Add(name);
        }
    }

    static (string Name, string? Otherwise, int Length) Parameter(ReadOnlySpan<char> text)
    {
        if (text.Length > 1 && text[1] == '(' && text.IndexOf(')') is > 0 and var end)
        {
            var inner = text[2..end];
            var colon = inner.IndexOf(':');
            return colon < 0 ? (inner.ToString(), null, end + 1) : (inner[..colon].ToString(), inner[(colon + 1)..].ToString(), end + 1);
        }

        var length = 1;
        while (length < text.Length && char.IsAsciiLetterOrDigit(text[length]))
            length++;
        return (text[1..length].ToString(), null, length);
    }

    string? Find(string name)
    {
        foreach (var value in given)
        {
            if (value.Name == name)
                return value.Text;
        }

        return null;
    }
}
