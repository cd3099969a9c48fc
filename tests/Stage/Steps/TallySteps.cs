using Engine;
using Stage.Driving;
using Stage.Scripts;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Steps;

/// <summary>Finds out whether a game holds more after long play than it did before.</summary>
static class TallySteps
{
    /// <summary>What is counted, and by how many it may grow: the last panel or figure of a kind may still be remembered.</summary>
    static readonly (string Name, Func<object, bool> Is, int Slack)[] Sorts =
    [
        ("objects", thing => thing is SceneObject { Scene: not null }, 0),
        ("textures", thing => thing is Texture { IsDestroyed: false }, 0),
        ("meshes", thing => thing is Mesh { IsDestroyed: false }, 0),
        ("materials", thing => thing is Material { IsDestroyed: false }, 20),
        ("remains", thing => thing is EngineObject { IsDestroyed: true }, 3000),
    ];

    /// <summary>Whoever calls or says something is gone by the last look. What long play has left behind is there at each.</summary>
    const int Looks = 4;

    /// <summary>Seconds before dusk at which everything is counted: by night nobody trades.</summary>
    const int Afternoon = 600;

    /// <summary>These make the mesh of a letter or of a blow's mark when it is first needed, and keep it.</summary>
    static readonly string[] Keepers = ["> Shapes >", "> Shared >", "NUIFloatTextMgr.pool >"];

    /// <summary>
    /// The first time it keeps the saves. Each time the games, which go on running, log in to those saves, so that like is compared with
    /// like: the same roles in the same homes at the same hour.
    /// </summary>
    [Step("tally", IsOutside = true)]
    static void Tally(Play play, Line line)
    {
        var saves = Path.Combine(play.Host.Folder, "tallied");
        var isFirst = !Directory.Exists(saves);
        if (isFirst)
            play.Everybody(() => Array.ForEach(["gm health:100", $"gm map:{LocalData.DefaultHomeMapId}", "wait 3"], play.Run));
        play.Everybody(() => play.Seat.Run(play.Game.LogOut));
        if (isFirst)
            play.Host.Keep(saves);
        play.Host.Resume(saves);
        play.Run("server seed 1");
        play.Everybody(() => play.Run("enter"));
        play.Everybody(() => play.Seat.Run(AwaitAfternoon));

        // Whatever the pointer rests on would have a note.
        play.Everybody(() => play.Run("move px:640,300"));
        play.Run("wait 10");
        play.Everybody(() => Compare(play));
    }

    /// <summary>Each game has a sun of its own, which follows the device's clock.</summary>
    static void AwaitAfternoon()
    {
        var day = SunLightSwitcher.DayLength;
        World.Current.Clock.UtcOffset += TimeSpan.FromSeconds((SunLightSwitcher.UntilDark - Afternoon + day) % day);
    }

    static void Compare(Play play)
    {
        string? growth = null;
        for (var looks = 0; looks < Looks; looks++)
        {
            play.Seat.Run(() => growth = FindGrowth(play));
            if (growth is null)
                return;

            play.Run("wait 20");
        }

        throw new StageException(growth!);
    }

    /// <summary>Answers what a game holds more of than the first time; null for nothing.</summary>
    static string? FindGrowth(Play play)
    {
        // What is built in stays once it was needed, so all of it counts from the first.
        var builtIn = World.Current.Get<BuiltIn>().Archive!;
        _ = (builtIn.LoadAll<Texture>(), builtIn.LoadAll<Mesh>(), builtIn.LoadAll<Material>());
        var heap = new Heap();
        var now = Array.ConvertAll(Sorts, sort => heap.Things.Where(sort.Is).Select(heap.WayTo)
            .Where(way => !Keepers.Any(way.Contains)).ToArray());
        play.Output.WriteLine($"{play.Account} holds {string.Join(", ", Sorts.Zip(now, (sort, ways) => $"{ways.Length} {sort.Name}"))}");
        var key = $"tally of {play.Account}";
        play.Remembered.TryAdd(key, now);
        foreach (var (sort, before, after) in Sorts.Zip((string[][])play.Remembered[key]!, now))
        {
            if (after.Length > before.Length + sort.Slack)
                return $"{play.Account} holds more {sort.Name}:\n{string.Join('\n', Newcomers(before, after))}";
        }

        return null;
    }

    /// <summary>The commonest of the things that there are more of, each with a way by which it is held.</summary>
    static IEnumerable<string> Newcomers(string[] before, string[] after)
    {
        var known = before.ToLookup(NameOf);
        return after.GroupBy(NameOf).Select(same => (More: same.Count() - known[same.Key].Count(), Way: same.Last()))
            .Where(row => row.More > 0).OrderDescending().Take(10).Select(row => $"{row.More} more: {row.Way}");

        static string NameOf(string way) => way[way.LastIndexOf('>')..];
    }
}
