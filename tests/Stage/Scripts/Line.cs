using System.Globalization;
using Server;
using Stage.Driving;

namespace Stage.Scripts;

/// <summary>The words of a step that follow its first.</summary>
public sealed class Line(IReadOnlyList<string> words)
{
    public int Count => words.Count;

    public string this[int index] => index < words.Count ? words[index] : throw new StageException("The line is too short");

    public Line this[Range range] => new([.. words.Take(range)]);

    /// <summary>Where a word stands; the count of words when it is missing.</summary>
    public int IndexOf(string word) => words.TakeWhile(other => other != word).Count();

    public string Text(int index) => this[index].Trim('"');

    public float Number(int index) =>
        float.TryParse(this[index], CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new StageException($"{this[index]} is no number");

    public float Number(int index, float otherwise) => index < Count ? Number(index) : otherwise;

    public double Seconds(int index) =>
        Duration.TryParse(this[index], out var seconds) ? seconds : throw new StageException($"{this[index]} is no time");

    public T Choice<T>(int index) where T : struct, Enum =>
        Enum.TryParse<T>(this[index], true, out var choice) ? choice : throw new StageException($"{this[index]} is no {typeof(T).Name}");

    public override string ToString() => string.Join(' ', words);
}
