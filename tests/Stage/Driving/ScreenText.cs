using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace Stage.Driving;

/// <summary>Tells in words what the interface shows.</summary>
public static partial class ScreenText
{
    /// <summary>Units of the interface: 13 pixels on the smallest screen, 1024 x 600.</summary>
    const float LeastHeight = 16;

    /// <summary>Seconds.</summary>
    const float LongestArrival = 0.2f;

    /// <summary>Every label and button with the path to it; a button that is covered stands in brackets.</summary>
    public static string Describe(IEnumerable<SceneObject>? items = null, bool showsPictures = false)
    {
        var text = new StringBuilder();
        foreach (var item in items ?? NodePath.Screens().SelectMany(root => root.Children))
            Describe(item, text, showsPictures, 0);
        return text.ToString();
    }

    /// <summary>A label that shows a key or a gap of a text; null when there is none.</summary>
    public static Label? FindUnfinished() => NodePath.Screens()
        .SelectMany(root => root.GetAllBelow<Label>())
        .FirstOrDefault(label => label is { IsRunning: true, HasMarkup: true } && Unfinished().IsMatch(label.Text));

    /// <summary>A label that can't be read on a small screen; null when there is none.</summary>
    public static Label? FindTiny() => NodePath.Screens()
        .SelectMany(root => root.GetAllBelow<Label>())
        .FirstOrDefault(label => label is { IsRunning: true, Text.Length: > 0 } && label.Arranged.LineHeight - label.Spacing < LeastHeight);

    /// <summary>A panel or a box is coming in, and can't be judged by its first pale moments.</summary>
    public static bool IsArriving() => NodePath.Screens()
        .SelectMany(root => root.GetAllBelow<TweenAlpha>())
        .Any(tween => tween is { IsRunning: true, Repeat: TweenStyle.Once, Duration: <= LongestArrival } && tween.From < tween.To);

    [GeneratedRegex(@"\b(txt|msg)_\w+|\{\d\}")]
    private static partial Regex Unfinished();

    static void Describe(SceneObject item, StringBuilder text, bool showsPictures, int depth)
    {
        if (!item.ActiveSelf || NodePath.IsFaded(item))
            return;

        var own = item.Get<PointerListener>() is null ? "" : Hands.CanTouch(item) ? " *" : " (*)";
        if (item.Get<Label>() is { Text.Length: > 0 } label)
            own += $" \"{label.Text.ReplaceLineEndings("\\n")}\"";
        if (showsPictures && item.Get<Sprite>()?.Picture is { } picture)
            own += $" @{picture.Name}";
        var below = new StringBuilder();
        foreach (var child in item.Children)
            Describe(child, below, showsPictures, depth + 1);
        if (own.Length > 0 || below.Length > 0)
            text.Append(' ', depth).Append(NodePath.ShortName(item)).Append(own).Append('\n').Append(below);
    }
}
