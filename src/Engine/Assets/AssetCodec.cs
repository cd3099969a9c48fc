namespace Engine;

/// <summary>
/// Turns one kind of asset into bytes and back. Deriving a class from <see cref="AssetCodec{T}"/> in this project is all that a new kind
/// of asset needs to stand in archives.
/// </summary>
public abstract class AssetCodec
{
    public abstract Type Type { get; }

    /// <summary>Whether reading touches nothing of the running world, so that a worker can do it.</summary>
    public virtual bool ReadsOnWorker => true;

    /// <summary>What archives call the kind.</summary>
    internal string Kind => Type.Name;

    internal abstract Asset ReadAsset(AssetReader reader);

    internal abstract void WriteAsset(AssetWriter writer, Asset asset);
}

/// <summary>Turns assets of one type into bytes and back.</summary>
public abstract class AssetCodec<T> : AssetCodec where T : Asset
{
    public sealed override Type Type => typeof(T);

    protected abstract T Read(AssetReader reader);

    protected abstract void Write(AssetWriter writer, T asset);

    internal sealed override Asset ReadAsset(AssetReader reader) => Read(reader);

    internal sealed override void WriteAsset(AssetWriter writer, Asset asset) => Write(writer, (T)asset);
}
