using System.Globalization;
using Stage.Driving;

namespace Stage.Scripts;

/// <summary>
/// Something that a script waits for or expects: PATH, no PATH, or two values that are compared, the second with a number added.
/// </summary>
public sealed class Condition(Play play, Line line)
{
    const int FadeFrames = 3;

    readonly Values values = new(play);

    public bool Holds() => line.Count switch
    {
        1 => IsSeen(line[0]),
        2 when line[0] == "no" => !IsSeen(line[1]),
        3 or 5 => Compare(values.Read(line[0]), Right()),
        _ => throw new StageException("A condition is PATH, no PATH or VALUE = VALUE"),
    };

    /// <summary>With the values as they are now.</summary>
    public override string ToString() =>
        line.Count < 3 ? $"{line}" : $"{line} ({values.Read(line[0]) ?? "null"} against {Right() ?? "null"})";

    static double? Number(object? value) =>
        value is IConvertible and not (string or bool or DateTime) ? Convert.ToDouble(value, CultureInfo.InvariantCulture) : null;

    /// <summary>What is there but clear gets a few frames to begin fading in.</summary>
    bool IsSeen(string path)
    {
        for (var frames = 0; play.Game.Seen(path) is not null; frames++)
        {
            if (!NodePath.Find(path).All(NodePath.IsFaded))
                return true;
            if (frames == FadeFrames)
                break;

            play.Game.Frame();
        }

        return false;
    }

    object? Right() => line.Count == 3 ? values.Read(line[2]) : Number(values.Read(line[2])) + (line[3] == "-" ? -1 : 1) * line.Number(4);

    bool Compare(object? left, object? right)
    {
        var a = Number(left);
        var b = Number(right);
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
