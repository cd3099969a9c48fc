/*
 * Wraps the public fields and properties of an object by reflection, so that the editors can show
 * them as text and write them back. Of builds the list, Text reads the present value at each call,
 * and TrySet parses a text and stores it in the owner.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Zell.UI;

/// <summary>
/// One value of a row or a component, as a text that a designer can change. Lists and vectors have commas between their numbers.
/// </summary>
sealed record EditedField(string Name, Type Type, Func<object?> Get, Action<object> Set)
{
    /// <summary>
    /// Inherited members are left out; only what the object's own class declares is listed.
    /// </summary>
    const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Types are compared exactly, so a member of another type, an enum for example, is not
    /// offered.
    /// </summary>
    static readonly Type[] Types =
        [typeof(int), typeof(float), typeof(bool), typeof(string), typeof(Vector3), typeof(List<int>), typeof(List<float>),
            typeof(float[])];

    public string Text => Get() switch
    {
        Vector3 place => $"{place.X},{place.Y},{place.Z}",
        IList list => string.Join(',', list.Cast<object>()),
        var value => $"{value}",
    };

    public static List<EditedField> Of(object owner)
    {
        var fields = owner.GetType().GetFields(Own)
            .Select(field =>
                new EditedField(field.Name, field.FieldType, () => field.GetValue(owner), value => field.SetValue(owner, value)));
        // Only a property with a public setter counts. Fields come before properties, and callers
        // rely on the first entry.
        var properties = owner.GetType().GetProperties(Own).Where(property => property.GetSetMethod() is not null)
            .Select(one => new EditedField(one.Name, one.PropertyType, () => one.GetValue(owner), value => one.SetValue(owner, value)));
        return [.. fields.Concat(properties).Where(field => Types.Contains(field.Type))];
    }

    /// <summary>Changes nothing when the text is no such value.</summary>
    public bool TrySet(string text)
    {
        try
        {
            // Parsing ends before Set is called, so a refused text such as "abc" for an int leaves
            // the old value.
            Set(Parse(text));
            return true;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            return false;
        }
    }

    /// <summary>
    /// Empty pieces are dropped: "1,,2" gives two numbers, and an empty text gives none.
    /// </summary>
    static T[] Numbers<T>(string text) where T : IParsable<T> =>
        Array.ConvertAll(text.Split(',', StringSplitOptions.RemoveEmptyEntries), word => T.Parse(word, CultureInfo.InvariantCulture));

    /// <summary>
    /// The present value picks the format. A vector needs exactly three numbers, and an array keeps
    /// its length: one of three takes "1,2,3" and refuses "1,2". Lists may grow or shrink.
    /// </summary>
    object Parse(string text) => Get() switch
    {
        Vector3 => Numbers<float>(text) is [var x, var y, var z] ? new Vector3(x, y, z) : throw new FormatException(),
        List<int> => Numbers<int>(text).ToList(),
        List<float> => Numbers<float>(text).ToList(),
        float[] old => Numbers<float>(text) is var all && all.Length == old.Length ? all : throw new FormatException(),
        _ => Convert.ChangeType(text, Type, CultureInfo.InvariantCulture),
    };
}
