/*
 * Turns the place left in playerCenter into a chunk column and row, once at the start and then in
 * every tenth frame. When these change, chunks that fell out of the block give their copies back
 * before new chunks take theirs, so that the same objects serve again. OnCreated must have filled
 * the chunks and pools by then.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Shows the scenery of the three by three chunks around the player, with the objects of those that he has left behind.</summary>
[Element("CompactMapLoader")]
public sealed class CompactMapLoader : Component
{
    const int FramesBetween = 10;

    [NotCopied] readonly List<int> mLoadedChunks = [];
    [NotCopied] readonly List<int> mTempChunks = [];
    [NotCopied] readonly Dictionary<int, ZellCompactChunk> mAllChunks = [];
    [NotCopied] readonly Dictionary<int, CompactMapMeshPools> mMesPools = [];
    [NotCopied] readonly Dictionary<int, CompactChunkRuntime> mLoadedChunkObjs = [];
    [NotCopied] ZellCompactMapExporter? mDataSrc;
    /// <summary>
    /// No real index, as these start at 1, so the first place given counts as a change.
    /// </summary>
    int mCurChunkX = int.MinValue;
    int mCurChunkZ = int.MinValue;

    /// <summary>Where the player has come to; the loader clears it when it has followed.</summary>
    [field: ThreadStatic] public static Vector3? playerCenter { get; set; }

    public static void SetChunkNone(ref int[] chunk) => Array.Clear(chunk);

    public void RefreshChuncks(Vector3 viewCenter)
    {
        if (mDataSrc is not { } data)
            return;

        // Distances count from the loader's own origin, whichever side the place is on: with
        // chunks of 24, a local x of -50 becomes 50, and 50 / 24 gives column 3.
        var place = Vector3.Abs(Transform.ToLocal(viewCenter));
        var x = ChunkBlock.IndexOf(place.X, data.ChunkSize, data.HorizonCount);
        var z = ChunkBlock.IndexOf(place.Z, data.ChunkSize, data.VerticalCount);
        if ((x, z) == (mCurChunkX, mCurChunkZ))
            return;

        mCurChunkX = x;
        mCurChunkZ = z;
        ChunkBlock.Around(x, z, data.HorizonCount, data.VerticalCount, mTempChunks);
        foreach (var id in mLoadedChunks)
        {
            if (!mTempChunks.Contains(id) && mLoadedChunkObjs.Remove(id, out var left))
                left.Clear(mMesPools);
        }

        mLoadedChunks.Clear();
        foreach (var id in mTempChunks)
        {
            // A chunk without data gets no objects, yet its id is listed below.
            if (!mLoadedChunkObjs.ContainsKey(id) && mAllChunks.TryGetValue(id, out var chunk))
                (mLoadedChunkObjs[id] = new CompactChunkRuntime(chunk)).CreateChunk(mMesPools);
            mLoadedChunks.Add(id);
        }
    }

    protected override void OnCreated()
    {
        mDataSrc = Object.Get<ZellCompactMapExporter>();
        foreach (var chunk in mDataSrc?.chunks ?? [])
            mAllChunks[chunk.chunkId] = chunk;
        foreach (var seed in mDataSrc?.meshSeeds ?? [])
            mMesPools[seed.meshInstanceId] = new CompactMapMeshPools(seed, Object);
    }

    protected override void OnStarted() => Follow();

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetween == 0)
            Follow();
    }

    void Follow()
    {
        if (playerCenter is { } center)
            RefreshChuncks(center);
        // Cleared after use, so without a new place the next turn does nothing.
        playerCenter = null;
    }
}
