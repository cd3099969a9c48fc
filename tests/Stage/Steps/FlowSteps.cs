using Stage.Driving;
using Stage.Scripts;

namespace Stage.Steps;

/// <summary>How a script waits, checks and repeats.</summary>
static class FlowSteps
{
    const int MostRepeats = 400;
    const float LongFrame = 0.1f;

    [Step("wait")]
    static void Wait(Play play, Line line) => play.Game.Run(line.Seconds(0), line.Seconds(0) > 30 ? LongFrame : null);

    [Step("rate")]
    static void Rate(Play play, Line line) => play.Game.FrameTime = 1 / line.Number(0);

    [Step("until")]
    static void Until(Play play, Line line)
    {
        var limit = line.IndexOf("within");
        var seconds = limit < line.Count ? line.Seconds(limit + 1) : 30;
        var condition = new Condition(play, line[..limit]);
        for (var passed = 0.0; !condition.Holds(); passed += play.Game.FrameTime)
        {
            if (passed > seconds)
                throw new StageException($"Waited {seconds} seconds in vain: {condition}");
            play.Game.Frame();
        }
    }

    [Step("expect")]
    static void Expect(Play play, Line line)
    {
        var condition = new Condition(play, line);
        if (!condition.Holds())
            throw new StageException($"Not so: {condition}");
    }

    [Step("remember")]
    static void Remember(Play play, Line line) => play.Remembered[line[0]] = new Values(play).Read(line[1]);

    [Step("repeat", IsOutside = true)]
    static void Repeat(Play play, Line line)
    {
        var end = line.IndexOf("until");
        if (end == line.Count)
        {
            for (var round = 0; round < line.Number(0); round++)
                play.Run(line[1..]);
            return;
        }

        var condition = new Condition(play, line[(end + 1)..]);
        for (var round = 0; round < MostRepeats && !Holds(); round++)
            play.Run(line[..end]);
        play.Seat.Run(() => Expect(play, line[(end + 1)..]));

        bool Holds()
        {
            var holds = false;
            play.Seat.Run(() => holds = condition.Holds());
            return holds;
        }
    }

    [Step("if", IsOutside = true)]
    static void If(Play play, Line line)
    {
        var then = line.IndexOf("then");
        var holds = false;
        play.Seat.Run(() => holds = new Condition(play, line[..then]).Holds());
        if (holds)
            play.Run(line[(then + 1)..]);
    }

    [Step("include", IsOutside = true)]
    static void Include(Play play, Line line)
    {
        var near = Path.Combine(play.Folder, $"{line[0]}.txt");
        play.RunFile(File.Exists(near) ? near : Path.Combine(Checkout.Journeys, $"{line[0]}.txt"));
    }

    [Step("allow", IsOutside = true)]
    static void Allow(Play play, Line line) => play.Allowed.Add(line.Text(0));
}
