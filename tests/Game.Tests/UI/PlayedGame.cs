/*
 * Runs client and server together in one process, joined by wires in memory, on a release written
 * to a temporary folder. The constructor makes the tables, writes the release, starts the servers
 * and loads the login scene. From then on time passes only in Frame, which moves the game and the
 * server by the same real seconds; Until, Touch, Type and Press all go through it. Dispose has to
 * be called, as it stops the servers and deletes the folder.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text.Json;
using CSV;
using Engine;
using Fakes;
using Game.Tests.Scene;
using Server;
using Server.Files;
using Zell;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.UI;

namespace Game.Tests.UI;

/// <summary>The whole game from its first screen on, with servers of its own and the content's own panels, played with mouse and keys.</summary>
sealed class PlayedGame : IDisposable
{
    /// <summary>
    /// In seconds of real time, for each single wait.
    /// </summary>
    const double LongestWait = 20;

    readonly string folder = Directory.CreateTempSubdirectory("played").FullName;
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly FileServer files;
    /// <summary>
    /// The watch's seconds at the last frame. It starts at 0 while the watch already runs, so the
    /// first frame also covers the time the constructor took.
    /// </summary>
    double lastFrame;

    public PlayedGame(Action<LocalServer>? prepare = null)
    {
        // The world and the server must share this one object, or the client's connections would
        // never reach the server.
        var wires = new MemoryWires();
        World.World.Set<Wires>(wires);
        var tables = MakeTables();
        var release = Path.Combine(folder, "release");
        WriteRelease(release, tables);
        // An error the server reports fails the test at once, with its text.
        Server = new LocalServer(Path.Combine(folder, "players"), tables, wires, (text, error) => Assert.Fail($"{text} {error}"));
        // Lets a test change the server before the file server takes its board and before the
        // first scene loads.
        prepare?.Invoke(Server);
        files = new FileServer(new ReleasedFiles(release), Server.Board);
        PackagedFiles.Open(release, Path.Combine(folder, "player"));
        World.World.Get<ClientConfig>().UseServer(files.Host);
        InterfaceSetup.Install(typeof(LoginUICtrller).Assembly);
        Pointer.Current.PlaySound = null;
        FakeScenes.Install(LoadingConfig.homeland);
        // Installing the real scenes replaces the source, so the one for the fake homeland is put
        // aside first. The combined source takes homeland from there and every other scene from
        // the real ones.
        var fields = World.World.Scenes.Source!;
        SceneSource.Install();
        // Kept in a variable because the lambda below becomes the source itself; reading Source
        // inside it would make it call itself without end.
        var scenes = World.World.Scenes.Source!;
        World.World.Scenes.Source = name => name == LoadingConfig.homeland ? fields(name) : scenes(name);
        World.World.Scenes.Load(LoadingConfig.login);
    }

    public TestWorld World { get; } = new();

    public LocalServer Server { get; }

    public string Scene => World.World.Scenes.Current.Name;

    /// <summary>An object of the interface; null when it isn't there or not shown.</summary>
    public SceneObject? Seen(string path) => World.World.Scenes.Find($"UI Root/{path}") is { ActiveInHierarchy: true } item ? item : null;

    public string TextOf(string path) => Seen(path)?.Get<Label>()?.Text ?? "";

    /// <summary>Lets real time pass until something holds.</summary>
    public void Until(Func<bool> condition, string awaited)
    {
        // The condition is tried before the first frame, so something already true costs no time.
        // It is asked once more after the loop and should therefore change nothing.
        for (var end = watch.Elapsed.TotalSeconds + LongestWait; !condition() && watch.Elapsed.TotalSeconds < end;)
            Frame();
        Assert.True(condition(), $"Waited in vain: {awaited}\n{string.Join('\n', World.Entries)}");
    }

    /// <summary>Waits until a button can be touched, and clicks in its middle.</summary>
    public void Click(string path)
    {
        // Being visible isn't enough: the topmost object at that pixel must be the button itself.
        // A panel that still covers it makes the click wait, not miss.
        Until(() => Seen(path) is { } button && Pointer.Current.FindAt(PixelOf(button)) == button, path);
        Touch(PixelOf(Seen(path)!));
    }

    /// <param name="pixel">Counted from the lower left corner.</param>
    public void Touch(Vector2 pixel)
    {
        // Pressing and releasing each get a frame of their own, otherwise the game would never see
        // the finger down.
        Input.Current.Press(pixel);
        Frame();
        Input.Current.Release();
        Frame();
    }

    public void Type(string text)
    {
        Input.Current.Type(text);
        Frame();
    }

    public void Press(Key key)
    {
        Input.Current.KeyDown(key);
        Frame();
        Input.Current.KeyUp(key);
        Frame();
    }

    /// <summary>Goes from the first picture to where an account is typed.</summary>
    public void GoToTheGate()
    {
        // Waits until the lamp has faded in completely. A sprite that is missing gives null, which
        // isn't 1, so the wait simply goes on.
        Until(() => Seen("SplashScreen/Bg/Lamp")?.Get<Sprite>()?.Alpha == 1, "the first picture");
        Press(Key.Enter);
        // The news must be open and closable here, otherwise the click waits for its full time and
        // fails.
        Click("NoticeUI(Clone)/NoticeWidget/CloseBtn");
        Click("ServerList_new(Clone)/ChoiceBtn");
        Until(() => Seen("Input") is not null, "the field for the account");
    }

    public void Dispose()
    {
        // The client lets go of its connection before the servers end, and the folder goes last
        // because the servers and the game use files in it.
        NetworkManager.Instance.CleanUp();
        files.Dispose();
        Server.Dispose();
        World.World.Quit();
        World.Dispose();
        Directory.Delete(folder, true);
    }

    static Vector2 PixelOf(SceneObject item)
    {
        var pixel = PixelView.Current.ToPixels(item.Transform.Position);
        // ToPixels counts from the top and Touch from the bottom, so the height is turned round:
        // on a screen of 720, 100 becomes 620.
        return pixel with { Y = Screen.Current.Height - pixel.Y };
    }

    static TableSet MakeTables()
    {
        var tables = SampleTables.Create();
        var role = tables.CSVCharacter[0];
        // Adds a second role to the sample, so that there is something to choose between.
        tables.CSVCharacter.Add(new CSVCharacter { sTowardSpeedPer = role.sTowardSpeedPer });
        // Gives the roles the types 1, 2 and so on, counted from 1 where their index counts from
        // 0. They share one picture and one model.
        foreach (var (row, type) in tables.CSVCharacter.Select((row, index) => (row, index + 1)))
            (row.iRoleType, row.iCanInitCreate, row.iMaxHP, row.sProfileUIPath, row.iConfigID) = (type, 1, 100, "UI/SelectRole/Plumber", 1);
        tables.CSVHairColor[0].fArrHairColorValue = tables.CSVBodyColor[0].fArrBodyColorValue = [200, 150, 100];
        (tables.CSVModelConfig[0].iConfigID, tables.CSVModelConfig[0].sModelPath) = (1, "Body/Plumber");
        tables.CSVMapConfig.Add(new CSVMapConfig { iMapID = LocalData.DefaultHomeMapId, iMapType = MapTypes.HomeMap, sMapRes = LoadingConfig.homeland });
        tables.CSVServerNotice.Add(new CSVServerNotice { iID = 1, sKey = "login", sValue = "tab;title;text;sign" });
        // The sample's texts give way to those of the content, which the tests compare with what
        // is on screen.
        tables.CSVstringtable.Clear();
        tables.CSVstringtable.AddRange(InterfaceFiles.Texts.Select(text => new CSVstringtable { sID = text.Key, sValue = text.Value }));
        return tables;
    }

    static void WriteRelease(string release, TableSet tables)
    {
        Directory.CreateDirectory(release);
        foreach (var file in InterfaceFiles.Archives.Values)
            File.Copy(file, Path.Combine(release, Path.GetFileName(file)));
        // The path has to match the sModelPath set in MakeTables, or the role's figure wouldn't be
        // found.
        var body = new ArchiveWriter();
        body.Add<Template>("Plumber", writer =>
        {
            writer.Write("Body/Plumber");
            writer.Write("""<templates><Node path="Body/Plumber"><Node n="Bip001"><Node n="Bip001 Prop1"/></Node></Node></templates>""");
        });
        body.Save(Path.Combine(release, "body"));
        File.WriteAllBytes(Path.Combine(release, "csvdata.bytes"), tables.Write());
        ReleasedFiles.WriteList(release, 1);

        var resources = new ArchiveWriter();
        foreach (var file in Directory.EnumerateFiles(InterfaceFiles.Content("templates"), "*.xml"))
            resources.Add($"Templates/{Path.GetFileNameWithoutExtension(file)}", new TextAsset(File.ReadAllBytes(file)));
        // Each line reads "key = text". Splitting into two parts at most keeps a later " = "
        // inside the text: "a = b = c" gives "a" and "b = c". Lines without the sign are dropped.
        var texts = File.ReadLines(Path.Combine(InterfaceFiles.Content("start"), "texts.txt"))
            .Select(line => line.Split(" = ", 2, StringSplitOptions.TrimEntries))
            .Where(parts => parts.Length == 2)
            .Select(parts => new { msgkey = parts[0], zh = parts[1] });
        // The names msgs, msgkey and zh become the names in the JSON, so renaming them here
        // changes the file.
        resources.Add("Coder/internal_txt", new TextAsset(JsonSerializer.Serialize(new { msgs = texts })));
        resources.Add("LocalData/csvdata", new TextAsset(tables.Write()));
        resources.Save(Path.Combine(release, "resources"));

        var pictures = new ArchiveWriter();
        // A single pixel is enough, since only the sprite's name is looked up.
        var flag = new Texture(1, 1, new byte[4]);
        pictures.Add("Interface", new SpriteSheet(flag, [new SpriteImage(flag) { Name = "sanji_ditu_lianheguo" }]));
        pictures.Save(Path.Combine(release, "pictures"));
    }

    void Frame()
    {
        // Takes the real time since the last frame, so a slow machine gets fewer but longer
        // frames.
        var now = watch.Elapsed.TotalSeconds;
        var seconds = (float)(now - lastFrame);
        lastFrame = now;
        World.Frames(1, seconds);
        Server.Advance(seconds);
        // Gives other threads a turn, as the loop in Until would otherwise spin without a pause.
        Thread.Yield();
    }
}
