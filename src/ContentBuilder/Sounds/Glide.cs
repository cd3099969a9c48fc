using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>A number that stays, or that glides from one to another: "900" or "1800&gt;250".</summary>
readonly record struct Glide(float From, float To)
{
    public static Glide? Read(TextLine line, string option)
    {
        if (line.Option(option) is not { } text)
            return null;

        var numbers = text.Split('>').Select(TextLine.ParseFloat).ToArray();
        return new Glide(numbers[0], numbers[^1]);
    }

    /// <summary>The number after some time; most of the way is gone after the given duration.</summary>
    public float At(float time, float duration) => From == To ? From : To + (From - To) * MathF.Exp(-time / MathF.Max(duration, 0.0001f));
}
