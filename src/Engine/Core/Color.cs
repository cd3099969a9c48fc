/*
 * Holds a colour as four floats and converts it to and from vectors, bytes and hex text.
 * Arithmetic and the vector conversions do not limit the range; ToBytes does, through Byte.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Red, green, blue and opacity, each from 0 to 1; brighter lights may go beyond.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color FromBytes(byte red, byte green, byte blue) => new(red / 255f, green / 255f, blue / 255f);

    /// <summary>
    /// The part is clamped, so the result never goes beyond either end.
    /// </summary>
    public static Color Lerp(Color from, Color to, float part) => (Color)Vector4.Lerp(from, to, Math.Clamp(part, 0, 1));

    public static implicit operator Vector4(Color color) => new(color.R, color.G, color.B, color.A);

    public static explicit operator Color(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    /// <summary>Reads "rrggbb" or "rrggbbaa", with or without a leading #.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        text = text.TrimStart('#');
        // Callers get white when parsing fails.
        color = White;
        if (text.Length is not (6 or 8)
            || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;

        // Six digits lack opacity, so they move up one byte and get 255: 336699 becomes 336699ff.
        // Both forms then share the shifts below.
        if (text.Length == 6)
            value = value << 8 | 255;
        color = new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Four bytes in the order of the drawing device: red lowest.</summary>
    public uint ToBytes() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    /// <summary>
    /// Adding a half makes the cast round instead of cut: 0.5 gives 127.5 + 0.5 = 128. Clamping
    /// first keeps the result within 0 to 255, so it cannot spill into the neighbouring byte.
    /// </summary>
    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
