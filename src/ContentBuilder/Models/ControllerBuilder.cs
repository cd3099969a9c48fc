/*
 * Gathers the state names of all lines into one dictionary and makes a controller of it. Each name
 * maps to null, so the states carry no clips here, and a repeated name is reported while its first
 * entry stays.
 */
using System.Globalization;
using Engine;

namespace ContentBuilder.Models;

/// <summary>Reads the states that a body can be in from a text file: their names, and "name*5" for name1 to name5.</summary>
public static class ControllerBuilder
{
    public static AnimatorController Build(string file, MistakeSink mistakes)
    {
        var states = new Dictionary<string, AnimationClip?>();
        var number = 0;
        foreach (var text in File.ReadLines(file))
        {
            number++;
            var line = new TextLine(file, number, text);
            while (line.HasMore)
            {
                foreach (var state in Expand(line.Word("a state")))
                {
                    if (!states.TryAdd(state, null))
                        mistakes(file, number, $"there are two states \"{state}\"");
                }
            }
        }

        return new AnimatorController(states) { Name = "BaseController" };
    }

    /// <summary>
    /// "hit*3" gives hit1, hit2 and hit3. A word without a star, or with no whole number after it,
    /// stays one state as written.
    /// </summary>
    static IEnumerable<string> Expand(string word) =>
        word.Split('*') is [var name, var count] && int.TryParse(count, CultureInfo.InvariantCulture, out var last)
            ? Enumerable.Range(1, last).Select(index => $"{name}{index}")
            : [word];
}
