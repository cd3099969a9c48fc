using System.Numerics;

namespace Engine;

/// <summary>
/// The bone matrices of all clips in use, as the drawing device takes them: a row a frame, three texels a bone, each texel one column of
/// the matrix that takes a corner from its rest to its place in the model.
/// </summary>
public sealed partial class ClipTable
{
    /// <summary>The most bones that a skeleton can have.</summary>
    public const int MostBones = 40;

    public const int TexelsPerRow = MostBones * 3;

    /// <summary>Row after row; longer than the rows in use.</summary>
    public Vector4[] Texels { get; private set; } = new Vector4[TexelsPerRow * 64];

    public int RowCount { get; private set; }

    /// <summary>Grows when rows were added or written anew.</summary>
    public int Version { get; private set; }
}
