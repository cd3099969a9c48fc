/*
 * Borrows a copy from the pool of its mesh for each place in a chunk, and notes it under the
 * mesh's id, so that Clear can hand it back to the pool it came from.
 */
using Engine;

namespace Zell.Scene;

/// <summary>The objects of a chunk that is shown.</summary>
public sealed class CompactChunkRuntime(ZellCompactChunk mInfo)
{
    readonly Dictionary<int, List<SceneObject>> mMeshes = [];

    public void CreateChunk(Dictionary<int, CompactMapMeshPools> pool)
    {
        foreach (var place in mInfo.arrObjs)
        {
            // A place whose mesh has no pool stays empty.
            if (!pool.TryGetValue(place.meshInstanceId, out var copies))
                continue;

            var item = copies.Pop();
            item.Transform.Position = place.pos;
            item.Transform.Rotation = place.rot;
            item.Transform.LocalScale = place.scale;
            item.SetActive(true);
            if (item.GetBelow<MeshRenderer>() is { } renderer)
            {
                // A copy from the pool may still carry the lightmap of its last place.
                renderer.LightmapIndex = place.lightmapIndex;
                renderer.LightmapScaleOffset = place.lightmapOffsetScale;
            }
            if (!mMeshes.TryGetValue(place.meshInstanceId, out var shown))
                mMeshes[place.meshInstanceId] = shown = [];
            shown.Add(item);
        }
    }

    public void Clear(Dictionary<int, CompactMapMeshPools> pool)
    {
        foreach (var (mesh, shown) in mMeshes)
        {
            var copies = pool.GetValueOrDefault(mesh);
            foreach (var item in shown)
            {
                if (copies is null)
                    item.Destroy();
                else
                    copies.Push(item);
            }

            // The lists are emptied but stay under their ids, so a second Clear gives no copy back
            // twice.
            shown.Clear();
        }
    }
}
