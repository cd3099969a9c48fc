using System.Diagnostics;
using System.Numerics;
using System.Runtime;
using Engine;
using Engine.Desktop;
using Stage.Driving;
using Stage.Gallery;
using Stage.Scenes;
using Stage.Scripts;
using Zell;
using Zell.Network;
using Zell.UI;

namespace Stage.Steps;

/// <summary>How a script shows and measures what the game does.</summary>
static class LookSteps
{
    const int DrawnFrames = 10;

    /// <summary>Half the pixels that somebody is high, and how many of him must be seen.</summary>
    const int BodySize = 70, LeastSeen = 1800;

    [Step("shot", IsOutside = true)]
    static void Shot(Play play, Line line)
    {
        play.Seat.Run(() =>
        {
            while (ScreenText.IsArriving())
                play.Game.Frame();
        });
        if (play.Window?.Save(play.Seat, line[0]) is { } file)
            play.Output.WriteLine(file);
        if (play.Window is not null && GameWindow.HasRefused())
            throw new StageException("The drawing device has refused a call; MESA_DEBUG=1 tells which");
        play.Seat.Run(() =>
        {
            if (ScreenText.FindUnfinished() is { } label)
                throw new StageException($"{label.Object.Name} shows \"{label.Text}\"");
            if (ScreenText.FindTiny() is { } tiny)
                throw new StageException($"{tiny.Object.Name} is too small to be read: \"{tiny.Text}\"");
        });
    }

    /// <summary>"sees $it" fails when somebody doesn't show in the picture, or only as a veil on what stands before him.</summary>
    [Step("sees", IsOutside = true)]
    static void Sees(Play play, Line line)
    {
        if (play.Window is not { } window)
            return;

        SkinnedRenderer[] body = [];
        Material[][] looks = [];
        var middle = Vector2.Zero;
        play.Seat.Run(() =>
        {
            var unit = (Component)new Values(play).Read(line[0])!;
            middle = Hands.PixelOf(unit.Transform.Position + Vector3.UnitY);
            body = [.. unit.Object.GetAllBelow<SkinnedRenderer>()];
            looks = [.. body.Select(part => part.Materials)];
            foreach (var part in body)
            {
                part.CastsShadow = false;
                part.Materials = part.Materials[..1];
            }
        });
        var with = window.DrawPixels(play.Seat);
        play.Seat.Run(() => Array.ForEach(body, static part => part.Enabled = false));
        var without = window.DrawPixels(play.Seat);
        play.Seat.Run(() =>
        {
            foreach (var (part, look) in body.Zip(looks))
            {
                part.Enabled = true;
                part.CastsShadow = true;
                part.Materials = look;
            }
        });

        // Far from him, the shadows may have moved a little.
        var count = 0;
        for (var y = (int)middle.Y - BodySize; y < (int)middle.Y + BodySize; y++)
        {
            for (var x = (int)middle.X - BodySize; x < (int)middle.X + BodySize; x++)
            {
                if (Differ(with[y * window.Width + x], without[y * window.Width + x]))
                    count++;
            }
        }

        if (count < LeastSeen)
            throw new StageException($"Only {count} pixels of {line[0]} can be seen");
    }

    /// <summary>Pictures a fifteenth of a second apart: film NAME 12 [SECONDS].</summary>
    [Step("film", IsOutside = true)]
    static void Film(Play play, Line line)
    {
        for (var i = 0; i < (int)line.Number(1, 12); i++)
        {
            play.Window?.Save(play.Seat, $"{line[0]}.{i:00}");
            play.Seat.Run(() => play.Game.Run(line.Count > 2 ? line.Seconds(2) : 1 / 15.0));
        }
    }

    [Step("tree")]
    static void Tree(Play play, Line line) =>
        play.Output.Write(line.Count == 0 ? play.Describe() : ScreenText.Describe(NodePath.Find(line[0]), true));

    [Step("print")]
    static void Print(Play play, Line line) => play.Output.WriteLine($"{line[0]} = {new Values(play).Read(line[0]) ?? "null"}");

