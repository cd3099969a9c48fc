using System.Globalization;

namespace App;

/// <summary>What the command line asks for.</summary>
sealed record Options
{
    public int Width { get; private init; } = 1280;

    public int Height { get; private init; } = 720;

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
                "--quality" => options with { Quality = int.Parse(value, CultureInfo.InvariantCulture) },
                "--server" => options with { Server = value },
                "--platform" => options with { PlatformAccount = value },
                "--data" => options with { Data = Path.GetFullPath(value) },
                var unknown => throw new ArgumentException($"{unknown} is not known."),
            };
        }

        return options;
    }
}
