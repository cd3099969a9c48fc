using System.Diagnostics;
using System.Numerics;
using Engine;
using Server;
using Testing;
using Zell;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.UI;

namespace Stage.Driving;

/// <summary>The game on this thread, with its server, moved on by hand and played with mouse and keys. It needs no window.</summary>
public class GameDriver : IDisposable
{
    const double LongestWait = 30;
    const double LongestWebWait = 60;

    readonly bool ownsServer;

    /// <summary>Starts the game as it is shipped, at its first picture.</summary>
    /// <param name="server">One that others play on too; without it the game gets its own.</param>
    /// <param name="account">The account that <see cref="Enter"/> logs in. Each has a folder of settings that outlasts the game.</param>
    public GameDriver(StageServer? server = null, string account = "Edda") : this(server ?? new StageServer(), server is null)
    {
        Account = account;
        PackagedFiles.Open(Checkout.Built, Directory.CreateDirectory(Path.Combine(Host.Folder, account)).FullName);
        World.World.Get<DataFolders>().TakeOver = FileLinks.LinkOrCopy;
        World.World.Get<ClientConfig>().UseServer(Host.Host);
        InterfaceSetup.Install(typeof(LoginUICtrller).Assembly);
        World.World.Scenes.Load(LoadingConfig.login);
    }

    /// <summary>Only joins a world and a server: for tests that bring tables and scenes of their own.</summary>
    protected GameDriver(StageServer server, bool ownsServer)
    {
        Host = server;
        this.ownsServer = ownsServer;
        Hands = new Hands(() => Frame());
        World.World.Set<Wires>(server.Wires);
        World.World.Random.Seed(server.Luck);
        Device.Current.Browser = Browsed.Add;
        World.World.Clock.UtcNow = DateTimeOffset.FromUnixTimeMilliseconds(Server.Clock.Now).UtcDateTime;
    }

    public TestWorld World { get; } = new();

    public StageServer Host { get; }

    public LocalServer Server => Host.Local;

    public Hands Hands { get; }

    /// <summary>The pages that the game has asked a browser to show.</summary>
    public List<Uri> Browsed { get; } = [];

    public string Account { get; } = "edda";

    /// <summary>The role as the server knows it.</summary>
    public Player Player => Server.Players.Of(Account).FirstOrDefault() ?? throw new StageException($"{Account} has no role");

    public string Scene => World.World.Scenes.Current.Name;

    /// <summary>The player stands in a map or sees the world map.</summary>
    public bool IsInGame => Server.Players.Of(Account).Any(player => player.IsPlaying)
        && !LoadingSceneComponent.isLoading
        && (SceneUnitContainer.MainPlayer is not null || Scene == LoadingConfig.mainMap);

    public float FrameTime { get; set; } = 1 / 60f;

    /// <summary>Runs after each frame, with its seconds.</summary>
    public Action<float>? Stepped { get; set; }

    /// <summary>Goes from the first picture to where an account is typed.</summary>
    public void GoToTheGate()
    {
        string[] before = ["NoticeUI/CloseBtn", "ServerList_new/ChoiceBtn"];
        Until(() => before.Append("Input").Any(step => Seen(step) is not null), "the news, a choice of servers or the gate");
        foreach (var button in before.Where(button => Seen(button) is not null))
            Click(button);
        Reach("Input");
    }

    /// <summary>Logs in past the panels and goes on until the player is in the game, with a new role when there is none.</summary>
    public void Enter(int roleType = 1)
    {
        Until(() => NetFileMgr.CurState == NetFileMgrState.Successed, "the game's files");
        NetData.Instance.LoginInfo = new NetLoginInfo(Account);
        LocalData.Instance.LoginIP = Server.Address;
        LocalData.Instance.LoginPort = Server.Lobby.Port;
        NetworkManager.Instance.ConnectLogin(LocalData.Instance.LoginIP, LocalData.Instance.LoginPort);
        if (!Server.Players.Of(Account).Any())
        {
            Until(() => Scene == LoadingConfig.selectRole, "the choice of a role");
            NetworkManager.Instance.LoginProxy!.ProtoCreatePlayerRequest(new()
            {
                roleId = roleType,
                name = Account,
                contry = 9,
                playerHairColorId = 2,
                playerBodyColorId = 2,
            });
        }

        Until(() => IsInGame, "the game", 60);
    }

