using System.Buffers.Binary;
using ContentBuilder;
using ContentBuilder.Archives;
using ContentBuilder.Sounds;
using Engine;

namespace Sounds;

public sealed class SoundTests : IDisposable
{
    const int Header = 44;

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
        Assert.InRange(CountWaves(clip.Data.AsSpan(Header)), 438, 441);
    }

    [GameFact]
    public void MistakesInRecipesAreReportedWithTheirLines()
    {
        Build("sound hum 1\nsine notes=H4\nsnore a=1");

        Assert.Collection(mistakes.Lines(),
            line => Assert.EndsWith("sounds/all.txt(2): error: \"H4\" is no note such as A4 or F#3", line),
            line => Assert.EndsWith("sounds/all.txt(3): error: \"snore\" is not understood", line));
    }

    void Build(string text)
    {
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("sounds").FullName, "all.txt"), text);
        SoundArchives.Make(new ContentFolder(folder.FullName), new ArchiveStore(Path.Combine(folder.FullName, "built"), mistakes), mistakes);
    }

    static int CountWaves(ReadOnlySpan<byte> samples)
    {
        int waves = 0, last = 0;
        for (; samples.Length > 1; samples = samples[2..])
        {
            var now = BinaryPrimitives.ReadInt16LittleEndian(samples);
            if (last < 0 && now >= 0)
                waves++;
            last = now;
        }

        return waves;
    }
}
