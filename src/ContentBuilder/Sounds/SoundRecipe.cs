using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Sounds;

/// <summary>How a sound is made: "sound door .9 drive=1.5", then a line for each layer.</summary>
sealed class SoundRecipe
{
    const int SoundRate = 32000;
    const int MusicRate = 24000;
    const float TakeStep = 0.07f;

    readonly float length;
    readonly float drive;
    readonly float room;
    readonly float roomSize;
    readonly float volume;
    readonly float thinness;
    readonly int takes;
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
        thinness = line.Option("thin", 0f);
        takes = Math.Max((int)line.Option("takes", 1f), 1);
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
        var clip = Make(0);
        clip.Takes = [.. Enumerable.Range(1, takes - 1).Select(Make)];
        return clip;
    }

    /// <summary>Each further take has other noise, and is by turns a little higher and a little lower.</summary>
    SoundClip Make(int take)
    {
        var wave = new SoundWave(length, isLoop && length > 10 ? MusicRate : SoundRate, isLoop);
        var random = new Random(Name.Length * 7 + Name[0] + take * 1000);
        foreach (var layer in layers)
            layer.Add(wave, random);
        if (thinness > 0)
            wave.Thin(thinness);
        if (drive > 0)
            wave.Drive(drive);
        if (room > 0)
            wave.Echo(room, roomSize);
        var clip = wave.ToClip(volume, 1 + (take + 1) / 2 * (take % 2 == 0 ? -TakeStep : TakeStep));
        clip.Name = Name;
        if (take == 0 && Environment.GetEnvironmentVariable("SOUND_WAVES") is { } folder)
            wave.Save(Path.Combine(folder, $"{Name}.wav"), volume);
        return clip;
    }
}