    /// <summary>Goes back to the first picture, as the settings' button does.</summary>
    public void LogOut()
    {
        Until(() => !LoadingSceneComponent.isLoading, "the end of the loading");
        GameSettingController.OnBtnBackToLoginGameClick();
        Until(() => !LoadingSceneComponent.isLoading, "the login");
        Run(1);
    }

    /// <summary>One frame of game and server.</summary>
    public void Frame(float? seconds = null)
    {
        var time = seconds ?? FrameTime;
        OwnFrame(time);
        Host.Advance(time);
        Stepped?.Invoke(time);
    }

    /// <summary>
    /// One frame of the game alone. Game time stands still while the web is asked, so that a busy machine changes nothing.
    /// </summary>
    public virtual void OwnFrame(float seconds)
    {
        World.World.Frame(seconds);
        var web = World.World.Get<HttpRequestList>();
        for (var start = Stopwatch.GetTimestamp(); web.IsBusy && Stopwatch.GetElapsedTime(start).TotalSeconds < LongestWebWait;)
            Thread.Yield();
    }

    public void Run(double seconds, float? frameTime = null)
    {
        for (var passed = 0.0; passed < seconds; passed += frameTime ?? FrameTime)
            Frame(frameTime);
    }

    public void Until(Func<bool> condition, string awaited, double mostSeconds = LongestWait, float? frameTime = null)
    {
        for (var passed = 0.0; !condition(); passed += frameTime ?? FrameTime)
        {
            if (passed >= mostSeconds)
                throw new StageException(
                    $"Waited {mostSeconds} seconds in vain for {awaited}\n{string.Join('\n', World.Entries)}".TrimEnd());
            Frame(frameTime);
        }
    }

    /// <summary>The first shown object of a <see cref="NodePath"/>, or null.</summary>
    public SceneObject? Seen(string path) => NodePath.Find(path).FirstOrDefault();

    public string TextOf(string path) => Seen(path)?.Get<Label>()?.Text ?? "";

    /// <summary>
    /// Waits until an object lies open and has come to rest. A player who looks for a sign lets its board down first, and once more when somebody
    /// has come by meanwhile.
    /// </summary>
    public SceneObject Reach(string path, double mostSeconds = 10)
    {
        SceneObject? item = null;
        Vector2? before = null;
        Until(IsAtRest, $"{path} to lie open", mostSeconds);
        return item!;

        bool IsAtRest()
        {
            var opener = Seen(path) is { } sign && SignBoard.Of(sign) is { IsOpen: false, Opener.Object: var button } && Hands.CanTouch(button)
                ? button
                : null;
            item = opener ?? NodePath.Find(path).FirstOrDefault(Hands.CanTouch);
            var last = before;
            before = item is null ? null : Hands.PixelOf(item);
            var isAtRest = (before - last)?.Length() < 2;
            if (!isAtRest || opener is null)
                return isAtRest;

            Hands.Click(before!.Value);
            before = null;
            return false;
        }
    }

    public void Click(string path, double mostSeconds = 10) => Hands.Click(Hands.PixelOf(Reach(path, mostSeconds)));

    public void Type(string text) => Hands.Type(text);

    public void Press(Key key) => Hands.Press(key);

    public void Dispose()
    {
        World.World.Quit();
        NetworkManager.Instance.CleanUp();
        if (ownsServer)
            Host.Dispose();
        World.Dispose();
        if (ownsServer && Host.Errors.Count > 0)
            throw new StageException($"Server: {string.Join('\n', Host.Errors)}");
    }
}
