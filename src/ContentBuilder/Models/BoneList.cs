using System.Numerics;
using Engine;

namespace ContentBuilder.Models;

/// <summary>The bones that a model file names, in its order.</summary>
sealed class BoneList
{
    readonly List<string> names = [];
    readonly List<int> parents = [];
    readonly List<Vector3> places = [];
    readonly List<float> sizes = [];
    int upperFrom = int.MaxValue;
    (int Bone, float Height, int Left)? hem;

    /// <summary>
    /// How much broader, taller and deeper the model is than it is written. Bones with a size of their own only move apart.
    /// </summary>
    public Vector3 Girth { get; set; } = Vector3.One;

    public int Count => names.Count;

    /// <summary>The bones that things hang on or ask the place of: each gets an object of its own in a body.</summary>
    public List<string> Nodes { get; } = [];

    /// <summary>
    /// Reads "NAME PARENT x y z", with "node" when things hang on the bone, "upper" at the first bone of the upper body, and "size=1.2"
    /// when its shapes are drawn larger than they are written.
    /// </summary>
    public void Read(TextLine line)
    {
        var name = line.Word("the bone's name");
        var parent = line.Word("the parent");
        if (names.Contains(name))
            throw new LineException($"there are two bones \"{name}\"");
        if (names.Count == ClipTable.MostBones)
            throw new LineException($"a body can have {ClipTable.MostBones} bones");

        parents.Add(parent == "-" ? -1 : Find(parent));
        places.Add(line.Vector("the place"));
        sizes.Add(line.Option("size", 1f));
        names.Add(name);
        if (line.Flag("upper"))
            upperFrom = names.Count - 1;
        if (line.Flag("node"))
            Nodes.Add(name);
    }

    /// <summary>
    /// Reads "Bip001 .79 Thigh": what hangs from the first bone below that height follows the left bone or its twin, as a skirt does.
    /// </summary>
    public void ReadHem(TextLine line) => hem = (Find(line.Word("the bone")), line.Float("the height"), Find(line.Word("the left bone")));

    /// <summary>The bone that a point of a shape on a bone follows.</summary>
    public int Follow(int bone, Vector3 point) =>
        hem is var (from, height, left) && bone == from && point.Y < height ? point.X < 0 ? left : Opposite(left) : bone;

    public int Find(string name)
    {
        var index = names.IndexOf(name);
        return index >= 0 ? index : throw new LineException($"there is no bone \"{name}\"");
    }

    public bool Contains(string name) => names.Contains(name);

    public Vector3 PlaceOf(string name) => places[Find(name)];

    /// <summary>Where a point of a shape on the bone comes to lie.</summary>
    public Vector3 Enlarge(int bone, Vector3 point) =>
        Count == 0 || sizes[bone] == 1 ? point * Girth : places[bone] * Girth + (point - places[bone]) * sizes[bone];

    /// <summary>The bone on the other side for one whose name ends with L or R, else the bone itself.</summary>
    public int Opposite(int bone)
    {
        var name = names[bone];
        var other = name[^1] switch
        {
            'L' when name.EndsWith(" L", StringComparison.Ordinal) => name[..^1] + "R",
            'R' when name.EndsWith(" R", StringComparison.Ordinal) => name[..^1] + "L",
            _ => name,
        };
        return Find(other);
    }

    public Skeleton ToSkeleton(string name) =>
        new([.. names], [.. parents], [.. places.Select(place => place * Girth)]) { Name = name, UpperFrom = upperFrom };

    public string[] Names() => [.. names];
}
