using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// The bone matrices of all bodies that the frame shows, blended once for each body: a row a pose, three texels a bone,
/// each one column of the matrix.
/// </summary>
sealed unsafe class PoseTexture : IDisposable
{
    readonly ClipTable clips = World.Current.Get<ClipTable>();
    readonly Dictionary<PoseRows, int> rows = [];
    Vector4[] texels = new Vector4[ClipTable.TexelsPerRow * 64];
    uint texture;
    int height;
    int sent;

    /// <summary>Begins a new frame without poses.</summary>
    public void Clear()
    {
        rows.Clear();
        sent = 0;
    }

    /// <summary>The row that holds a pose.</summary>
    public int Find(in PoseRows pose)
    {
        if (rows.TryGetValue(pose, out var row))
            return row;

        rows[pose] = row = rows.Count;
        if (rows.Count * ClipTable.TexelsPerRow > texels.Length)
            Array.Resize(ref texels, texels.Length * 2);
        clips.Read(pose, texels.AsSpan(row * ClipTable.TexelsPerRow, ClipTable.TexelsPerRow));
        return row;
    }

    /// <summary>Sends the poses that were asked for since the last time, and puts the texture into a slot.</summary>
    public void Use(int slot)
    {
        Rlgl.ActiveTextureSlot(slot);
        fixed (Vector4* first = texels)
        {
            if (texels.Length / ClipTable.TexelsPerRow != height)
                Load(first);
            else if (sent < rows.Count)
                Send(first + sent * ClipTable.TexelsPerRow);
        }

        sent = rows.Count;
        Rlgl.EnableTexture(texture);
    }

    public void Dispose() => Rlgl.UnloadTexture(texture);

    void Load(Vector4* first)
    {
        if (texture != 0)
            Rlgl.UnloadTexture(texture);
        height = texels.Length / ClipTable.TexelsPerRow;
        texture = Rlgl.LoadTexture(first, ClipTable.TexelsPerRow, height, PixelFormat.UncompressedR32G32B32A32, 1);
    }

    void Send(Vector4* first) =>
        Rlgl.UpdateTexture(texture, 0, sent, ClipTable.TexelsPerRow, rows.Count - sent, PixelFormat.UncompressedR32G32B32A32, first);
}
