using Engine;

namespace Zell.Scene;

/// <summary>The archive of a chunk on its way in; the id 0 stands for what all chunks share.</summary>
public sealed class SeamlessMapChunkLoadRequest(int id, string filename)
{
    public int ChunkId { get; } = id;

    public string BundlePath { get; } = formatPath(filename);

    /// <summary>Null until it is open, and when it can't be opened.</summary>
    public AssetArchive? Bundle { get; set; }

    public Template? LoadedObj { get; set; }

    public static string formatPath(string filename) => $"{World.Current.Get<DataFolders>().Writable}/{filename}";
}
