/*
 * Turns a parsed model into a tree of scene objects. Make walks the parts, gives each one an
 * object, a renderer if it has a mesh, and its extras, and for a body adds an animator and bone
 * nodes at the end. A skeleton decides between skinned and stiff renderers, and its shared
 * material must exist before the first renderer is added.
 */
using System.Numerics;
using Engine;

namespace ContentBuilder.Models;

/// <summary>
/// Makes the tree of objects of a model: its parts with their renderers, markers and extras, then the bones that carry things.
/// </summary>
sealed class TreeMaker(ModelText text, Dictionary<Part, Mesh> meshes, Skeleton? skeleton)
{
    /// <summary>The material of a body or of clothes, whose colour dyes them; null for stiff models.</summary>
    public Material? Material { get; private set; }

    public SceneObject Make(string name)
    {
        if (skeleton is not null)
            Material = new Material("Standard") { Name = name, Color = Color.White };
        var root = SceneObject.Detached(name);
        var items = new Dictionary<Part, SceneObject>();
        foreach (var part in text.Parts)
        {
            // A parent must come before its children in text.Parts, or this lookup throws. Parts
            // without a parent are the root itself, not a child of it.
            var item = items[part] = part.Parent is { } parent ? MakeChild(part, parent, items[parent]) : root;
            if (meshes.TryGetValue(part, out var mesh))
                AddRenderer(item, mesh);
            foreach (var extra in part.Extras)
                extra(item, part.Parent is null ? text.Turn : Quaternion.Identity);
        }

        if (text.IsBody)
            AddBody(root);
        return root;
    }

    static SceneObject MakeChild(Part part, Part parent, SceneObject parentItem)
    {
        var item = new SceneObject(part.Name, parentItem);
        var back = Quaternion.Conjugate(parent.Turn);
        // Place and Turn are relative to the model, so the parent's turn is undone to get local
        // values: local = back * own, and parent * local gives the own turn again.
        item.Transform.LocalPosition = Vector3.Transform(part.Place - parent.Place, back);
        item.Transform.LocalRotation = back * part.Turn;
        item.SetActive(!part.IsOff);
        return item;
    }

    void AddRenderer(SceneObject item, Mesh mesh)
    {
        if (skeleton is null)
        {
            var stiff = item.Add<MeshRenderer>();
            stiff.Mesh = mesh;
            stiff.CastsShadow = text.CastsShadow;
            return;
        }

        var renderer = item.Add<SkinnedRenderer>();
        renderer.Mesh = mesh;
        renderer.Skeleton = skeleton;
        renderer.Materials = [Material!];
    }

    void AddBody(SceneObject root)
    {
        root.Add<Animator>().Skeleton = skeleton;
        foreach (var bone in text.Bones.Nodes)
        {
            var item = new SceneObject(bone, root);
            item.Transform.LocalPosition = text.Bones.PlaceOf(bone) * text.Bones.Girth;
            item.Add<BoneNode>();
        }
    }
}
