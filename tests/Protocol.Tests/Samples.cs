/*
 * Builds a filled message of any type by reflection, for the tests that compare encodings. Make
 * starts a seed at 0, and Value raises it with each value, so neighbouring fields differ while the
 * same type comes out the same each time.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;
using Game.ServerCore.pb;
using Zell.Network;

namespace Protocol.Tests;

/// <summary>Messages with a value other than the default in every field, and texts to compare them by.</summary>
static class Samples
{
    /// <summary>
    /// 127 and 128 lie on either side of the step from one byte to two. There is no 0, since
    /// optional fields at their default would be left out.
    /// </summary>
    static readonly long[] numbers = [5, 127, 128, -2, 300, int.MaxValue, int.MinValue, 2];
    static readonly string[] texts = ["a", "Mühle", "水", new string('x', 200)];

    public static IEnumerable<Type> MessageTypes => typeof(Pos).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ProtoMessage)))
        .OrderBy(type => type.Name, StringComparer.Ordinal);

    public static ProtoMessage Make(Type type)
    {
        int seed = 0;
        return (ProtoMessage)Value(type, ref seed);
    }

    public static T Make<T>() where T : ProtoMessage => (T)Make(typeof(T));

    /// <summary>
    /// The runtime type is passed so that the fields of the actual message are written, not just
    /// those of the base class.
    /// </summary>
    public static string Describe(ProtoMessage message) => JsonSerializer.Serialize(message, message.GetType());

    static object Value(Type type, ref int seed)
    {
        seed++;
        if (type == typeof(int))
            return (int)numbers[seed % numbers.Length];
        // The shift carries some of the values beyond 32 bits.
        if (type == typeof(long))
            return numbers[seed % numbers.Length] << 20;
        if (type == typeof(float))
            return seed * 0.5f;
        if (type == typeof(bool))
            return true;
        if (type == typeof(string))
            return texts[seed % texts.Length];
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1)!;

        object message = Activator.CreateInstance(type)!;
        // Records are filled by recursion, which ends because the message list refuses types that
        // hold themselves.
        foreach (var property in Fields(type))
        {
            // Lists exist from the start and get two elements, so repetition is tested too.
            if (property.GetValue(message) is IList list)
            {
                list.Add(Value(property.PropertyType.GenericTypeArguments[0], ref seed));
                list.Add(Value(property.PropertyType.GenericTypeArguments[0], ref seed));
            }
            else
                property.SetValue(message, Value(property.PropertyType, ref seed));
        }
        return message;
    }

    public static PropertyInfo[] Fields(Type type) => type.GetProperties(BindingFlags.Public | BindingFlags.Instance);
}
