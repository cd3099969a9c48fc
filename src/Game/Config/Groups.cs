using System.Runtime.InteropServices;

namespace Zell.GameData;

static class Groups
{
    /// <summary>The list of a group, made at its first member.</summary>
    public static List<T> ListOf<TKey, T>(this Dictionary<TKey, List<T>> groups, TKey key) where TKey : notnull =>
        CollectionsMarshal.GetValueRefOrAddDefault(groups, key, out _) ??= [];
}
