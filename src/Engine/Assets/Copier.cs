/*
 * Copies in two passes that share one CopyMap. CopyTree first builds all objects and components
 * and records each original with its copy; only then are the component fields filled, so a
 * reference can lead to any part of the tree, even one that comes later. The fields are moved by a
 * method that is generated once for each component type and thread. Values that may need replacing
 * go through CopyMap.Map on the way.
 */
using System.Collections;
using System.Reflection;
using System.Reflection.Emit;

namespace Engine;

/// <summary>
/// Copies a tree of objects with all fields of its components. References inside the tree lead to the copies, arrays and lists are
/// copied, event handlers are left behind, everything else is shared.
/// </summary>
public static class Copier
{
    /// <summary>
    /// Each thread has its own cache, so no lock is needed. FieldsOf creates it, since an
    /// initializer would run on one thread only.
    /// </summary>
    [ThreadStatic] static Dictionary<Type, FieldCopy>? copies;

    delegate void FieldCopy(Component from, Component to, CopyMap map);

    /// <summary>Copies an object of a scene or template, with "(Clone)" appended to its name, and wakes the copy.</summary>
    public static SceneObject Instantiate(SceneObject original, SceneObject? parent = null)
    {
        var copy = Copy(original);
        copy.Name += "(Clone)";
        copy.SetParent(parent);
        return copy;
    }

    internal static SceneObject Copy(SceneObject original)
    {
        var map = new CopyMap();
        var copy = CopyTree(original, map);
        // Needs the finished map: a reference to a component not yet recorded would stay on the
        // original.
        foreach (var (from, to) in map.Components)
            FieldsOf(from.GetType())(from, to, map);
        return copy;
    }

    static SceneObject CopyTree(SceneObject original, CopyMap map)
    {
        var copy = SceneObject.Detached(original.Name);
        copy.Layer = original.Layer;
        copy.Tag = original.Tag;
        copy.SetActive(original.ActiveSelf);
        map.Add(original, copy);
        map.Add(original.Transform, copy.Transform);
        // Starts at 1 because the transform is paired above; the detached object already has one.
        for (var i = 1; i < original.Components.Count; i++)
            map.Add(original.Components[i], copy.Add(original.Components[i].GetType()));
        for (var i = 0; i < original.ChildCount; i++)
            CopyTree(original[i], map).SetParentForTemplate(copy);
        return copy;
    }

    static FieldCopy FieldsOf(Type type)
    {
        copies ??= [];
        if (!copies.TryGetValue(type, out var copy))
            copies[type] = copy = Compile(type);
        return copy;
    }

    static FieldCopy Compile(Type type)
    {
        // Owned by the type and skipping visibility checks, so that the generated code can reach
        // private fields.
        var method = new DynamicMethod("Copy" + type.Name, null, [typeof(Component), typeof(Component), typeof(CopyMap)], type, true);
        var code = method.GetILGenerator();
        // Goes up level by level because reflection on a derived type does not return the private
        // fields of its bases. The walk ends before EngineObject, whose own fields are not copied.
        for (var level = type; level != typeof(EngineObject); level = level.BaseType!)
        {
            foreach (var field in level.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.IsDefined(typeof(NotCopiedAttribute)) || typeof(Delegate).IsAssignableFrom(field.FieldType))
                    continue;

                // The target is pushed first, as Stfld expects it below the value. A mapped field
                // also needs the map below the value, as the instance that Map is called on.
                code.Emit(OpCodes.Ldarg_1);
                var changes = NeedsMap(field.FieldType);
                if (changes)
                    code.Emit(OpCodes.Ldarg_2);
                code.Emit(OpCodes.Ldarg_0);
                code.Emit(OpCodes.Ldfld, field);
                if (changes)
                    code.Emit(OpCodes.Call, typeof(CopyMap).GetMethod(nameof(CopyMap.Map))!.MakeGenericMethod(field.FieldType));
                code.Emit(OpCodes.Stfld, field);
            }
        }

        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<FieldCopy>();
    }

    /// <summary>
    /// Value types, strings and assets are assigned directly. References inside a struct therefore
    /// stay as they are.
    /// </summary>
    static bool NeedsMap(Type type) => !type.IsValueType && type != typeof(string) && !typeof(Asset).IsAssignableFrom(type);
}

/// <summary>What became of each object and component while a tree is copied.</summary>
sealed class CopyMap
{
    readonly Dictionary<object, object> map = new(ReferenceEqualityComparer.Instance);

    public List<(Component From, Component To)> Components { get; } = [];

    public void Add(SceneObject from, SceneObject to) => map[from] = to;

    public void Add(Component from, Component to)
    {
        map[from] = to;
        Components.Add((from, to));
    }

    public T? Map<T>(T? value) where T : class => (T?)MapObject(value);

    object? MapObject(object? value)
    {
        switch (value)
        {
            case null or string or Asset:
                return value;
            case SceneObject or Component:
                // What lies outside the copied tree is not in the map and is shared.
                return map.GetValueOrDefault(value, value);
        }

        // Two fields that hold the same list or array get the same copy.
        if (map.TryGetValue(value, out var known))
            return known;

        // Arrays come before the list case because they implement IList too. Only List<T> itself
        // is copied here; a class derived from it is shared unless it implements ICopied.
        return value switch
        {
            Array array => MapArray(array),
            ICopied copied => MapCopied(copied),
            IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>) =>
                MapList(list),
            _ => value,
        };
    }

    object MapArray(Array array)
    {
        var copy = (Array)array.Clone();
        // Recorded before the elements are mapped, so an array that contains itself does not
        // recurse for ever.
        map[array] = copy;
        // The clone already holds value elements. Arrays of several dimensions keep their original
        // references.
        if (!array.GetType().GetElementType()!.IsValueType && array.Rank == 1)
        {
            for (var i = 0; i < copy.Length; i++)
                copy.SetValue(MapObject(copy.GetValue(i)), i);
        }

        return copy;
    }

    object MapList(IList list)
    {
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
        // Recorded before it is filled, for lists that lead back to themselves.
        map[list] = copy;
        foreach (var item in list)
            copy.Add(MapObject(item));
        return copy;
    }

    object MapCopied(ICopied copied)
    {
        // The result is taken as it is; nothing inside it is mapped.
        var copy = copied.Copy();
        map[copied] = copy;
        return copy;
    }
}
