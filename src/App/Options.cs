using System.Globalization;

namespace App;

/// <summary>What the command line asks for.</summary>
sealed record Options
{
    public int Width { get; private init; } = 1280;

    public int Height { get; private init; } = 720;

    /// <summary>The PNG file that takes a picture of the window, after which the program ends.</summary>
    public string? Shot { get; private init; }

    /// <summary>Seconds until the picture is taken.</summary>
    public float After { get; private init; } = 1;

    /// <summary>A scene to look at instead of the game.</summary>
    public string? Scene { get; private init; }

    /// <summary>Frames to measure before the program ends.</summary>
    public int Measured { get; private init; }

    /// <summary>0 to 2; see <see cref="Engine.Quality"/>.</summary>
    public int? Quality { get; private init; }

    /// <summary>The host that lists servers and new files. Without one the game is played on this machine.</summary>
    public string? Server { get; private init; }

    /// <summary>The account that a stand-in for a phone's platform logs in. Without one the player types an account.</summary>
    public string? PlatformAccount { get; private init; }

    /// <summary>The folder for settings, downloads and the players of this machine.</summary>
    public string Data { get; private init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "DrainedValley");

    public static Options Read(string[] words)
    {
        var options = new Options();
        for (var i = 0; i < words.Length; i++)
        {
            var value = i + 1 < words.Length ? words[i + 1] : throw new ArgumentException($"{words[i]} needs a value.");
            options = words[i++] switch
            {
                "--width" => options with { Width = int.Parse(value, CultureInfo.InvariantCulture) },
                "--height" => options with { Height = int.Parse(value, CultureInfo.InvariantCulture) },
                "--scene" => options with { Scene = value },
                "--measure" => options with { Measured = int.Parse(value, CultureInfo.InvariantCulture) },
                "--quality" => options with { Quality = int.Parse(value, CultureInfo.InvariantCulture) },
                "--server" => options with { Server = value },
                "--platform" => options with { PlatformAccount = value },
                "--data" => options with { Data = Path.GetFullPath(value) },
                "--shot" => options with { Shot = value },
                "--after" => options with { After = float.Parse(value, CultureInfo.InvariantCulture) },
                var unknown => throw new ArgumentException($"{unknown} is not known."),
            };
        }

        return options;
    }
}
