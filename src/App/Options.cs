using System.Globalization;
using Zell.UI;

namespace App;

/// <summary>What the command line asks for.</summary>
sealed record Options
{
    static readonly string UsualData =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "DrainedValley");

    public static string Usage => $"""
        Survival in the Drained Valley
          --width N, --height N   the size of the window; else it is as it was the last time
          --fullscreen            covers the screen; F11 and Alt+Enter switch
          --quality 0|1|2         the picture, whatever the settings say; 0 is for slow machines
          --data FOLDER           for settings and saved games; else {UsualData}
          --port N                the port of the game's own server; else any free one
          --server HOST:PORT      plays on the server of another game; needs a --data of its own
          --free ACCOUNT          whoever next logs in to this account on the game's own server keeps it; for a player who has lost his folder
          --platform ACCOUNT      logs in through a stand-in for a phone's platform
          --store VERSION         with --platform: the app store has this edition of the game, and asks players of another to fetch it
          --dev                   F1 opens the developer's windows, and the server takes GM lines
          --scene NAME            opens {string.Join(", ", EditorScenes.Names)} in place of the game
          --set FIELD=VALUE       a field of that scene
          --version, --help
        """;

    public int? Width { get; private init; }

    public int? Height { get; private init; }

    public bool IsFullScreen { get; private init; }

    /// <summary>0 to 2; see <see cref="Engine.Quality"/>.</summary>
    public int? Quality { get; private init; }

    /// <summary>The host that lists servers and new files. Without one the game is played on this machine.</summary>
    public string? Server { get; private init; }

    /// <summary>Where the game's own server lists itself; 0 for any free port.</summary>
    public int Port { get; private init; }

    /// <summary>An account of the game's own server that belongs to nobody any more.</summary>
    public string? FreeAccount { get; private init; }

    /// <summary>The account that a stand-in for a phone's platform logs in. Without one the player types an account.</summary>
    public string? PlatformAccount { get; private init; }

    /// <summary>The edition that the stand-in's app store has; null when the game came from no store.</summary>
    public string? StoreEdition { get; private init; }

    /// <summary>The folder for settings, downloads and the players of this machine.</summary>
    public string Data { get; private init; } = UsualData;

    /// <summary>An editor to open in place of the game.</summary>
    public string? Scene { get; private init; }

    public string[] SceneFields { get; private init; } = [];

    public bool IsDeveloper { get; private init; }

    /// <summary>What is to be printed in place of starting the game.</summary>
    public string? Answer { get; private init; }

    /// <summary>Throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public static Options Read(string[] line)
    {
        var words = new Queue<string>(line);
        var options = new Options();
        while (words.TryDequeue(out var option))
        {
            options = option switch
            {
                "--width" => options with { Width = Number(option, 640, 16384) },
                "--height" => options with { Height = Number(option, 360, 16384) },
                "--fullscreen" => options with { IsFullScreen = true },
                "--quality" => options with { Quality = Number(option, 0, Engine.Quality.Highest) },
                "--server" => options with { Server = Value(option) },
                "--port" => options with { Port = Number(option, 1, ushort.MaxValue) },
                "--free" => options with { FreeAccount = Value(option) },
                "--platform" => options with { PlatformAccount = Value(option) },
                "--store" => options with { StoreEdition = Value(option) },
                "--data" => options with { Data = Path.GetFullPath(Value(option)) },
                "--scene" => options with { Scene = Scene(Value(option)) },
                "--set" => options with { SceneFields = [.. options.SceneFields, Value(option)] },
                "--dev" => options with { IsDeveloper = true },
                "--version" => options with { Answer = Engine.Device.Current.Version },
                "--help" or "-h" => options with { Answer = Usage },
                _ => throw new FormatException($"{option} is not known."),
            };
        }

        return options;

        string Value(string option) =>
            words.TryDequeue(out var value) && value.Trim().Length > 0 ? value : throw new FormatException($"{option} needs a value.");

        static string Scene(string name) =>
            EditorScenes.Names.Contains(name) ? name : throw new FormatException($"There is no scene {name}.");

        int Number(string option, int least, int most) =>
            int.TryParse(Value(option), CultureInfo.InvariantCulture, out var number) && number >= least && number <= most
                ? number
                : throw new FormatException($"{option} needs a number from {least} to {most}.");
    }
}
