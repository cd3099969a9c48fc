using System.Buffers.Binary;
using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>A recording: a .wav file beside the text, with one byte for each sample. "speed" plays it faster and higher.</summary>
sealed class SampleLayer : SoundLayer
{
    const int Header = 44;

    readonly byte[] data;
    readonly int recordedRate;
    readonly float speed;

    public SampleLayer(TextLine line) : base(line)
    {
        File = Path.Combine(Path.GetDirectoryName(line.File)!, "samples", line.Word("the name of the recording") + ".wav");
        if (!System.IO.File.Exists(File))
            throw new LineException($"there is no file \"{File}\"");

        data = System.IO.File.ReadAllBytes(File);
        recordedRate = BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(24));
        speed = line.Option("speed", 1f);
    }

    public string File { get; }

    protected override void Draw(float[] samples, int rate, float? note, Random random)
    {
        var step = recordedRate * speed / rate;
        for (var i = 0; i < samples.Length; i++)
        {
            var at = i * step;
            var index = Header + (int)at;
            if (index + 1 >= data.Length)
                return;

            samples[i] = (float.Lerp(data[index], data[index + 1], at % 1) - 128) / 128;
        }
    }
}
