/*
 * Each frame takes in at most one finished archive and then follows the viewer. A chunk's request
 * waits in mqLoadReqs, is opened there by a coroutine, passes to mqCompleteReqs and ends in
 * TakeIn, which makes the objects and gives their lightmaps slots. Release takes a chunk out and
 * notes its slots, and FreeSlots makes them usable again. The scene's own lightmaps keep the first
 * slots throughout.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>
/// Streams the three by three chunks around a viewer from their archives, and shares the scene's lightmap slots among them. It is for maps
/// that are too large to be held as a whole; today's maps are not.
/// </summary>
[Element("SeamlessMapLoader")]
public sealed class SeamlessMapLoader : Component
{
    public const int MaxLightmapCnt = 32;
    public const int MaxChunks = 9;

    const int Common = 0;

    /// <summary>Holds the loading screen until the common archive is in.</summary>
    const int WaitFlag = 1;

    /// <summary>
    /// The index is the slot, the number by which renderers find their lightmap.
    /// </summary>
    [NotCopied] readonly Texture?[] mLightData = new Texture?[MaxLightmapCnt];
    [NotCopied] readonly List<int> mLoadedChunks = new(MaxChunks);
    [NotCopied] readonly List<int> mTempChunks = new(MaxChunks);
    /// <summary>
    /// Slots that Release has noted and FreeSlots has yet to give back.
    /// </summary>
    [NotCopied] readonly List<int> mlTempLightMapIdx = [];
    [NotCopied] readonly Queue<int> mqUsableLightMap = [];
    [NotCopied] readonly Dictionary<int, SceneObject?> mLoadedChunkObjs = [];
    [NotCopied] readonly Dictionary<int, AssetArchive> mLoadedBundles = [];
    [NotCopied] readonly Queue<SeamlessMapChunkLoadRequest> mqLoadReqs = [];
    [NotCopied] readonly Queue<SeamlessMapChunkLoadRequest> mqCompleteReqs = [];
    /// <summary>
    /// Chunks asked for and not yet taken in or dropped, so that none is asked for twice. The
    /// common archive isn't entered here.
    /// </summary>
    [NotCopied] readonly HashSet<int> mLoadReqQueued = [];
    [NotCopied] AssetArchive? mCommonBundle;
    [NotCopied] TaskHandle? loading;
    int mLightMapIdxOffset;

    /// <summary>Where the viewer has come to; the loader clears it when it has followed.</summary>
    [field: ThreadStatic] public static Vector3? playerCenter { get; set; }

    public int HorizonCount { get; set; } = 1;

    public int VerticalCount { get; set; } = 1;

    public float ChunkSize { get; set; } = 96;

    /// <summary>What the file names of the map's archives begin with.</summary>
    public string ABPrefix { get; set; } = "";

    public bool hasCommonAB { get; set; }

    public static void SetChunkNone(ref int[] chunk) => Array.Clear(chunk);

    public void RefreshChuncks(Vector3 viewCenter)
    {
        var place = viewCenter - Transform.Position;
        int x = ChunkBlock.IndexOf(place.X, ChunkSize, HorizonCount), z = ChunkBlock.IndexOf(place.Z, ChunkSize, VerticalCount);
        ChunkBlock.Around(x, z, HorizonCount, VerticalCount, mTempChunks);
        foreach (var id in mLoadedChunks)
        {
            if (!mTempChunks.Contains(id))
                Release(id);
        }

        // This comes before the requests below, since Request refuses when no slot is free.
        FreeSlots();
        mLoadedChunks.Clear();
        foreach (var id in mTempChunks)
        {
            // Only a chunk that is neither in the scene nor on its way is requested. One that is
            // refused stays off the list and is tried again at the next refresh.
            if (mLoadedChunkObjs.ContainsKey(id) || mLoadReqQueued.Contains(id) || Request(id))
                mLoadedChunks.Add(id);
        }
    }

    protected override void OnCreated()
    {
        if (hasCommonAB)
        {
            // It is first in the queue, and archives open one after the other, so it is done
            // before any chunk.
            mqLoadReqs.Enqueue(new SeamlessMapChunkLoadRequest(Common, ABPrefix + "common"));
            LoadingSceneComponent.SetWaitJob.Add(WaitFlag);
        }

        var baked = Lightmaps.Current.All;
        mLightMapIdxOffset = baked.Count;
        // With 3 baked lightmaps, slots 0 to 2 are theirs and 3 to 31 are free for chunks.
        for (var slot = 0; slot < MaxLightmapCnt; slot++)
        {
            if (slot < mLightMapIdxOffset)
                mLightData[slot] = baked[slot];
            else
                mqUsableLightMap.Enqueue(slot);
        }
    }

    protected override void OnStarted() => Follow();

    protected override void OnFrame()
    {
        OnUpdateChunkLoad();
        Follow();
    }

    protected override void OnDestroyed()
    {
        // The keys are copied because Release removes from the dictionary.
        foreach (var id in mLoadedChunkObjs.Keys.ToArray())
            Release(id);
        // The request being loaded is still in the first queue, so an archive that it has already
        // opened is unloaded too.
        foreach (var request in mqLoadReqs.Concat(mqCompleteReqs))
            request.Bundle?.Unload();
        mCommonBundle?.Unload();
        Lightmaps.Current.All = [];
    }

    void Follow()
    {
        if (playerCenter is { } center)
            RefreshChuncks(center);
        playerCenter = null;
    }

    bool Request(int id)
    {
        // How many slots a chunk needs is known only once it is loaded, so this asks for one at
        // least and TakeIn counts again.
        if (mqUsableLightMap.Count == 0)
        {
            MyLog.LogError("加载动态地图时已无光照贴图槽可用,新地块没有加载");
            return false;
        }

        mqLoadReqs.Enqueue(new SeamlessMapChunkLoadRequest(id, ABPrefix + id.ToString(CultureInfo.InvariantCulture)));
        return mLoadReqQueued.Add(id);
    }

    /// <summary>Takes a chunk out of the scene and notes the slots that it had.</summary>
    void Release(int id)
    {
        if (mLoadedChunkObjs.Remove(id, out var chunk) && chunk.Exists())
        {
            // The slots must be read before the object that knows them is destroyed.
            chunk.Get<ZellSeamlessMapChunk>()?.GetUsingLightMapIdx(mlTempLightMapIdx);
            chunk.Destroy();
        }

        if (mLoadedBundles.Remove(id, out var archive))
            archive.Unload();
    }

    void FreeSlots()
    {
        // Lightmaps without a slot are noted as -1. As an unsigned number that is larger than any
        // slot, so one comparison drops it.
        mlTempLightMapIdx.RemoveAll(slot => (uint)slot >= MaxLightmapCnt);
        if (mlTempLightMapIdx.Count == 0)
            return;

        foreach (var slot in mlTempLightMapIdx)
        {
            mLightData[slot] = null;
            mqUsableLightMap.Enqueue(slot);
        }

        mlTempLightMapIdx.Clear();
        // Slot 0 comes free only when the scene has no baked lightmaps. It then borrows any that
        // is left, but remains in the queue, so a later chunk can overwrite it.
        mLightData[0] ??= Array.Find(mLightData, map => map is not null);
        Lightmaps.Current.All = mLightData;
    }

    void OnUpdateChunkLoad()
    {
        // A new run starts only when there was none or the last has ended, so two never work on
        // the same queue.
        if (loading is not { IsDone: false } && mqLoadReqs.Count > 0)
            loading = Run(ProcessAssetBundleQueue());
        if (!mqCompleteReqs.TryDequeue(out var request))
            return;

        var id = request.ChunkId;
        mLoadReqQueued.Remove(id);
        if (id == Common)
            PostCommonBundleLoaded(request.Bundle);
        else if (!mLoadedChunks.Contains(id) || mLoadedBundles.ContainsKey(id))
            request.Bundle?.Unload();
        else if (request.Bundle is { } archive)
            TakeIn(id, archive, request.LoadedObj);
    }

    /// <summary>An archive that didn't open is in the log already, and the map goes on without it.</summary>
    void PostCommonBundleLoaded(AssetArchive? archive)
    {
        // The flag goes even when the archive is null, or the loading screen would wait for ever.
        mCommonBundle = archive;
        LoadingSceneComponent.SetWaitJob.Remove(WaitFlag);
    }

    void TakeIn(int id, AssetArchive archive, Template? template)
    {
        mLoadedBundles[id] = archive;
        // A missing template is kept as null, so the id counts as present and isn't requested
        // again while the chunk stays in the block.
        var instance = mLoadedChunkObjs[id] = template?.Instantiate();
        if (instance?.Get<ZellSeamlessMapChunk>() is not { } chunk)
            return;

        if (mqUsableLightMap.Count < chunk.LightMapCount)
        {
            MyLog.LogError("加载动态地图时已无光照贴图槽可用");
            // No slot has been given out yet, so only the object and the archive have to go.
            Release(id);
            return;
        }

        for (var i = 0; i < chunk.LightMapCount; i++)
        {
            var slot = mqUsableLightMap.Dequeue();
            if (chunk.AssignLightMapIdx(slot, out var lightmap))
            {
                mLightData[slot] = lightmap;
                Lightmaps.Current.All = mLightData;
            }

            // The first call also records the baked numbers of the renderers, before it changes
            // them. Renderers whose lightmap has no slot yet point to -1 until its turn comes.
            chunk.ApplyLightMap();
        }
    }

    /// <summary>A request stays in the queue while it loads, so that its archive is found when the loader ends.</summary>
    IEnumerator<IWaitable?> ProcessAssetBundleQueue()
    {
        while (mqLoadReqs.TryPeek(out var request))
        {
            var opening = AssetArchive.OpenAsync(request.BundlePath);
            yield return opening;
            request.Bundle = opening.Result;
            if (request.Bundle is { } archive)
                yield return Run(Load(request, archive));
            // New requests join at the end and nothing else dequeues here, so this is still the
            // request that was peeked at.
            mqCompleteReqs.Enqueue(mqLoadReqs.Dequeue());
        }
    }

    static IEnumerator<IWaitable?> Load(SeamlessMapChunkLoadRequest request, AssetArchive archive)
    {
        if (request.ChunkId == Common)
        {
            // ToArray starts all the loads at once; without it each would start only when the one
            // before had ended.
            foreach (var work in archive.Names<Asset>().Select(archive.LoadAsync<Asset>).ToArray())
                yield return work;
            yield break;
        }

        var template = archive.LoadAsync<Template>(request.ChunkId.ToString(CultureInfo.InvariantCulture));
        yield return template;
        request.LoadedObj = template.Result;
    }
}
