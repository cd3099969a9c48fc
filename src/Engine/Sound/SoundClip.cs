using System.Buffers.Binary;

namespace Engine;

public enum SoundFormat
{
    Wave,
    Vorbis,
    Qoa,
}

/// <summary>A sound as the bytes of its file, which the sound device decodes when it plays it.</summary>
public sealed class SoundClip : Asset
{
    int played;

    SoundClip(byte[] data, SoundFormat format, float length)
    {
        Data = data;
        Format = format;
        Length = length;
    }

    /// <summary>Empty once the clip is unloaded.</summary>
    public byte[] Data { get; private set; }

    public SoundFormat Format { get; }

    /// <summary>Seconds.</summary>
    public float Length { get; }

    /// <summary>Other recordings of the same sound, which take turns with this one.</summary>
    public SoundClip[] Takes { get; set; } = [];

    /// <summary>What the sound device keeps for this clip.</summary>
    public object? DeviceData { get; set; }

    /// <summary>Takes the bytes of a .wav, .ogg or .qoa file; fails when they are none.</summary>
    public static SoundClip Read(byte[] file)
    {
        if (file.AsSpan().StartsWith("RIFF"u8))
            return new SoundClip(file, SoundFormat.Wave, MeasureWave(file));
        if (file.AsSpan().StartsWith("OggS"u8))
            return new SoundClip(file, SoundFormat.Vorbis, MeasureVorbis(file));
        if (file.AsSpan().StartsWith("qoaf"u8))
            return new SoundClip(file, SoundFormat.Qoa, MeasureQoa(file));

        throw new InvalidDataException("These bytes are no sound.");
    }

    /// <summary>The sound of some bytes, or null when they are none.</summary>
    public static SoundClip? TryRead(byte[] file)
    {
        try
        {
            return Read(file);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    internal SoundClip NextTake()
    {
        if (played++ % (Takes.Length + 1) is not (> 0 and var turn))
            return this;

        Takes[turn - 1].Name = Name;
        return Takes[turn - 1];
    }

    protected override void OnUnloaded()
    {
        foreach (var take in Takes)
            take.Unload();
        DeviceData = null;
        Data = [];
    }

    /// <summary>
    /// Walks the blocks after the 12 bytes of the head: 4 letters, a length, the content, and a byte more when that is odd.
    /// </summary>
    static float MeasureWave(ReadOnlySpan<byte> file)
    {
        var bytesPerSecond = 0;
        for (var at = 12L; at + 8 <= file.Length;)
        {
            var block = file[(int)at..];
            var length = BinaryPrimitives.ReadUInt32LittleEndian(block[4..]);
            if (block.StartsWith("fmt "u8) && block.Length >= 20)
                bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(block[16..]);
            else if (block.StartsWith("data"u8) && bytesPerSecond > 0)
                return Math.Min(length, block.Length - 8) / (float)bytesPerSecond;
            at += 8 + length + length % 2;
        }

        throw new InvalidDataException("The sound holds no samples.");
    }

    /// <summary>The first page tells the samples a second, the last one the number of samples.</summary>
    static float MeasureVorbis(ReadOnlySpan<byte> file)
    {
        var head = file.IndexOf("\u0001vorbis"u8);
        var last = file.LastIndexOf("OggS"u8);
        if (head < 0 || head + 16 > file.Length || last + 14 > file.Length)
            throw new InvalidDataException("The sound holds no samples.");

        var samples = BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]);
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(head + 12)..]);
        return samples >= 0 && rate > 0 ? samples / (float)rate : throw new InvalidDataException("The sound has no length.");
    }

    /// <summary>The head tells the number of samples, the first frame their number a second in three bytes.</summary>
    static float MeasureQoa(ReadOnlySpan<byte> file)
    {
        var rate = file.Length < 16 ? 0 : BinaryPrimitives.ReadInt32BigEndian(file[8..]) & 0xffffff;
        return rate > 0
            ? BinaryPrimitives.ReadUInt32BigEndian(file[4..]) / (float)rate
            : throw new InvalidDataException("The sound holds no samples.");
    }
}
