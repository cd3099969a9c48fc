namespace ContentBuilder.Tests;

/// <summary>Finds the folders of the checkout that the tests run in.</summary>
static class Checkout
{
    public static ContentFolder Content => new(Path.Combine(Root, "content"));

    static string Root
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(folder.FullName, "Valley.slnx")))
                folder = folder.Parent!;
            return folder.FullName;
        }
    }
}