    /// <summary>Tells what frames of the game cost without the server and, with a window, what drawing one costs.</summary>
    [Step("measure", IsOutside = true)]
    static void Measure(Play play, Line line)
    {
        play.WithBudgets(() => play.Seat.Run(() => MeasureLogic(play, line.Count > 0 ? line.Seconds(0) : 5)));
        if (play.Window is not { } window)
            return;

        var drawn = window.Draw(play.Seat);
        var start = Stopwatch.GetTimestamp();
        var processor = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < DrawnFrames; i++)
            drawn = window.Draw(play.Seat);
        var real = Stopwatch.GetElapsedTime(start) / DrawnFrames;
        var used = (Environment.CpuUsage.TotalTime - processor) / DrawnFrames;
        play.Output.WriteLine(
            $"drawing: {real.TotalMilliseconds:0} ms, {used.TotalMilliseconds:0} ms of all processors, "
            + $"{drawn.Calls} calls, {drawn.Triangles} triangles");
    }

    /// <summary>Tells how long the rest of the line takes, and its longest frame.</summary>
    [Step("time", IsOutside = true)]
    static void TimeStep(Play play, Line line)
    {
        var game = play.Game;
        var start = Stopwatch.GetTimestamp();
        var last = start;
        var longest = TimeSpan.Zero;
        var stepped = game.Stepped;
        game.Stepped += _ =>
        {
            longest = new[] { longest, Stopwatch.GetElapsedTime(last) }.Max();
            last = Stopwatch.GetTimestamp();
        };
        play.WithBudgets(() => play.Run(line));
        game.Stepped = stepped;
        play.Output.WriteLine(
            $"{line}: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms, longest frame {longest.TotalMilliseconds:0.0} ms");
    }

    /// <summary>Compiles beforehand what the real program compiles during its first screens.</summary>
    [Step("warm", IsOutside = true)]
    static void Warm(Play play, Line line)
    {
        Warmup.Start(typeof(World), typeof(Init), typeof(LoginUICtrller), typeof(ProtoMessage)).Join();

        // At its first quiet moment the runtime holds everything up to count the calls of all that is new. The first screens give it one.
        var compiled = 0L;
        var quiet = Stopwatch.StartNew();
        while (quiet.Elapsed.TotalSeconds < 0.3)
        {
            if (JitInfo.GetCompiledMethodCount() is var count && count != compiled)
                quiet.Restart();
            compiled = count;
            Thread.Yield();
        }
    }

    [Step("quality")]
    static void SetQuality(Play play, Line line) => Quality.Current.Level = (int)line.Number(0);

    /// <summary>Hands over mouse and keys until the window is closed.</summary>
    [Step("stay", IsOutside = true)]
    static void Stay(Play play, Line line)
    {
        var window = play.Window ?? throw new StageException("Staying needs a window: add --pictures");
        play.WithBudgets(() =>
        {
            for (var last = Stopwatch.GetTimestamp(); window.Feed(play.Seat); window.Draw(play.Seat))
            {
                var seconds = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
                last = Stopwatch.GetTimestamp();
                play.Seat.Run(() => play.Game.Frame(seconds));
            }
        });
    }

    /// <summary>Shows a scene for looking at our work, in place of the game.</summary>
    [Step("scene", IsOutside = true)]
    static void Scene(Play play, Line line)
    {
        Action build = line[0] switch
        {
            "camp" => () => CampScene.Build(),
            "crowd" => CrowdScene.Build,
            "looks" => LooksScene.Build,
            "people" => () => PeopleScene.Build((int)line.Number(1, 12)),
            "gallery" => () => Pages.Open(line.Count > 1 ? line[1] : "Widgets"),
            _ => throw new StageException("The scenes are camp, crowd, looks, people and gallery"),
        };
        play.Quit(play.Account);
        play.Start(() => new EmptyGame(play.Host)).Run(() =>
        {
            // What stands in these scenes has parts of the game's own.
            InterfaceSetup.Install(typeof(EditorScenes).Assembly);
            build();
        });
        play.Run("wait 0.5");
    }

    /// <summary>Opens an editor as "--scene" does, with the fields that follow its name.</summary>
    [Step("editor", IsOutside = true)]
    static void Editor(Play play, Line line)
    {
        play.Quit(play.Account);
        play.Start(() => new EmptyGame(play.Host)).Run(() =>
        {
            InterfaceSetup.Install(typeof(EditorScenes).Assembly);
            EditorScenes.Current.Open(line[0], Enumerable.Range(1, line.Count - 1).Select(index => line[index]));
        });
        play.Run("until player != null");
        play.Run("wait 2");
    }

    static bool Differ(uint a, uint b) => Math.Abs((int)(a & 255) - (int)(b & 255))
        + Math.Abs((int)(a >> 8 & 255) - (int)(b >> 8 & 255)) + Math.Abs((int)(a >> 16 & 255) - (int)(b >> 16 & 255)) > 30;

    static void MeasureLogic(Play play, double seconds)
    {
        var game = play.Game;
        var times = new List<double>();
        var bytes = new List<long>();
        for (var passed = 0.0; passed < seconds; passed += game.FrameTime)
        {
            var memory = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            game.OwnFrame(game.FrameTime);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            bytes.Add(GC.GetAllocatedBytesForCurrentThread() - memory);
            play.Host.Advance(game.FrameTime);
            game.Stepped?.Invoke(game.FrameTime);
        }

        times.Sort();
        play.Output.WriteLine($"logic: median {times[times.Count / 2]:0.000} ms, longest {times[^1]:0.0} ms; "
            + $"{bytes.Average():0} bytes a frame, none in {bytes.Count(count => count == 0)} of {bytes.Count}");
    }

    sealed class EmptyGame : GameDriver
    {
        public EmptyGame(StageServer server) : base(server, ownsServer: false) =>
            PackagedFiles.Open(Checkout.Built, Directory.CreateDirectory(Path.Combine(server.Folder, "empty")).FullName);
    }
}
