using System.Numerics;

namespace Engine;

/// <summary>
/// Where a widget stands in the area of its parent and how big it is, as templates write it: "tl 12,8 200x40" hangs on the upper left
/// corner, "c 0,20 50%x30" stands in the middle, "fill 10,0,10,0" leaves margins left, top, right and bottom, "200x40" is a size alone.
/// </summary>
/// <param name="Low">The parts of the parent's width and height at which the lower left corner hangs.</param>
/// <param name="High">The same for the upper right corner.</param>
/// <param name="LowOffset">The way from there to the lower left corner.</param>
/// <param name="HighOffset">The same for the upper right corner.</param>
public readonly record struct Placement(Vector2 Low, Vector2 High, Vector2 LowOffset, Vector2 HighOffset)
{
    public static bool TryParse(string text, out Placement placement)
    {
        placement = default;
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0 || parts.Length > 3)
            return false;

        if (parts[0] == "fill")
            return TryFill(parts, out placement);

        if (!char.IsLetter(parts[0][0]))
            parts = ["c", "0,0", parts[0]];
        Vector2 part = new(0.5f), sign = Vector2.One;
        foreach (var edge in parts[0])
        {
            switch (edge)
            {
                case 'l':
                    part.X = 0;
                    break;
                case 'r':
                    part.X = 1;
                    sign.X = -1;
                    break;
                case 'b':
                    part.Y = 0;
                    break;
                case 't':
                    part.Y = 1;
                    sign.Y = -1;
                    break;
                case not 'c':
                    return false;
            }
        }

        if (ValueReader.Numbers(parts.Length > 1 ? parts[1] : "0,0", 2) is not { } offset)
            return false;

        if (!TrySize(parts.Length > 2 ? parts[2] : "0x0", out var share, out var size))
            return false;

        var low = part - part * share;
        var move = sign * new Vector2(offset[0], offset[1]);
        placement = new Placement(low, low + share, move - part * size, move + size - part * size);
        return true;
    }

    static bool TryFill(string[] parts, out Placement placement)
    {
        placement = new Placement(Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        if (parts.Length == 1)
            return true;

        if (parts.Length != 2 || ValueReader.Numbers(parts[1], 4) is not { } margin)
            return false;

        placement = placement with { LowOffset = new Vector2(margin[0], margin[3]), HighOffset = -new Vector2(margin[2], margin[1]) };
        return true;
    }

    /// <summary>Reads "200x40", where each number can be a part of the parent's size and an addition to it: "100%-20x50%".</summary>
    static bool TrySize(ReadOnlySpan<char> text, out Vector2 share, out Vector2 size)
    {
        share = default;
        size = default;
        var cross = text.IndexOf('x');
        return cross > 0 && TryLength(text[..cross], out share.X, out size.X) && TryLength(text[(cross + 1)..], out share.Y, out size.Y);
    }

    static bool TryLength(ReadOnlySpan<char> text, out float share, out float length)
    {
        share = 0;
        length = 0;
        var percent = text.IndexOf('%');
        if (percent >= 0)
        {
            if (!ValueReader.Number(text[..percent], out share))
                return false;

            share /= 100;
            text = text[(percent + 1)..];
            if (text.IsEmpty)
                return true;
        }

        return ValueReader.Number(text, out length);
    }
}
