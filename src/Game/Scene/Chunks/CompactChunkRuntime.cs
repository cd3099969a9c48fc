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
            if (!pool.TryGetValue(place.meshInstanceId, out var copies))
                continue;

            var item = copies.Pop();
            (item.Transform.Position, item.Transform.Rotation, item.Transform.LocalScale) = (place.pos, place.rot, place.scale);
            item.SetActive(true);
            if (item.GetBelow<MeshRenderer>() is { } renderer)
                (renderer.LightmapIndex, renderer.LightmapScaleOffset) = (place.lightmapIndex, place.lightmapOffsetScale);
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

            shown.Clear();
        }
    }
}
