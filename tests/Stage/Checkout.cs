namespace Stage;

/// <summary>The folders of the project in which this program was built.</summary>
public static class Checkout
{
    public static string Root { get; } = FindRoot();

    /// <summary>The content as the game loads it.</summary>
    public static string Built => Path.Combine(Root, "built");

    public static string Journeys => Path.Combine(Root, "tests", "Stage", "Journeys");

    static string FindRoot()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Valley.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new FileNotFoundException("Valley.slnx");
        return folder;
    }
}
