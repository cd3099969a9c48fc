using System.Collections;
using System.Reflection;
using Engine;
using Zell.GameData;
using Zell.Network;
using Zell.UI;

namespace Stage.Driving;

/// <summary>
/// All that the game on this thread still holds, whether or not it is in a scene or was ever drawn: whatever can be reached from its world
/// and its statics.
/// </summary>
public sealed class Heap
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Assembly[] Client = [typeof(World).Assembly, typeof(NetData).Assembly, typeof(LoginUICtrller).Assembly];

    /// <summary>Each thing with the first that was found to hold it.</summary>
    readonly Dictionary<object, object> holders = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<Type, FieldInfo[]> fields = [];
    readonly Queue<object> open = [];

    public Heap()
    {
        Add(World.Current, "World");
        foreach (var field in Client.SelectMany(assembly => assembly.GetTypes()).SelectMany(Lineage).Distinct()
            .Where(type => !type.ContainsGenericParameters).SelectMany(type => type.GetFields(Declared | BindingFlags.Static))
            .Where(field => field.IsDefined(typeof(ThreadStaticAttribute))))
            Add(field.GetValue(null), $"{field.DeclaringType!.Name}.{field.Name}");
        while (open.TryDequeue(out var thing))
            AddParts(thing, thing);
    }

    public IEnumerable<object> Things => holders.Keys;

    /// <summary>The shortest way by which the game holds a thing, without the collections on it.</summary>
    public string WayTo(object thing) => thing switch
    {
        string root => root,
        IEnumerable => WayTo(holders[thing]),
        _ => $"{WayTo(holders[thing])} > {(thing is EngineObject ? thing : thing.GetType().Name)}",
    };

    static IEnumerable<Type> Lineage(Type? type) => type is null ? [] : Lineage(type.BaseType).Append(type);

    /// <summary>Beyond these lie the server, the other players and the runtime.</summary>
    static bool IsOutside(object thing) => thing is string or MemberInfo or Assembly or Thread or Task or Wires or IWire
        || thing.GetType().Assembly == typeof(Heap).Assembly;

    static bool CanHold(Type type) => !type.IsPrimitive && !type.IsEnum && !type.IsPointer && !type.IsFunctionPointer
        && (!type.IsValueType || type.GetFields(Declared | BindingFlags.Instance).Any(field => CanHold(field.FieldType)));

    void Add(object? thing, object holder)
    {
        if (thing is ValueType)
            AddParts(thing, holder);
        else if (thing is not null && !IsOutside(thing) && holders.TryAdd(thing, holder))
            open.Enqueue(thing);
    }

    void AddParts(object thing, object holder)
    {
        var type = thing.GetType();
        if (thing is Array items && CanHold(type.GetElementType()!))
        {
            foreach (var item in items)
                Add(item, holder);
        }

        if (!fields.TryGetValue(type, out var own))
        {
            fields[type] = own = [.. Lineage(type).SelectMany(part => part.GetFields(Declared | BindingFlags.Instance))
                .Where(field => CanHold(field.FieldType))];
        }

        foreach (var field in own)
            Add(field.GetValue(thing), holder);
    }
}
