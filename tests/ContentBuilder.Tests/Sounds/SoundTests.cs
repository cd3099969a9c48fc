using ContentBuilder.Archives;
using ContentBuilder.Sounds;
using Engine;
using Raylib_cs;

namespace ContentBuilder.Tests.Sounds;

public sealed class SoundTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");
    readonly Mistakes mistakes = new();

    public void Dispose() => folder.Delete(true);

    [GameFact]
    public void ARecipeBecomesASoundWithTheNotesItNames()
    {
        using var test = new TestWorld();
        Build("sound hum 1\nsine hold=1 notes=A4");
        var clip = AssetArchive.Open(Path.Combine(folder.FullName, "built", "sound"))!.Load<SoundClip>("hum")!;

        Assert.Empty(mistakes.Lines());
        Assert.Equal(1, clip.Length);
        var samples = Decode(clip.Data);
        Assert.Equal(short.MaxValue * 0.89f, samples.Max(), 200f);
        Assert.InRange(samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0), 438, 441);
    }

    [GameFact]
    public void MistakesInRecipesAreReportedWithTheirLines()
    {
        Build("sound hum 1\nsine notes=H4\nsnore a=1");

        Assert.Collection(mistakes.Lines(),
            line => Assert.EndsWith("sounds/all.txt(2): error: \"H4\" is no note such as A4 or F#3", line),
            line => Assert.EndsWith("sounds/all.txt(3): error: \"snore\" is not understood", line));
    }

    [GameFact]
    public void FightsAreTheLoudestThingOnSmallSpeakersAndNeverSoundTheSameTwice()
    {
        using var test = new TestWorld();
        SoundArchives.Make(Checkout.Content, new ArchiveStore(folder.FullName, mistakes), mistakes);
        var clips = AssetArchive.Open(Path.Combine(folder.FullName, "sound"))!.LoadAll<SoundClip>().ToDictionary(clip => clip.Name);
        string[] fights = ["hit", "stab", "pistol", "rifle", "scatter", "harpoon"];
        string[] others = ["honk", "groan1", "groan2", "bark", "stepgrass",
            "stepmud", "stepstone", "stepwood", "treadle", "tinker", "simmer",
            "lid", "door", "engine", "fire", "lathe", "wind", "water", "birds"];

        Assert.All(others, name => Assert.InRange(Loudness(clips[name]), -42, fights.Min(fight => Loudness(clips[fight])) - 2));
        Assert.All(fights, name => Assert.Equal(3, Enumerable.Range(0, 4)
            .Select(_ => test.World.Get<SoundList>().PlayOnce(clips[name])!.Clip).Distinct().Count()));
    }

    /// <summary>Decibels of the loudest fifth of a second, without what lies below 250 Hz.</summary>
    static double Loudness(SoundClip clip)
    {
        var samples = Array.ConvertAll(Decode(clip.Data), sample => sample / 32768.0);
        var rate = samples.Length / clip.Length;
        for (var pass = 0; pass < 2; pass++)
        {
            var low = 0.0;
            for (var i = 0; i < samples.Length; i++)
                samples[i] -= low += (samples[i] - low) * Math.Tau * 250 / rate;
        }

        return 10 * Math.Log10(samples.Chunk((int)(rate / 5)).Max(part => part.Sum(sample => sample * sample)) / (rate / 5));
    }

    void Build(string text)
    {
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("sounds").FullName, "all.txt"), text);
        SoundArchives.Make(
            new ContentFolder(folder.FullName), new ArchiveStore(Path.Combine(folder.FullName, "built"), mistakes), mistakes);
    }

    /// <summary>The samples as the sound device will get them.</summary>
    static unsafe short[] Decode(byte[] file)
    {
        var wave = Raylib.LoadWaveFromMemory(".qoa", file);
        var samples = new ReadOnlySpan<short>(wave.Data, (int)wave.SampleCount).ToArray();
        Raylib.UnloadWave(wave);
        return samples;
    }
}
