using System.Globalization;

namespace Server;

/// <summary>
/// What follows the first word of a GM line, such as 1000 and 5 in "addItem:1000:5". What is missing or no number is refused.
/// </summary>
public sealed class GmWords(string[] words)
{
    public int Count => words.Length;

    public string this[int index] => index < words.Length ? words[index] : throw new GmException($"word {index + 1} is missing");

    public int Int(int index) => Parse<int>(index);

    public int Int(int index, int otherwise) => index < words.Length ? Int(index) : otherwise;

    public float Float(int index) => Parse<float>(index);

    /// <summary>A time such as 90, 90s, 10m, 2h or 3d, in seconds.</summary>
    public double Seconds(int index) =>
        Duration.TryParse(this[index], out var seconds) ? seconds : throw new GmException($"{this[index]} is no time");

    T Parse<T>(int index) where T : IParsable<T> =>
        T.TryParse(this[index], CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new GmException($"{this[index]} is no number");
}

/// <summary>Refuses a GM line and says why.</summary>
public sealed class GmException(string reason) : Exception(reason);
