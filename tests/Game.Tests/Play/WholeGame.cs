/*
 * Sets up the game with its real content, a file server and a local server, and plays it through
 * to the player's home. Client and server share the same wires in memory and don't move by
 * themselves: Run and Until call Frame, which moves first the world and then the server by the
 * same time. Enter has to come before anything that needs a player, because Player expects exactly
 * one role of the account.
 */
using CSV;
using Engine;
using Server;
using Server.Files;
using Zell;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.UI;

namespace Game.Tests.Play;

/// <summary>The game as it is shipped, with its own content, scenes and server, but without a window and moved on by hand.</summary>
sealed class WholeGame : IDisposable
{
    const string Account = "edda";

    readonly TestWorld world = new();
    readonly MemoryWires wires = new();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("whole");
    readonly FileServer files;

    public WholeGame()
    {
        var content = FindContent();
        PackagedFiles.Open(content, folder.FullName);
        var tables = new TableSet();
        new CSVData(tables).Load(File.ReadAllBytes(Path.Combine(content, "csvdata.bytes")));
        // An error reported by the server fails the test at once instead of being noticed later
        // through its effects.
        Server = new LocalServer(Path.Combine(folder.FullName, "players"), tables, wires, (text, error) => Assert.Fail($"{text} {error}"));
        files = new FileServer(new ReleasedFiles(content), Server.Board);
        // The client gets the very wires the server was built with, so the two can meet. This and
        // the address of the file server are set before the login scene is loaded.
        World.Set<Wires>(wires);
        World.Get<ClientConfig>().UseServer(files.Host);
        InterfaceSetup.Install(typeof(LoginUICtrller).Assembly);
        World.Scenes.Load(LoadingConfig.login);
    }

    public LocalServer Server { get; }

    public Player Player => Server.Players.Of(Account).Single();

    public bool IsAtHome => World.Scenes.Current.Name == LoadingConfig.homeland && SceneUnitContainer.MainPlayer is not null && Player.IsPlaying;

    static World World => World.Current;

    /// <summary>Logs in and goes on until the player stands at home, with a new role when there is none.</summary>
    public void Enter()
    {
        // The world's own Await moves the frames here, so Step only has to move the server. It
        // returns true so that the check of the state behind it gets evaluated.
        world.Await(() => Step() && NetFileMgr.CurState == NetFileMgrState.Successed, "the game's files");
        NetData.Instance.LoginInfo = new NetLoginInfo(Account);
        (LocalData.Instance.LoginIP, LocalData.Instance.LoginPort) = (Server.Address, Server.Lobby.Port);
        NetworkManager.Instance.ConnectLogin(LocalData.Instance.LoginIP, LocalData.Instance.LoginPort);
        // Only an account without a role stops at the choice of one; a later Enter skips this and
        // goes straight on to the home.
        if (!Server.Players.Of(Account).Any())
        {
            Until(() => World.Scenes.Current.Name == LoadingConfig.selectRole, "the choice of a role");
            NetworkManager.Instance.LoginProxy!.ProtoCreatePlayerRequest(new() { roleId = 1, name = "Edda", contry = 9 });
        }

        Until(() => IsAtHome, "the home");
    }

    public void Run(double seconds, float frameTime)
    {
        // Whole frames are run until the time is reached, so it can be exceeded: one second in
        // frames of 0.3 takes four of them, or 1.2 seconds.
        for (var passed = 0.0; passed < seconds; passed += frameTime)
            Frame(frameTime);
    }

    public void Until(Func<bool> condition, string awaited, double mostSeconds = 60)
    {
        // The condition is asked before the first frame, so one that already holds costs no time.
        // The limit counts game time: 60 seconds are about 3600 frames, however long they really
        // take.
        for (var passed = 0.0; passed < mostSeconds && !condition(); passed += 1 / 60.0)
            Frame(1 / 60f);
        Assert.True(condition(), $"Waited {mostSeconds} seconds in vain: {awaited}\n{string.Join('\n', world.Entries)}");
    }

    public void Dispose()
    {
        // The game quits while its servers are still there, and the folder goes only after the
        // servers that use it have been disposed.
        World.Quit();
        files.Dispose();
        Server.Dispose();
        folder.Delete(true);
        world.Dispose();
    }

    /// <summary>The folder that the build fills.</summary>
    static string FindContent()
    {
        // Climbs from the folder of the running tests until one contains "built". Above the root
        // GetDirectoryName gives null, which ends the search with an exception instead of an
        // endless loop.
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "built")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("built");
        return Path.Combine(folder, "built");
    }

    void Frame(float seconds)
    {
        world.Frames(1, seconds);
        Server.Advance(seconds);
    }

    bool Step()
    {
        Server.Advance(1 / 60.0);
        return true;
    }
}
