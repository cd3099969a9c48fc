using System.Buffers.Binary;

namespace ContentBuilder.Sounds;

/// <summary>
/// Writes one channel of samples in the Quite OK Audio format, a fifth as large as plain samples: groups of 20 samples hold the rounded
/// differences from what a small filter, which learns as it goes, expects next.
/// </summary>
static class QoaFile
{
    const int FileHead = 8;
    const int FrameHead = 24;
    const int SliceSize = 8;
    const int SliceSamples = 20;
    const int FrameSamples = 256 * SliceSamples;
    const int Scales = 16;

    /// <summary>The steps of the differences, one row for each scale.</summary>
    static readonly int[][] steps = [.. Enumerable.Range(1, Scales).Select(scale => StepsOf((int)Math.Round(Math.Pow(scale, 2.75))))];

    public static byte[] Write(ReadOnlySpan<short> samples, int rate)
    {
        var frames = (samples.Length + FrameSamples - 1) / FrameSamples;
        var slices = (samples.Length + SliceSamples - 1) / SliceSamples;
        var file = new byte[FileHead + frames * FrameHead + slices * SliceSize];
        "qoaf"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), samples.Length);

        var rest = file.AsSpan(FileHead);
        var filter = new QoaFilter();
        for (; samples.Length > 0; samples = samples[Math.Min(FrameSamples, samples.Length)..])
            rest = rest[WriteFrame(rest, samples[..Math.Min(FrameSamples, samples.Length)], rate, ref filter)..];
        return file;
    }

    static int[] StepsOf(int scale) =>
        [.. new[] { 0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7 }
            .Select(step => (int)Math.Round(step * scale, MidpointRounding.AwayFromZero))];

    static int WriteFrame(Span<byte> target, ReadOnlySpan<short> samples, int rate, ref QoaFilter filter)
    {
        var size = FrameHead + (samples.Length + SliceSamples - 1) / SliceSamples * SliceSize;
        BinaryPrimitives.WriteInt32BigEndian(target, 1 << 24 | rate);
        BinaryPrimitives.WriteInt16BigEndian(target[4..], (short)samples.Length);
        BinaryPrimitives.WriteInt16BigEndian(target[6..], (short)size);
        filter.Write(target[8..]);
        for (var at = FrameHead; at < size; at += SliceSize)
        {
            var count = Math.Min(SliceSamples, samples.Length);
            BinaryPrimitives.WriteUInt64BigEndian(target[at..], BestSlice(samples[..count], ref filter));
            samples = samples[count..];
        }

        return size;
    }

    /// <summary>Tries all scales and keeps the one that comes nearest.</summary>
    static ulong BestSlice(ReadOnlySpan<short> samples, ref QoaFilter filter)
    {
        var best = 0ul;
        var smallest = long.MaxValue;
        var start = filter;
        var after = filter;
        for (var scale = 0; scale < Scales; scale++)
        {
            var trial = start;
            var slice = (ulong)scale;
            var error = 0L;
            foreach (var sample in samples)
            {
                var expected = trial.Expected;
                var step = Nearest(steps[scale], sample - expected);
                var heard = Math.Clamp(expected + steps[scale][step], short.MinValue, short.MaxValue);
                error += (long)(sample - heard) * (sample - heard) + trial.Strain;
                if (error >= smallest)
                    break;

                trial.Learn(heard, steps[scale][step]);
                slice = slice << 3 | (uint)step;
            }

            if (error < smallest)
            {
                best = slice << (SliceSamples - samples.Length) * 3;
                smallest = error;
                after = trial;
            }
        }

        filter = after;
        return best;
    }

    static int Nearest(int[] steps, int difference)
    {
        var nearest = difference < 0 ? 1 : 0;
        for (var i = nearest + 2; i < steps.Length && Math.Abs(difference - steps[i]) < Math.Abs(difference - steps[nearest]); i += 2)
            nearest = i;
        return nearest;
    }
}
