using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Zell.Network;

/// <summary>
/// Finds what makes a message unfit for its handler: a required text or record that is missing, or a number that is none.
/// </summary>
public static class RequiredFields
{
    static readonly ConcurrentDictionary<Type, (PropertyInfo Field, bool IsRequired)[]> Fields = new();

    /// <summary>Passes a fit message on.</summary>
    /// <exception cref="ProtocolException">Its handler would fail half-way.</exception>
    public static T Check<T>(T message) where T : ProtoMessage =>
        FindFault(message) is { } field ? throw new ProtocolException($"{message.GetType().Name} lacks {field}") : message;

    /// <summary>The name of the first such field, or null.</summary>
    public static string? FindFault(ProtoMessage message)
    {
        foreach (var (field, isRequired) in Fields.GetOrAdd(message.GetType(), FieldsOf))
        {
            if (field.GetValue(message) is { } value ? IsUnfit(value) : isRequired)
                return field.Name;
        }

        return null;
    }

    static bool IsUnfit(object value) => value switch
    {
        float number => !float.IsFinite(number),
        double number => !double.IsFinite(number),
        ProtoMessage record => FindFault(record) is not null,
        IList list and not byte[] => list.Cast<object>().Any(IsUnfit),
        _ => false,
    };

    static (PropertyInfo, bool)[] FieldsOf(Type type)
    {
        var annotations = new NullabilityInfoContext();
        return [.. type.GetProperties().Select(field => (field, annotations.Create(field).ReadState == NullabilityState.NotNull))];
    }
}
