using System.Numerics;

namespace Engine;

/// <summary>The bones of a body at rest. Parents stand before their children.</summary>
public sealed class Skeleton(string[] bones, int[] parents, Vector3[] places) : Asset
{
    public string[] Bones { get; } = bones;

    /// <summary>The number of each bone's parent; -1 for the first.</summary>
    public int[] Parents { get; } = parents;

    /// <summary>Where the bones stand in the model at rest.</summary>
    public Vector3[] Places { get; } = places;

    /// <summary>Bones from this number on belong to the upper body, which can move by a clip of its own.</summary>
    public int UpperFrom { get; init; } = int.MaxValue;

    public int Find(string bone) => Array.IndexOf(Bones, bone);
}
