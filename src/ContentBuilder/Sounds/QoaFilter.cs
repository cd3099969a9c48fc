using System.Buffers.Binary;
using System.Runtime.CompilerServices;

namespace ContentBuilder.Sounds;

/// <summary>Expects the next sample from the last four, weighted by how well they told it so far.</summary>
struct QoaFilter
{
    Four last;
    Four weights;

    public QoaFilter()
    {
        weights[2] = -(1 << 13);
        weights[3] = 1 << 14;
    }

    public readonly int Expected
    {
        get
        {
            var sum = 0;
            for (var i = 0; i < Four.Length; i++)
                sum += weights[i] * last[i];
            return sum >> 13;
        }
    }

    /// <summary>How far the weights have grown beyond what a decoder can still hold.</summary>
    public readonly long Strain
    {
        get
        {
            var sum = 0L;
            for (var i = 0; i < Four.Length; i++)
                sum += (long)weights[i] * weights[i];
            var strain = Math.Max(0, (sum >> 18) - 0x8ff);
            return strain * strain;
        }
    }

    public void Learn(int sample, int difference)
    {
        var change = difference >> 4;
        for (var i = 0; i < Four.Length; i++)
            weights[i] += last[i] < 0 ? -change : change;
        for (var i = 1; i < Four.Length; i++)
            last[i - 1] = last[i];
        last[Four.Length - 1] = sample;
    }

    public readonly void Write(Span<byte> target)
    {
        for (var i = 0; i < Four.Length; i++)
        {
            BinaryPrimitives.WriteInt16BigEndian(target[(i * 2)..], (short)last[i]);
            BinaryPrimitives.WriteInt16BigEndian(target[((Four.Length + i) * 2)..], (short)weights[i]);
        }
    }

    [InlineArray(Length)]
    struct Four
    {
        public const int Length = 4;

        int first;
    }
}
