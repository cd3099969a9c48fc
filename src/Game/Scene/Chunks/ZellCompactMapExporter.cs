using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Where one mesh stands in the world, and where its light is baked.</summary>
public readonly record struct ZellCompactObjInfo(
    Vector3 pos, Quaternion rot, Vector3 scale, int meshInstanceId, int lightmapIndex, Vector4 lightmapOffsetScale);

/// <summary>What is copied for every place of a mesh.</summary>
public readonly record struct ZellCompactMeshSeed(int meshInstanceId, SceneObject go);

/// <summary>All that stands in one square of a map.</summary>
public readonly record struct ZellCompactChunk(int chunkId, ZellCompactObjInfo[] arrObjs)
{
    /// <summary>Reads "column,row", then for each thing "|mesh,x,y,z,turn,size,lightmap,u,v".</summary>
    public static bool TryParse(string text, out ZellCompactChunk chunk)
    {
        chunk = default;
        if (NumberRows.Read(text, 2, 9) is not [var place, .. var rows])
            return false;

        chunk = new ZellCompactChunk(CellId.Pack((int)place[0], (int)place[1]), [.. rows.Select(Placement)]);
        return true;
    }

    static ZellCompactObjInfo Placement(float[] row) => new(
        new Vector3(row.AsSpan(1)), Rotation.Yaw(row[4]), new Vector3(row[5]), (int)row[0], (int)row[6], new Vector4(0, 0, row[7], row[8]));
}

/// <summary>A chunk while the editor collects its things.</summary>
public sealed class _ZellCompactChunk
{
    public int chunkId { get; set; }

    public List<ZellCompactObjInfo> lObjs { get; } = [];
}

/// <summary>The scenery of a map as lists of places, chunk by chunk.</summary>
[Element("ZellCompactMapExporter")]
public sealed class ZellCompactMapExporter : Component
{
    public const string scene_effect_root = "scene_effect_root";

    /// <summary>The child whose children are the seeds, numbered in their order.</summary>
    public const string mesh_instance_root = "mesh_inst_root";

    /// <summary>The child that holds what is too large for a chunk.</summary>
    public const string mesh_oversize_root = "mesh_oversize";

    public int HorizonCount { get; set; } = 1;

    public int VerticalCount { get; set; } = 1;

    public float ChunkSize { get; set; } = 24;

    public ZellCompactChunk[] chunks { get; set; } = [];

    /// <summary>The folder of the scene that was cut, for the editor.</summary>
    public string mRootSceneDir { get; set; } = "";

    public string mRootScene { get; set; } = "";

    public ZellCompactMeshSeed[] meshSeeds =>
        [.. Object.Find(mesh_instance_root)?.Children.Select((seed, id) => new ZellCompactMeshSeed(id, seed)) ?? []];
}
