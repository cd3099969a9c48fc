/*
 * Builds a small model from text into an archive, then checks what loads from it and when it is
 * built again. The constructor writes a chest and the looks file it uses into a temporary folder,
 * which Dispose deletes. Build makes a new store on each call, so whatever tells a later build
 * that nothing has changed must come from the disk.
 */
using System.Numerics;
using ContentBuilder.Archives;
using Engine;

namespace ContentBuilder.Tests.Archives;

public sealed class ModelArchiveTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");
    readonly Mistakes mistakes = new();

    public ModelArchiveTests()
    {
        Write("_looks.txt", "mat wood #806040");
        Write("chest.txt", """
            use _looks
            box wood 0 .3 0  .8 .6 .6
            lamp 0 1 0 #ff8000 range=3
            part Lid at=0,.6,.3 off
            box wood 0 .65 0  .8 .1 .6
            tween turn to=-80,0,0 swing
            marker plant(0) 0 .4 0
            """);
    }

    string Archive => Path.Combine(folder.FullName, "built", "model~point");

    public void Dispose() => folder.Delete(true);

    [GameFact]
    public void AModelComesOutOfItsArchiveAsItWentIn()
    {
        using var test = new TestWorld();
        Build();
        var archive = AssetArchive.Open(Archive)!;
        var chest = archive.Load<Template>("Chest")!.Root;
        var lid = chest.Find("Lid")!;
        var tween = lid.Get<TweenRotation>()!;

        // The boxes are no children: they end up in meshes, and only the lamp, the part and the
        // marker become objects.
        Assert.Equal(["Lamp", "Lid", "plant(0)"], chest.Children.Select(child => child.Name).Order());
        Assert.Same(archive.Load<Mesh>("chest"), chest.Get<MeshRenderer>()!.Mesh);
        Assert.False(lid.ActiveSelf);
        Assert.Equal(new Vector3(0, 0.6f, 0.3f), lid.Transform.LocalPosition);
        // The tween is enabled although its part is switched off, and "swing" becomes PingPong.
        Assert.Equal((TweenStyle.PingPong, true), (tween.Repeat, tween.Enabled));
        Assert.Equal(3, chest.Find("Lamp")!.Get<Light>()!.Range);
    }

    [GameFact]
    public void AnArchiveIsMadeAnewOnlyWhenAFileItUsesHasChanged()
    {
        Build();
        var first = File.ReadAllBytes(Archive);
        // The old date serves as a mark: a build that wrote the archive again would replace it.
        File.SetLastWriteTimeUtc(Archive, DateTime.UnixEpoch);

        Build();
        Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(Archive));

        // Only the looks file changes here, not chest.txt, so the build has to follow the "use"
        // line to notice.
        Write("_looks.txt", "mat wood #ff0000");
        Build();
        Assert.NotEqual(first, File.ReadAllBytes(Archive));
    }

    void Build()
    {
        var store = new ArchiveStore(Path.Combine(folder.FullName, "built"), mistakes);
        ModelArchives.Make(new ContentFolder(folder.FullName), store, mistakes);
        Assert.Empty(mistakes.Lines());
    }

    void Write(string name, string text)
    {
        var models = folder.CreateSubdirectory("models/Point");
        File.WriteAllText(Path.Combine(models.FullName, name), text);
    }
}
