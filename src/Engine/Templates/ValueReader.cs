using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>
/// Turns the text of an attribute into the value that a property takes. A type of its own is read by its static "TryParse".
/// </summary>
static class ValueReader
{
    // What a type can parse never changes, so all threads share it.
    static readonly ConcurrentDictionary<Type, MethodInfo?> Parsers = new();

    public static bool CanRead(Type type) =>
        IsPlain(type) || type.IsEnum || typeof(Asset).IsAssignableFrom(type) || typeof(Component).IsAssignableFrom(type)
        || type == typeof(SceneObject)
        || (type.IsArray && CanRead(type.GetElementType()!))
        || (Nullable.GetUnderlyingType(type) is { } inner && CanRead(inner))
        || ParserOf(type) is not null;

    /// <summary>The value, or null when the text doesn't fit the type or names an asset that doesn't exist.</summary>
    public static object? Read(Type type, string text, ITemplateAssets assets)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return text.Replace("\\n", "\n", StringComparison.Ordinal);
        if (type == typeof(float))
            return Number(text, out var number) ? number : null;
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole) ? whole : null;
        if (type == typeof(bool))
            return text switch { "1" or "true" => true, "0" or "false" => false, _ => null };
        if (type == typeof(Color))
            return Color.TryParse(text, out var color) ? color : null;
        if (type == typeof(Vector2))
            return Numbers(text, 2) is { } v ? new Vector2(v[0], v[1]) : null;
        if (type == typeof(Vector3))
            return Numbers(text, 3) is { } v ? new Vector3(v[0], v[1], v[2]) : null;
        if (type == typeof(Vector4))
            return Numbers(text, 4) is { } v ? new Vector4(v[0], v[1], v[2], v[3]) : null;
        if (type == typeof(Quaternion))
            return Numbers(text, 3) is { } v ? Rotation.Euler(v[0], v[1], v[2]) : null;
        if (type.IsEnum)
            return text.Length > 0 && char.IsLetter(text[0]) && Enum.TryParse(type, text, true, out var named) ? named : null;
        if (typeof(Asset).IsAssignableFrom(type))
            return assets.Find(type, text).OrNull();
        return type.IsArray ? ReadArray(type.GetElementType()!, text, assets) : Parse(type, text);
    }

    /// <summary>Numbers between commas; fewer than asked for leave the rest at 0, except that one number alone counts for all.</summary>
    public static float[]? Numbers(ReadOnlySpan<char> text, int count)
    {
        var numbers = new float[count];
        var read = 0;
        foreach (var part in text.Split(','))
        {
            if (read == count || !Number(text[part], out numbers[read++]))
                return null;
        }

        if (read == 1)
            Array.Fill(numbers, numbers[0]);
        return numbers;
    }

    public static bool Number(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    static bool IsPlain(Type type) =>
        type == typeof(string) || type == typeof(float) || type == typeof(int) || type == typeof(bool) || type == typeof(Color)
        || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Quaternion);

    /// <summary>Items stand between semicolons; numbers may stand between commas too.</summary>
    static Array? ReadArray(Type item, string text, ITemplateAssets assets)
    {
        var parts = text.Split(item.IsPrimitive && !text.Contains(';') ? ',' : ';', StringSplitOptions.TrimEntries);
        var array = Array.CreateInstance(item, parts.Length);
        for (var i = 0; i < parts.Length; i++)
        {
            if (Read(item, parts[i], assets) is not { } value)
                return null;

            array.SetValue(value, i);
        }

        return array;
    }

    static object? Parse(Type type, string text)
    {
        object?[] arguments = [text, null];
        return ParserOf(type)?.Invoke(null, arguments) is true ? arguments[1] : null;
    }

    static MethodInfo? ParserOf(Type type) => Parsers.GetOrAdd(
        type, static key => key.GetMethod("TryParse", BindingFlags.Static | BindingFlags.Public, [typeof(string), key.MakeByRefType()]));
}
