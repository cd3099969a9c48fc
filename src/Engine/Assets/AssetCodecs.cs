/*
 * Makes one codec of each concrete codec class in this assembly and finds it by the name of its
 * asset type.
 */
using System.Collections.Frozen;

namespace Engine;

/// <summary>The codecs of all kinds of assets that can stand in archives.</summary>
static class AssetCodecs
{
    static readonly FrozenDictionary<string, AssetCodec> ByKind = typeof(AssetCodec).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(AssetCodec)) && !type.IsAbstract)
        .Select(type => (AssetCodec)Activator.CreateInstance(type, true)!)
        .ToFrozenDictionary(codec => codec.Kind);

    /// <summary>
    /// An unknown kind gives null, so that an archive can still list an entry which no codec reads.
    /// </summary>
    public static AssetCodec? Find(string kind) => ByKind.GetValueOrDefault(kind);

    public static AssetCodec Of(Type type) =>
        ByKind.GetValueOrDefault(type.Name) ?? throw new ArgumentException($"No codec writes assets of the type {type.Name}.");
}
