using System.Globalization;
using Stage.Driving;

namespace Stage.Scripts;

/// <summary>Something that a script waits for or expects: PATH, no PATH, or two values that are compared, the second with a number added.</summary>
public sealed class Condition(Play play, Line line)
{
    readonly Values values = new(play);

    public bool Holds() => line.Count switch
    {
        1 => play.Game.Seen(line[0]) is not null,
        2 when line[0] == "no" => play.Game.Seen(line[1]) is null,
        3 or 5 => Compare(values.Read(line[0]), Right()),
        _ => throw new StageException("A condition is PATH, no PATH or VALUE = VALUE"),
    };

    /// <summary>With the values as they are now.</summary>
    public override string ToString() => line.Count < 3 ? $"{line}" : $"{line} ({values.Read(line[0]) ?? "null"} against {Right() ?? "null"})";

    static double? Number(object? value) =>
        value is IConvertible and not (string or bool or DateTime) ? Convert.ToDouble(value, CultureInfo.InvariantCulture) : null;

    object? Right() => line.Count == 3 ? values.Read(line[2]) : Number(values.Read(line[2])) + (line[3] == "-" ? -1 : 1) * line.Number(4);

    bool Compare(object? left, object? right)
    {
        var (a, b) = (Number(left), Number(right));
        var isSame = a is not null && b is not null ? a == b : left?.ToString() == right?.ToString();
        return line[1] switch
        {
            "=" => isSame,
            "!=" => !isSame,
            "<" => a < b,
            "<=" => a <= b,
            ">" => a > b,
            ">=" => a >= b,
            _ => throw new StageException($"{line[1]} compares nothing"),
        };
    }
}
