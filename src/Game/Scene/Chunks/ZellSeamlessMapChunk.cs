using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>The root of a streamed chunk: its own lightmaps, and the slots of the scene that they were given.</summary>
[Element("ZellSeamlessMapChunk")]
public sealed class ZellSeamlessMapChunk : Component
{
    [NotCopied] RendererInfo[]? rendererInfo;
    [NotCopied] int[]? mDynamicLightMapIdx;
    int mAssignedIdx;

    public int ChunkID { get; set; }

    public Texture[] m_Lightmaps { get; set; } = [];

    /// <summary>The renderers below the chunk as they were baked: their numbers mean the chunk's own lightmaps.</summary>
    public RendererInfo[] m_RendererInfo => rendererInfo ??=
        [.. Object.GetAllBelow<Renderer>()
            .Select(renderer => new RendererInfo(renderer, renderer.LightmapIndex, renderer.LightmapScaleOffset))];

    public int LightMapCount => m_Lightmaps.Length;

    /// <summary>Gives the next of the chunk's lightmaps a slot.</summary>
    public bool AssignLightMapIdx(int idx, out Texture? savedLightmap)
    {
        savedLightmap = null;
        if (LightMapCount == 0)
        {
            MyLog.LogError("赋予无光照贴图的chunk lightmap");
            return false;
        }

        // What has no slot yet must not seem to have slot 0, which is somebody else's.
        mDynamicLightMapIdx ??= [.. Enumerable.Repeat(-1, LightMapCount)];
        if (mAssignedIdx >= mDynamicLightMapIdx.Length)
        {
            MyLog.LogError("赋予当前chunk的lightmap已经超过了本chunk的需求");
            return false;
        }

        mDynamicLightMapIdx[mAssignedIdx] = idx;
        savedLightmap = m_Lightmaps[mAssignedIdx++];
        return true;
    }

    public void GetUsingLightMapIdx(List<int> lIdxs) => lIdxs.AddRange(mDynamicLightMapIdx ?? []);

    /// <summary>Points the renderers at the slots of their lightmaps.</summary>
    public void ApplyLightMap()
    {
        if (Lightmaps.Current.All.Count == 0)
        {
            MyLog.LogError("烘培光照信息为空，无法初始化");
            return;
        }

        if (mDynamicLightMapIdx is not { Length: > 0 } slots)
        {
            MyLog.LogError("没有动态分配到光照贴图槽位");
            return;
        }

        foreach (var (renderer, lightmap, part) in m_RendererInfo)
        {
            if ((uint)lightmap < slots.Length && renderer.Exists())
            {
                renderer.LightmapIndex = slots[lightmap];
                renderer.LightmapScaleOffset = part;
            }
        }
    }

    public readonly record struct RendererInfo(Renderer renderer, int lightmapIndex, Vector4 lightmapOffsetScale);
}
