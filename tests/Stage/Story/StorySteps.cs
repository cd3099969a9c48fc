using System.Globalization;
using System.Numerics;
using Rules;
using Stage.Scripts;

namespace Stage.Story;

/// <summary>Steps that each stand for minutes of play.</summary>
static class StorySteps
{
    /// <summary>"make 1100 20" fills the bags up to twenty planks; more pairs may follow.</summary>
    [Step("make")]
    static void Make(Play play, Line line) => Do(play, settler => settler.Obtain(Things(line)));

    /// <summary>"plan 4220 1 4011 10" brings home what a sawbench and ten walls are made of.</summary>
    [Step("plan")]
    static void Plan(Play play, Line line) => Do(play, settler => settler.Supply(Things(line)));

    [Step("wear")]
    static void Wear(Play play, Line line) => ForEach(play, line, (settler, id) => settler.Wear(id));

    [Step("discard")]
    static void Discard(Play play, Line line) => ForEach(play, line, (settler, id) => settler.Discard(id));

    [Step("consume")]
    static void Consume(Play play, Line line) => ForEach(play, line, (settler, id) => settler.Use(id));

    [Step("provision")]
    static void Provision(Play play, Line line) => Do(play, settler => settler.Provision((int)line.Number(0)));

    /// <summary>"build 4340 1,1 4,1" puts up two fences.</summary>
    [Step("build")]
    static void Build(Play play, Line line) => Do(play, settler => settler.Build((int)line.Number(0), Places(line[1..])));

    /// <summary>"pave 1,1 3" lays three by three floors, from there to the north and east.</summary>
    [Step("pave")]
    static void Pave(Play play, Line line)
    {
        const int Boards = 4001;
        var side = (int)line.Number(1);
        var cells = Enumerable.Range(0, side * side).Select(i => Place(line[0]) + new Vector3(i % side, 0, i / side) * HomeRules.CellSize);
        Do(play, settler => settler.Build(Boards, [.. cells]));
    }

    /// <summary>"patiently click GetBtn" begins anew when the guide or a notice has come between.</summary>
    [Step("patiently")]
    static void Patiently(Play play, Line line) => Do(play, _ => play.Run(line.ToString()));

    [Step("attend")]
    static void Attend(Play play, Line line) => Do(play, settler => settler.Open((int)line.Number(0)));

    [Step("approach")]
    static void Approach(Play play, Line line) =>
        Do(play, settler => settler.Approach((int)line.Number(0), line.Count > 1 ? line[1] : ""));

    [Step("travel")]
    static void Travel(Play play, Line line) =>
        Do(play, settler => settler.Travel((int)line.Number(0), line.Count > 1 ? line[1] : ""));

    [Step("prowl")]
    static void Prowl(Play play, Line line) => Do(play, settler => settler.Prowl((int)line.Number(0, 0)));

    [Step("storm")]
    static void Storm(Play play, Line line) => Places(line).ForEach(place => Do(play, settler => settler.Storm(place)));

    [Step("room")]
    static void Room(Play play, Line line) => Do(play, settler => settler.MakeRoom((int)line.Number(0)));

    /// <summary>"hoard 12" takes all that lies about on this map until the twelfth minute of play; "hoard" does so on all later outings.</summary>
    [Step("hoard")]
    static void Hoard(Play play, Line line) => Do(play, settler =>
    {
        if (line.Count > 0)
            settler.Hoard(line.Number(0));
        else
            settler.IsGreedy = true;
    });

    /// <summary>Ends the log of minutes, deaths and wealth by level; "log aloud" lets him tell each deed from now on.</summary>
    [Step("log")]
    static void Log(Play play, Line line) => Do(play, settler =>
    {
        if (line.Count > 0)
            settler.IsAloud = true;
        else
            settler.Log(isEnd: true);
    });

    static void Do(Play play, Action<Settler> deed) =>
        ((Settler)(play.Remembered["settler"] = play.Remembered.GetValueOrDefault("settler") ?? new Settler(play))).Persist(deed);

    static void ForEach(Play play, Line line, Action<Settler, int> deed)
    {
        for (var i = 0; i < line.Count; i++)
            Do(play, settler => deed(settler, (int)line.Number(i)));
    }

    static List<(int Id, int Count)> Things(Line line) =>
        [.. Enumerable.Range(0, line.Count).Chunk(2).Select(pair => ((int)line.Number(pair[0]), (int)line.Number(pair[0] + 1, 1)))];

    static List<Vector3> Places(Line line) => [.. Enumerable.Range(0, line.Count).Select(index => Place(line[index]))];

    static Vector3 Place(string text) =>
        Array.ConvertAll(text.Split(','), number => float.Parse(number, CultureInfo.InvariantCulture)) is [var x, var z]
            ? new Vector3(x, 0, z)
            : throw new Driving.StageException($"{text} is no place");
}
