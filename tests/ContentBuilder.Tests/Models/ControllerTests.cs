using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Tests.Models;

public sealed class ControllerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("states").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [GameFact]
    public void States_are_read_from_text_and_come_back_from_an_archive()
    {
        using var world = new TestWorld();
        var file = Path.Combine(folder, "_states.txt");
        File.WriteAllText(file, "# all states\nstand move skill*2\nmove");
        var mistakes = new List<int>();
        var controller = ControllerBuilder.Build(file, (_, line, _) => mistakes.Add(line));
        Assert.Equal([3], mistakes);

        var wave = new AnimationClip(["hand"], new BonePose[3], 2, false);
        var writer = new ArchiveWriter();
        writer.Add("plain", controller);
        writer.Add("moving", new AnimatorController(new Dictionary<string, AnimationClip?> { ["wave"] = wave }));
        writer.Save(Path.Combine(folder, "anim"));
        var archive = AssetArchive.Open(Path.Combine(folder, "anim"))!;
        Assert.Equal(["stand", "move", "skill1", "skill2"], archive.Load<AnimatorController>("plain")!.States.Keys);
        Assert.Equal((2, 3), (archive.Load<AnimatorController>("moving")!.Find("wave")!.Length,
            archive.Load<AnimatorController>("moving")!.Find("wave")!.FrameCount));
    }
}
