using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Sounds;

/// <summary>How a sound is made: "sound door .9 drive=1.5", then a line for each layer.</summary>
sealed class SoundRecipe
{
    const int SoundRate = 32000;
    const int MusicRate = 24000;

    readonly float length;
    readonly float drive;
    readonly float room;
    readonly float roomSize;
    readonly float volume;
    readonly bool isLoop;
    readonly List<SoundLayer> layers = [];

    public SoundRecipe(TextLine line)
    {
        Name = line.Word("the name");
        length = line.Float("the length");
        isLoop = line.Flag("loop");
        drive = line.Option("drive", 0f);
        room = line.Option("room", 0f);
        roomSize = line.Option("size", 1f);
        volume = line.Option("volume", 1f);
    }

    public string Name { get; }

    public IEnumerable<string> Files => layers.OfType<SampleLayer>().Select(layer => layer.File);

    public void Add(string kind, TextLine line) => layers.Add(kind switch
    {
        "sine" => new SineLayer(line),
        "noise" => new NoiseLayer(line),
        "voice" => new VoiceLayer(line),
        "string" => new StringLayer(line),
        "sample" => new SampleLayer(line),
        _ => throw new LineException($"\"{kind}\" is not understood"),
    });

    public SoundClip Make()
    {
        var wave = new SoundWave(length, isLoop && length > 10 ? MusicRate : SoundRate, isLoop);
        var random = new Random(Name.Length * 7 + Name[0]);
        foreach (var layer in layers)
            layer.Add(wave, random);
        if (drive > 0)
            wave.Drive(drive);
        if (room > 0)
            wave.Echo(room, roomSize);
        var clip = wave.ToClip(volume);
        clip.Name = Name;
        return clip;
    }
}
