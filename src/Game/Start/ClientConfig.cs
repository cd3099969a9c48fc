namespace Zell;

/// <summary>What differs between one installation of the client and another: whom it asks for what, and its ids.</summary>
public sealed class ClientConfig
{
    const string ThisMachine = "127.0.0.1:8181";

    /// <summary>The host, and a path if need be, that holds the version file and the game's files.</summary>
    public string ContentHost { get; set; } = ThisMachine;

    /// <summary>The host that names the server to ask for the list of game servers.</summary>
    public string StorageHost { get; set; } = ThisMachine;

    /// <summary>The host that tells which versions are being tried out.</summary>
    public string MakerHost { get; set; } = ThisMachine;

    /// <summary>The server that a test build asks for the list of game servers, with http or https before it.</summary>
    public string TestServer { get; set; } = $"http://{ThisMachine}";

    /// <summary>The host of a mobile carrier that speeds connections up.</summary>
    public string CarrierHost { get; set; } = ThisMachine;

    /// <summary>The object storage that takes uploads. Its keys stand in the settings.</summary>
    public string OssEndpoint { get; set; } = $"http://{ThisMachine}";

    /// <summary>The players' chat group, for when the links file names none.</summary>
    public string ChatGroupLink { get; set; } = $"http://{ThisMachine}/community";

    /// <summary>The schemes, besides http and https, that a downloaded link may have.</summary>
    public IReadOnlyCollection<string> LinkSchemes { get; set; } = ["irc", "ircs"];

    /// <summary>The game's files are those that came with the program, also where newer ones have been downloaded.</summary>
    public bool KeepsToPackage { get; set; }

    /// <summary>The names of all who play on the server that this program runs, and that ends with it.</summary>
    public Func<IReadOnlyList<string>> PlayersHere { get; set; } = () => [];

    /// <summary>The accounts of this player open to nobody else. Without it, whoever types their names plays them.</summary>
    public bool LocksAccounts { get; set; }

    public string OssBucket { get; set; } = "valley";

    public string CarrierAppId { get; set; } = "3c9e1b7a-58d2-4e0b-9f3a-c1d7b82e5a40";

    public string CrashAppId { get; set; } = "b92f0a3e6c";

    /// <summary>Asks one server for everything.</summary>
    /// <param name="host">A host with its port.</param>
    public void UseServer(string host)
    {
        ContentHost = StorageHost = MakerHost = CarrierHost = host;
        ChatGroupLink = $"http://{host}/community";
        TestServer = OssEndpoint = $"http://{host}";
    }
}
