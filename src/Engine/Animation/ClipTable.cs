using System.Numerics;

namespace Engine;

/// <summary>
/// The bone matrices of all clips in use, as the drawing device takes them: a row a frame, three texels a bone, each texel one column of
/// the matrix that takes a corner from its rest to its place in the model. Clips are worked out when a body first plays them.
/// </summary>
public sealed class ClipTable
{
    /// <summary>The most bones that a skeleton can have.</summary>
    public const int MostBones = 40;

    public const int TexelsPerRow = MostBones * 3;

    readonly Dictionary<(Skeleton, AnimationClip), int> firstRows = [];
    readonly Dictionary<Skeleton, Skeleton> skeletons = new(new SameBones());
    readonly BonePose[] poses = new BonePose[MostBones];
    readonly Matrix4x4[] matrices = new Matrix4x4[MostBones];

    public ClipTable()
    {
        Fill(0, Matrix4x4.Identity);
        RowCount = 1;
    }

    /// <summary>Row after row; longer than the rows in use.</summary>
    public Vector4[] Texels { get; private set; } = new Vector4[TexelsPerRow * 64];

    public int RowCount { get; private set; }

    /// <summary>Grows when rows were added or written anew.</summary>
    public int Version { get; private set; }

    /// <summary>The row of a clip's first frame, as a body moves by it. Bodies with equal bones share their rows.</summary>
    public int Find(Skeleton skeleton, AnimationClip clip)
    {
        if (firstRows.TryGetValue((skeleton, clip), out var row))
            return row;

        if (!skeletons.TryGetValue(skeleton, out var shared))
            skeletons[skeleton] = shared = skeleton;
        if (!firstRows.TryGetValue((shared, clip), out row))
            firstRows[(shared, clip)] = row = Bake(shared, clip);
        firstRows[(skeleton, clip)] = row;
        return row;
    }

    /// <summary>Writes the texels of a pose.</summary>
    public void Read(in PoseRows pose, Span<Vector4> texels) => Read(pose, 0, texels);

    /// <summary>The matrix that takes a corner on a bone from its rest to its place in the model.</summary>
    public Matrix4x4 Read(in PoseRows pose, int bone)
    {
        Span<Vector4> texels = stackalloc Vector4[3];
        Read(pose, bone * 3, texels);
        var x = texels[0];
        var y = texels[1];
        var z = texels[2];
        return new Matrix4x4(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0, x.W, y.W, z.W, 1);
    }

    void Read(in PoseRows pose, int from, Span<Vector4> texels)
    {
        Copy(pose.First, from, texels);
        if (pose.Blend > 0)
            Mix(pose.Second, pose.Blend, from, texels);

        var upper = Math.Max((int)pose.UpperFrom * 3 - from, 0);
        if (pose.UpperBlend > 0 && upper < texels.Length)
            Mix(pose.Upper, pose.UpperBlend, from + upper, texels[upper..]);
    }

    void Copy(float row, int from, Span<Vector4> texels)
    {
        Row((int)row, from, texels.Length).CopyTo(texels);
        if (row > (int)row)
            Mix((int)row + 1, row - (int)row, from, texels);
    }

    void Mix(float row, float part, int from, Span<Vector4> texels)
    {
        var fraction = row - (int)row;
        var first = Row((int)row, from, texels.Length);
        var next = fraction > 0 ? Row((int)row + 1, from, texels.Length) : first;
        for (var i = 0; i < texels.Length; i++)
            texels[i] = Vector4.Lerp(texels[i], Vector4.Lerp(first[i], next[i], fraction), part);
    }

    ReadOnlySpan<Vector4> Row(int row, int from, int count) => Texels.AsSpan(row * TexelsPerRow + from, count);

    int Bake(Skeleton skeleton, AnimationClip clip)
    {
        var first = Reserve(clip.FrameCount);
        int[] bones = [.. clip.Bones.Select(skeleton.Find)];
        for (var frame = 0; frame < clip.FrameCount; frame++)
        {
            BoneMatrices.Read(clip, frame, bones, poses);
            BoneMatrices.Compute(skeleton, poses, matrices);
            for (var bone = 0; bone < skeleton.Bones.Length; bone++)
                Write(first + frame, bone, Matrix4x4.CreateTranslation(-skeleton.Places[bone]) * matrices[bone]);
        }

        Version++;
        return first;
    }

    /// <summary>Takes the rows of an unloaded clip, or new ones.</summary>
    int Reserve(int count)
    {
        foreach (var ((skeleton, clip), row) in firstRows)
        {
            if (!clip.IsDestroyed || clip.FrameCount != count)
                continue;

            foreach (var key in firstRows.Where(entry => entry.Value == row).Select(entry => entry.Key).ToArray())
                firstRows.Remove(key);
            return row;
        }

        var first = RowCount;
        RowCount += count;
        if (RowCount * TexelsPerRow > Texels.Length)
        {
            var larger = new Vector4[Math.Max(Texels.Length * 2, RowCount * TexelsPerRow)];
            Texels.CopyTo(larger, 0);
            Texels = larger;
        }

        return first;
    }

    void Fill(int row, in Matrix4x4 matrix)
    {
        for (var bone = 0; bone < MostBones; bone++)
            Write(row, bone, matrix);
    }

    void Write(int row, int bone, in Matrix4x4 m)
    {
        var texels = Texels.AsSpan(row * TexelsPerRow + bone * 3, 3);
        texels[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        texels[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        texels[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }

    /// <summary>Skeletons are equal when their bones have the same names, parents and places.</summary>
    sealed class SameBones : IEqualityComparer<Skeleton>
    {
        public bool Equals(Skeleton? a, Skeleton? b) =>
            a == b || a is not null && b is not null
            && a.Bones.AsSpan().SequenceEqual(b.Bones) && a.Parents.AsSpan().SequenceEqual(b.Parents)
            && a.Places.AsSpan().SequenceEqual(b.Places);

        public int GetHashCode(Skeleton skeleton) => HashCode.Combine(skeleton.Bones.Length, skeleton.Places[^1], skeleton.Bones[^1]);
    }
}
