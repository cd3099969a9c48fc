using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Writes the bytes of an asset, little end first.</summary>
public sealed class AssetWriter
{
    readonly ArrayBufferWriter<byte> buffer = new();

    public ReadOnlyMemory<byte> Written => buffer.WrittenMemory;

    public void Write(bool value) => WriteValue((byte)(value ? 1 : 0));

    public void Write(byte value) => WriteValue(value);

    public void Write(int value) => WriteValue(value);

    public void Write(float value) => WriteValue(value);

    public void Write(Vector3 value) => WriteValue(value);

    /// <summary>Writes a text, or the path of another asset: the archive's path, a '/' and the asset's name.</summary>
    public void Write(string text)
    {
        Write(Encoding.UTF8.GetByteCount(text));
        Encoding.UTF8.GetBytes(text, buffer);
    }

    public void Write(IReadOnlyCollection<string> texts)
    {
        Write(texts.Count);
        foreach (var text in texts)
            Write(text);
    }

    public void WriteValue<T>(T value) where T : unmanaged => buffer.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    public void WriteArray<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        Write(values.Length);
        buffer.Write(MemoryMarshal.AsBytes(values));
    }
}
