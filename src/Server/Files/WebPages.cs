using System.Net;

namespace Server.Files;

/// <summary>The pages that the game opens in a browser: how it is played, and what is new.</summary>
static class WebPages
{
    const string Folder = "pages/";

    /// <summary>How to play.</summary>
    /// <param name="saves">Where the players' games lie.</param>
    public static WebAnswer Play(string saves) => Frame("How to play", Read("play.html").Replace("{saves}", WebUtility.HtmlEncode(saves)));

    public static WebAnswer News()
    {
        var items = Items().Select(item => $"  <li><b>{WebUtility.HtmlEncode(item.Head)}</b> {WebUtility.HtmlEncode(item.Text)}</li>");
        return Frame("What is new", Read("news.html").Replace("{news}", string.Join('\n', items)));
    }

    /// <summary>The news as plain text, for the app store's prompt.</summary>
    public static WebAnswer Notes() => WebAnswer.Text(string.Join("\n\n", Items().Select(item => $"{item.Head} {item.Text}")));

    /// <summary>A font or a picture of the pages.</summary>
    public static WebAnswer File(string name)
    {
        using var stream = Open(name);
        if (stream is null)
            return WebAnswer.Missing;

        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return WebAnswer.Bytes(bytes);
    }

    static WebAnswer Frame(string title, string body) => WebAnswer.Text(Read("page.html").Replace("{title}", title).Replace("{body}", body));

    static IEnumerable<(string Head, string Text)> Items()
    {
        foreach (var line in Read("news.txt").Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => line[0] != '#'))
        {
            var parts = line.Split('|', 2, StringSplitOptions.TrimEntries);
            yield return (parts[0], parts[^1]);
        }
    }

    static string Read(string name)
    {
        using var reader = new StreamReader(Open(name) ?? throw new FileNotFoundException(name));
        return reader.ReadToEnd();
    }

    static Stream? Open(string name) => typeof(WebPages).Assembly.GetManifestResourceStream(Folder + name);
}
