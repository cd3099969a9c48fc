using Engine;

namespace Zell.AssetLoad;

/// <summary>A request that brings assets of its own along.</summary>
public abstract class CustomLoadRequset(string objPath = "") : IModelLoadRequset(0)
{
    public sealed override string ObjectPath => objPath;

    /// <summary>Loaded assets by path, where the loader looks first and puts what it loads; null for none.</summary>
    public abstract Dictionary<string, Asset>? CustomObjectPool { get; }
}
