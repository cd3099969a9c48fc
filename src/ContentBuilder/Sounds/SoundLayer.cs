using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>
/// One of the things that are heard together in a sound: when it begins, how it swells and fades, and its notes if it has any.
/// </summary>
abstract class SoundLayer
{
    /// <summary>What is fainter than this part of the loudest moment isn't heard.</summary>
    const float Silence = 0.0008f;

    readonly float start;
    readonly float loudness;
    readonly float attack;
    readonly float hold;
    readonly float decay;
    readonly (float Start, float? Pitch)[] notes;

    protected SoundLayer(TextLine line)
    {
        start = line.Option("t", 0f);
        loudness = line.Option("a", 1f);
        attack = line.Option("att", 0.001f);
        hold = line.Option("hold", 0f);
        decay = line.Option("d", 0.1f);
        var beat = line.Option("beat", 0f);
        var times = (int)line.Option("times", 1f);
        notes = line.Option("notes") is { } text
            ? [.. Notes(text, beat)]
            : [.. Enumerable.Range(0, times).Select(i => (i * beat, (float?)null))];
    }

    /// <summary>Adds the layer to a sound.</summary>
    public void Add(SoundWave wave, Random random)
    {
        foreach (var (noteStart, pitch) in notes)
        {
            var length = attack + hold - decay * MathF.Log(Silence);
            var samples = new float[(int)(MathF.Min(length, wave.Length) * wave.Rate)];
            Draw(samples, wave.Rate, pitch, random);
            for (var at = 0; at < samples.Length; at++)
                samples[at] *= loudness * Envelope(at / (float)wave.Rate);
            wave.Add(samples, start + noteStart);
        }
    }

    /// <summary>Fills in the bare sound, without its swelling and fading.</summary>
    /// <param name="samples">All zero at first.</param>
    /// <param name="rate">Samples a second.</param>
    /// <param name="note">The frequency of a note, or null where the layer has none.</param>
    /// <param name="random">Gives the same numbers in each build.</param>
    protected abstract void Draw(float[] samples, int rate, float? note, Random random);

    float Envelope(float time) =>
        time < attack ? time / attack : time < attack + hold ? 1 : MathF.Exp(-(time - attack - hold) / decay);

    /// <summary>"A3,-,C#4,E4*2": notes by name, "-" for none, and how many beats one lasts.</summary>
    static IEnumerable<(float Start, float? Pitch)> Notes(string text, float beat)
    {
        var start = 0f;
        foreach (var part in text.Split(','))
        {
            var (name, beats) = part.Split('*') is [var before, var after] ? (before, TextLine.ParseFloat(after)) : (part, 1);
            if (name != "-")
                yield return (start, Pitch.Parse(name));
            start += beats * beat;
        }
    }
}
