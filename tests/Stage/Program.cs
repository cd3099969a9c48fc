using System.Diagnostics;
using System.Globalization;
using Stage;
using Stage.Driving;
using Stage.Scripts;

const string Usage =
    "Stage SCRIPT... [--pictures FOLDER] [--size 1280x720] [--seed 1]\nA script is a file, the name of a journey, or - for the terminal.";

var scripts = args.ToList();
var pictures = Take("--pictures");
var isSeed = int.TryParse(Take("--seed") ?? "1", CultureInfo.InvariantCulture, out var seed);
var size = Array.ConvertAll(
    (Take("--size") ?? "1280x720").Split('x'), side => int.TryParse(side, CultureInfo.InvariantCulture, out var n) ? n : 0);
if (scripts.Count == 0 || scripts.Exists(script => script.StartsWith("--", StringComparison.Ordinal))
    || !isSeed || size is not [> 0, > 0])
{
    Console.Error.WriteLine(Usage);
    return 2;
}

if (pictures is not null && OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "")
{
    string[] self = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(Play).Assembly.Location] : [];
    using var again =
        Process.Start("xvfb-run", ["-a", "-s", $"-screen 0 {size[0]}x{size[1]}x24 -noreset", Environment.ProcessPath!, .. self, .. args]);
    again.WaitForExit();
    return again.ExitCode;
}

using var window = pictures is null ? null : new StageWindow(pictures, size[0], size[1]);
return scripts.Count(script => !Run(script)) == 0 ? 0 : 1;

string? Take(string option)
{
    var index = scripts.IndexOf(option);
    if (index < 0 || index == scripts.Count - 1)
        return null;

    var value = scripts[index + 1];
    scripts.RemoveRange(index, 2);
    return value;
}

bool Run(string script)
{
    var watch = Stopwatch.StartNew();
    window?.Prefix = script == "-" ? "" : $"{Path.GetFileNameWithoutExtension(script)}-";
    using var play = new Play(Console.Out, window, seed);
    try
    {
        if (script == "-")
            Converse(play);
        else
            play.RunFile(FileOf(script));
        play.Finish();
        Console.WriteLine($"{script} passed in {watch.Elapsed.TotalSeconds:0.0} s");
        return true;
    }
    catch (Exception error)
    {
        Console.WriteLine($"{play.Describe()}\nFAILED {(error is StageException or IOException ? error.Message : error)}\n{play.DescribePlayer()}");
        if (play.Accounts.Contains(play.Account))
            Console.WriteLine(window?.Save(play.Seat, "failed"));
        return false;
    }
}

// "Bag" is a journey, "Looks/bouts" another script of the stage.
static string FileOf(string script)
{
    var journey = Path.Combine(Checkout.Journeys, $"{script}.txt");
    var other = Path.Combine(Checkout.Root, "tests", "Stage", $"{script}.txt");
    return Array.Find([script, journey, other], File.Exists) ?? throw new StageException($"There is neither a file nor a journey {script}");
}

// Somebody who types goes on after a mistake; lines from a pipe are a script like any other.
static void Converse(Play play)
{
    while (Console.ReadLine() is { } line)
    {
        try
        {
            play.Run(line);
        }
        catch (StageException error) when (!Console.IsInputRedirected)
        {
            Console.WriteLine(error.Message);
        }
        catch (StageException error)
        {
            throw new StageException($"{line}\n{error.Message}");
        }
    }
}
