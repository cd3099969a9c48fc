namespace Zell.Character;

partial class Utility
{
    public static T[] IList2Array<T>(IList<T>? i_list) => i_list is null ? [] : [.. i_list];

    public static void AddIgnoreNull<T>(List<T> lst, T? t)
    {
        if (t is not null)
            lst.Add(t);
    }

    /// <summary>Calls the action with each item, also with those that are added meanwhile.</summary>
    public static void Foreach<T>(IList<T> lst, Action<T>? ac)
    {
        for (var i = 0; ac is not null && i < lst.Count; i++)
            ac(lst[i]);
    }

    public static void Foreach<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> rab, Action<TKey, TValue>? ac)
    {
        if (ac is null)
            return;

        foreach (var (key, value) in rab)
            ac(key, value);
    }

    /// <summary>Calls the test with each pair until it holds.</summary>
    public static void Foreach<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> rab, Func<TKey, TValue, bool>? ac)
    {
        if (ac is not null)
            _ = rab.Any(pair => ac(pair.Key, pair.Value));
    }

    public static T? Find<T>(IList<T> lst, Predicate<T> ac) => lst.FirstOrDefault(item => ac(item));

    public static List<KeyValuePair<TKey, TValue>> Dict2List<TKey, TValue>(Dictionary<TKey, TValue>? dict) where TKey : notnull =>
        dict is null ? [] : [.. dict];
}
