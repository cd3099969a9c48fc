namespace Engine;

/// <summary>Where files lie: those that the program may write, and those that came with it and are only read.</summary>
public sealed class DataFolders
{
    /// <summary>The folder for everything that is kept between runs. Empty when nothing is to be kept.</summary>
    public string Writable { get; set; } = "";

    public string Packaged { get; set; } = AppContext.BaseDirectory;

    /// <summary>Brings a packaged file to a path in the writable folder. Called on a worker.</summary>
    public Action<string, string> TakeOver { get; set; } = WholeFile.Copy;
}
