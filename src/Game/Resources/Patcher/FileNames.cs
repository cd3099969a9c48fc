using System.Text.RegularExpressions;

namespace NetFileUtils;

/// <summary>Decides which names from outside may become files in the game's folder.</summary>
static partial class FileNames
{
    const int Longest = 200;

    /// <summary>A flat name that leads nowhere else on any system and is none of the client's own files.</summary>
    public static bool IsSafe(string name) =>
        name.Length is > 0 and <= Longest && Flat().IsMatch(name) && !Reserved().IsMatch(name) && !name.EndsWith('.')
            && !name.EndsWith(' ');

    [GeneratedRegex(@"^[^\x00-\x1f/\\:*?""<>|.][^\x00-\x1f/\\:*?""<>|]*\z")]
    private static partial Regex Flat();

    [GeneratedRegex(
        @"^((con|prn|aux|nul|com\d|lpt\d)(\..*)?|filelist\.xml|settings\.json|crashes|players|running|.*\.new)\z", RegexOptions.IgnoreCase)]
    private static partial Regex Reserved();
}
