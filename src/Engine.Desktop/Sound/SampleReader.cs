using System.Buffers.Binary;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Decodes a clip piece by piece: a QOA file frame by frame, any other at once. Raylib's own stream can't serve, since it reads a QOA file
/// in memory from the wrong place and then runs past its buffer.
/// </summary>
public sealed unsafe class SampleReader : IDisposable
{
    const int FileHead = 8;
    const int FrameHead = 8;

    readonly byte[] file;
    readonly SoundFormat format;
    readonly bool loops;
    byte[] shortFile = [];
    Wave piece;
    int nextByte;
    int taken;

    public SampleReader(SoundClip clip, bool loops)
    {
        (file, format, this.loops) = (clip.Data, clip.Format, loops);
        DecodeNext();
        (Rate, Channels) = (piece.SampleRate, piece.Channels);
    }

    /// <summary>Samples a second; 0 when the clip is damaged.</summary>
    public uint Rate { get; }

    public uint Channels { get; }

    ReadOnlySpan<short> Rest => piece.Data is null ? [] : new Span<short>(piece.Data, (int)(piece.SampleCount * piece.Channels))[taken..];

    /// <summary>Writes the next samples, and silence after the last; false when there was only silence left.</summary>
    public bool Read(Span<short> target)
    {
        var filled = 0;
        while (filled < target.Length && (!Rest.IsEmpty || DecodeNext()))
        {
            var count = Math.Min(Rest.Length, target.Length - filled);
            Rest[..count].CopyTo(target[filled..]);
            (taken, filled) = (taken + count, filled + count);
        }

        target[filled..].Clear();
        return filled > 0;
    }

    public void Dispose()
    {
        Raylib.UnloadWave(piece);
        (piece, taken) = (default, 0);
    }

    /// <summary>The samples of a whole file, 16 bits each; none when it is damaged.</summary>
    internal static Wave Decode(SoundFormat format, ReadOnlySpan<byte> file)
    {
        fixed (byte* ending = format switch { SoundFormat.Wave => ".wav"u8, SoundFormat.Vorbis => ".ogg"u8, _ => ".qoa"u8 }, bytes = file)
            return Raylib.LoadWaveFromMemory((sbyte*)ending, bytes, file.Length);
    }

    bool DecodeNext()
    {
        Dispose();
        if (nextByte == file.Length && loops)
            nextByte = 0;
        if (nextByte == file.Length)
            return false;

        if (format == SoundFormat.Qoa)
            DecodeFrame();
        else
            (piece, nextByte) = (Decode(format, file), file.Length);
        return !Rest.IsEmpty;
    }

    /// <summary>A frame stands by itself, and its head tells its samples and bytes: behind a file's head it is a short file.</summary>
    void DecodeFrame()
    {
        var frame = file.AsSpan(nextByte = Math.Max(nextByte, FileHead));
        var size = frame.Length < FrameHead ? 0 : BinaryPrimitives.ReadUInt16BigEndian(frame[6..]);
        if (size < FrameHead || size > frame.Length)
        {
            nextByte = file.Length;
            return;
        }

        if (shortFile.Length < FileHead + size)
            shortFile = new byte[FileHead + size];
        "qoaf"u8.CopyTo(shortFile);
        BinaryPrimitives.WriteInt32BigEndian(shortFile.AsSpan(4), BinaryPrimitives.ReadUInt16BigEndian(frame[4..]));
        frame[..size].CopyTo(shortFile.AsSpan(FileHead));
        piece = Decode(format, shortFile.AsSpan(0, FileHead + size));
        nextByte += size;
    }
}
