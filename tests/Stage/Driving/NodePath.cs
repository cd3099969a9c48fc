using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Driving;

/// <summary>
/// Finds shown objects by a path that names only what matters: each step lies anywhere below the one before. A step is a name, with or
/// without "(Clone)" and blanks; * for a child; ^ for the parent; "words" for a label; @1000 for an item's icon and @cog for any picture.
/// #2 behind a step takes its second match.
/// </summary>
public static class NodePath
{
    const float LeastAlpha = 0.001f;

    /// <summary>The interface is looked at before the world.</summary>
    public static IEnumerable<SceneObject> Find(string path)
    {
        var steps = Split(path, '/');
        var found = Pick(Roots().SelectMany(root => Below(root).Prepend(root)), steps[0]);
        foreach (var step in steps.Skip(1))
        {
            var near = step[0] switch
            {
                '^' => found.Select(item => item.Parent).OfType<SceneObject>(),
                '*' => found.SelectMany(item => item.Children.Where(child => child.ActiveSelf)),
                '"' or '@' => found.SelectMany(item => Below(item).Prepend(item)),
                _ => found.SelectMany(item => Below(item).OrderBy(below => below.Parent != item)),
            };
            found = Pick(near.Distinct(), step);
        }

        return found;
    }

    /// <summary>It is there, but nothing of it can be seen. A clear area that takes touches is meant to be so.</summary>
    public static bool IsFaded(SceneObject item)
    {
        var isArea = item.Get<PointerListener>() is not null && item.Get<Label>() is null;
        for (var above = item; above is not null; above = above.Parent)
        {
            if (above.Get<Panel>() is { Alpha: < LeastAlpha }
                || above.Get<Widget>() is { Alpha: < LeastAlpha } && !(above == item && isArea))
                return true;
        }

        return false;
    }

    /// <summary>The roots of the interface.</summary>
    public static IEnumerable<SceneObject> Screens() =>
        Roots().SelectMany(root => root.GetAllBelow<UIRoot>(false)).Select(screen => screen.Object);

    /// <summary>Cuts a text wherever a letter stands outside quotes.</summary>
    public static List<string> Split(string text, char separator)
    {
        var parts = new List<string>();
        var start = 0;
        var isQuoted = false;
        for (var i = 0; i <= text.Length; i++)
        {
            if (i < text.Length && text[i] == '"')
                isQuoted = !isQuoted;
            if (i < text.Length && (isQuoted || text[i] != separator))
                continue;

            if (i > start)
                parts.Add(text[start..i]);
            start = i + 1;
        }

        return parts;
    }

    public static string ShortName(SceneObject item) => item.Name.Replace("(Clone)", "").Replace(" ", "");

    /// <summary>While the loading picture covers the screen, nothing else can be seen.</summary>
    static IEnumerable<SceneObject> Roots() => World.Current.Scenes.Current.Roots.Concat(World.Current.Scenes.Kept.Roots)
        .Where(root => root.ActiveSelf && (!LoadingSceneComponent.isLoading || root.Get<LoadingSceneComponent>() is not null))
        .OrderBy(root => root.GetBelow<UIRoot>() is null);

    static IEnumerable<SceneObject> Below(SceneObject item)
    {
        var open = new Stack<SceneObject>(item.Children.Reverse());
        while (open.TryPop(out var next))
        {
            if (!next.ActiveSelf)
                continue;

            yield return next;
            for (var i = next.ChildCount - 1; i >= 0; i--)
                open.Push(next[i]);
        }
    }

    static IEnumerable<SceneObject> Pick(IEnumerable<SceneObject> items, string step)
    {
        if (step.LastIndexOf('#') is > 0 and var mark && int.TryParse(step[(mark + 1)..], CultureInfo.InvariantCulture, out var number))
            return Pick(items, step[..mark]).Skip(number - 1).Take(1);

        return step[0] switch
        {
            '*' or '^' => items,
            '"' => Saying(items, step.Trim('"')),
            '@' => Showing(items, step[1..]),
            _ => Named(items, step.Replace("(Clone)", "").Replace(" ", "")),
        };
    }

    static IEnumerable<SceneObject> Named(IEnumerable<SceneObject> items, string name) =>
        items.Where(item => item.Name.StartsWith(name[0]) && ShortName(item) == name);

    /// <summary>A number must be the whole text, as must words behind an equals sign.</summary>
    static IEnumerable<SceneObject> Saying(IEnumerable<SceneObject> items, string words)
    {
        var isWhole = words.StartsWith('=') || words.All(char.IsAsciiDigit);
        return items.Where(item => item.Get<Label>() is { Enabled: true, Text: var text }
            && (isWhole ? text == words.TrimStart('=') : text.Contains(words, StringComparison.Ordinal)));
    }

    static IEnumerable<SceneObject> Showing(IEnumerable<SceneObject> items, string picture)
    {
        if (int.TryParse(picture, CultureInfo.InvariantCulture, out var id))
            picture = LocalData.Instance.ItemAll.GetValueOrDefault(id)?.sIconPath ?? throw new StageException($"There is no item {id}");

        var name = LastPart(picture);
        return items.Where(item => item.Get<Sprite>() is { Enabled: true } sprite && LastPart(sprite.Picture?.Name ?? "") == name);
    }

    static string LastPart(string path) => path[(path.LastIndexOf('/') + 1)..];
}
