using System.Numerics;

namespace Engine.Desktop;

/// <summary>
/// What a renderer's surface becomes on the drawing device. It is kept from frame to frame and follows the renderer's changes.
/// </summary>
sealed class RenderItem
{
    /// <summary>The side of the squares in which a watched surface is looked for.</summary>
    const float PatchSize = 4;

    readonly List<(Material Material, int Version)> materials = [];
    Vector3[]? patches;
    Part[] parts = [];
    Mesh? mesh;
    Mesh? stump;
    Mesh? oldStump;
    Color tint;
    int placeVersion = -1;
    int storeVersion = -1;
    bool opens;
    bool hasSunk;

    public Vector3 Center { get; private set; }

    /// <summary>How far the surface reaches from its centre; below 0 when there is nothing to draw.</summary>
    public float Radius { get; private set; } = -1;

    /// <summary>How far it reaches along each axis of the world.</summary>
    public Vector3 Extents { get; private set; }

    /// <summary>The heights in the world between which the thing stands.</summary>
    public float Low { get; private set; }

    public float High { get; private set; }

    public int LayerBit { get; private set; }

    /// <summary>Of what has sunk only its stump is left.</summary>
    public ReadOnlySpan<Part> Parts => hasSunk ? parts.AsSpan(1) : parts;

    /// <summary>The batch for the shadow, or null when the thing casts none.</summary>
    public Batch? Shadow { get; private set; }

    public void Refresh(Renderer renderer, BatchStore store)
    {
        if (renderer.Mesh.Missing())
        {
            Radius = -1;
            return;
        }

        var layerBit = 1 << renderer.Object.Layer;
        var color = renderer.LightmapIndex < 0 ? renderer.Tint : renderer.Tint * Lightmaps.Current.LightOf(renderer);
        var isNew = renderer.Mesh != mesh || storeVersion != store.Version
            || tint != color || layerBit != LayerBit || opens != renderer.Opens || stump != renderer.Stump || oldStump != renderer.OldStump
            || HasNewMaterials(renderer);
        if (isNew)
        {
            patches = renderer.Mesh == mesh ? patches : null;
            mesh = renderer.Mesh;
            storeVersion = store.Version;
            tint = color;
            LayerBit = layerBit;
            opens = renderer.Opens;
            stump = renderer.Stump;
            oldStump = renderer.OldStump;
            Build(renderer, store);
        }

        if (stump is not null)
            parts[0].Instance.Pose = renderer.Top;
        hasSunk = stump is not null && renderer.Top < Low;
        Shadow = renderer.CastsShadow && !hasSunk ? parts[0].Shadow : null;
        var place = renderer.Transform;
        if (isNew || placeVersion != place.Version)
        {
            placeVersion = place.Version;
            Place(renderer, place.Matrix);
        }
    }

    /// <summary>Whether the surface itself is in a view, and not only the ball around it: a river is seldom where its ball is.</summary>
    public bool ShowsIn(View view, Renderer renderer)
    {
        if ((LayerBit & view.Mask) == 0 || !view.Sees(Center, Radius))
            return false;

        patches ??= PatchesOf(mesh!);
        foreach (var patch in patches)
        {
            if (view.Sees(renderer.Transform.ToWorld(patch), PatchSize / 2))
                return true;
        }

        return false;
    }

    /// <summary>Notes the row of the pose texture that a body's part follows.</summary>
    public void SetPose(int row)
    {
        foreach (ref var part in parts.AsSpan())
            part.Instance.Pose = row;
    }

    static Vector3[] PatchesOf(Mesh mesh) =>
        [.. mesh.Vertices.DistinctBy(corner => Vector3.Round(corner.Position / PatchSize)).Select(corner => corner.Position)];

    bool HasNewMaterials(Renderer renderer)
    {
        if (renderer.Materials.Length != materials.Count)
            return true;

        for (var i = 0; i < materials.Count; i++)
        {
            var (material, version) = materials[i];
            if (renderer.Materials[i] != material || material.Version != version)
                return true;
        }

        return false;
    }

    void Build(Renderer renderer, BatchStore store)
    {
        materials.Clear();
        foreach (var material in renderer.Materials)
            materials.Add((material, material.Version));

        var count = Math.Max(1, materials.Count);
        var size = opens || stump is not null ? count + 1 : count;
        if (parts.Length != size)
            parts = new Part[size];

        var showsHidden = materials.Exists(item => SurfaceKind.Find(item.Material.Shader).OnlyHidden);
        for (var i = 0; i < count; i++)
        {
            var material = i < materials.Count ? materials[i].Material : null;
            parts[i] = Part.Of(renderer, material, i == 0 ? tint : Color.White.WithAlpha(tint.A), showsHidden, store);
        }

        if (stump is not null)
            parts[count] = parts[0].Saw(stump, oldStump, store);
        else if (opens)
            parts[count] = parts[0].Open(store);
    }

    void Place(Renderer renderer, in Matrix4x4 matrix)
    {
        foreach (ref var part in parts.AsSpan())
            part.Instance.Place(matrix);

        var bounds = renderer.Bounds;
        Center = bounds.Center;
        Extents = bounds.Extents;
        Radius = bounds.Extents.Length();
        Low = bounds.Min.Y;
        High = bounds.Max.Y;
        if (renderer is SkinnedRenderer)
        {
            // Wherever the bones take the part, it stays as near to the body's feet as it is at rest.
            Radius += Vector3.Distance(Center, matrix.Translation);
            Center = matrix.Translation;
            Extents = new Vector3(Radius);
        }
    }
}
