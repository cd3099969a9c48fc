using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>The frequencies of notes such as A4, which is 440.</summary>
static class Pitch
{
    const string Names = "C D EF G A B";

    public static float Parse(string name)
    {
        var step = name.Length > 1 ? Names.IndexOf(name[0]) : -1;
        if (step < 0 || !int.TryParse(name[^1..], out var octave))
            throw new LineException($"\"{name}\" is no note such as A4 or F#3");

        var sharp = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
        return 440 * MathF.Pow(2, (step + sharp - 9) / 12f + octave - 4);
    }
}
