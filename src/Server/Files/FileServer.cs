using System.Xml.Linq;

namespace Server.Files;

/// <summary>Serves everything that a client fetches before and beside the game: new files, servers, notices and small switches.</summary>
public sealed class FileServer : IDisposable
{
    const string FilesPath = "/files/";
    const string PagePath = "/page/";

    /// <summary>The build that asks nobody to fetch another.</summary>
    const int NoStore = -1;

    readonly Dictionary<string, Func<WebQuery, WebAnswer>> routes;
    readonly WebServer web;

    /// <param name="release">The newest files; null when clients keep what they have.</param>
    /// <param name="board">What players see before they log in.</param>
    /// <param name="port">0 takes any free port.</param>
    public FileServer(ReleasedFiles? release, ServerBoard? board = null, int port = 0)
    {
        Release = release;
        Board = board ?? new ServerBoard();
        routes = new()
        {
            ["/dynamic_android_new2/version.xml"] = _ => WebAnswer.Xml(Version()),
            ["/cdn/ServerURL/URL.txt"] = _ => WebAnswer.Json(new { url = $"http://{Host}" }),
            ["/cdn/ServerURL/IsTrial.txt"] = _ => WebAnswer.Json(new { Android = "0" }),
            ["/cdn/ServerURL/TapTapEventActive.txt"] = _ => WebAnswer.Json(new { IsTapTapEventActive = "True" }),
            ["/cdn/ServerURL/QQGroupURL.txt"] = _ =>
                WebAnswer.Json(new { qqGroup = $"http://{Host}/community", official = $"http://{Host}/about" }),
            ["/cdn/TapTapUpdate/Version.txt"] = _ =>
                WebAnswer.Json(new { version = StoreEdition, buildVersion = StoreEdition.Length > 0 ? 0 : NoStore }),
            ["/cdn/TapTapUpdate/UpdateContent.txt"] = _ => WebPages.Notes(),
            ["/community"] = _ => WebPages.Play(Board.SavesAt),
            ["/about"] = _ => WebPages.News(),
            ["/notice"] = _ => Notices(Board.Maintenance),
            ["/loginnotice"] = _ => Notices(Board.Notices),
            ["/serverlist"] = Servers,
            ["/AppUpgradeInfo.xml"] = _ => WebAnswer.Xml(Root(new XElement("upgrade", Value("id", "default"), Value("uri", UpgradePage)))),
            ["/QOS4GInfo.xml"] = _ => WebAnswer.Xml(Root(new XElement("QOS4G", Value("url", $"http://{Host}/speedup")))),
            ["/t1"] = _ => WebAnswer.Json(new { result = "local" }),
            ["/speedup"] = _ => WebAnswer.Json(new { code = 0 }),
        };
        web = new WebServer(port, Answer);
    }

    public ReleasedFiles? Release { get; set; }

    public ServerBoard Board { get; }

    /// <summary>The page from which players get a newer client.</summary>
    public string UpgradePage { get; set; } = "";

    /// <summary>The edition of the program that the app store has; empty when any will do.</summary>
    public string StoreEdition { get; set; } = "";

    public string Host => web.Host;

    public int Port => web.Port;

    public WebFaults Faults => web.Faults;

    public void Dispose() => web.Dispose();

    static XElement Root(params object[] content) => new("qrbn", content);

    static XAttribute Value(string name, object value) => new(name, value);

    static WebAnswer Notices(IReadOnlyList<Notice> notices) => WebAnswer.Json(new { code = 0, data = new { notices } });

    WebAnswer Answer(WebQuery query)
    {
        if (routes.TryGetValue(query.Path, out var route))
            return route(query);
        if (query.Path.StartsWith(PagePath, StringComparison.Ordinal))
            return WebPages.File(query.Path[PagePath.Length..]);
        if (Release is not { } release)
            return WebAnswer.Missing;
        if (query.Path == $"/gameres/{release.Version}/filelist_{release.Version}.xml")
            return WebAnswer.Xml(release.ListFor($"http://{Host}{FilesPath}"));
        if (query.Path.StartsWith(FilesPath, StringComparison.Ordinal) && release.Find(query.Path[FilesPath.Length..]) is { } file)
            return WebAnswer.Stream(file);

        return WebAnswer.Missing;
    }

    XElement Version() => Root(
        new XElement("fileVer", Value("val", Release?.Version ?? 0)),
        new XElement("channellist", Channel("0", "default"), Channel("TEST", "test")));

    XElement Channel(string id, string name) => new("channel", Value("id", id), Value("name", name), Value("address", $"http://{Host}"));

    /// <summary>The list begins with the server on which the account played last.</summary>
    WebAnswer Servers(WebQuery query)
    {
        var roles = Board.Roles(query["account"]);
        var last = roles.MaxBy(role => role.lastLoginTime)?.serverId ?? 0;
        return WebAnswer.Json(new { code = 0, data = new { allServerInfos = Board.Servers, lobbyId = last, roleInfos = roles } });
    }
}
