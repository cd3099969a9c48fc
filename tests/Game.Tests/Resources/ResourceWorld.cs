/*
 * Builds a client for the resource tests out of a temporary folder with small archives, a local
 * file server and one fake unit. The constructor writes the archives and their list, sets folders,
 * server and tables, and then starts the file system and waits until it has finished. From then on
 * Pump steps the file update and the resource manager in each frame, so Settle and Patch get their
 * results by letting the world run.
 */
using Engine;
using Game.Tests.Fakes;
using Server.Files;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.GameData;

namespace Game.Tests.Resources;

/// <summary>A client whose files are a few small archives, with one unit that waits for what it loads.</summary>
sealed class ResourceWorld : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly FileServer server;

    public ResourceWorld()
    {
        Add("Char/Hero/Heroine", "Char/Hero/Hero01", "Char/Hero/E_Flame");
        Add("UI/Common/MsgBoxYes", "UI/Common/MsgBoxYesNo");
        // One clip for one bone, enough to tell that movements arrived with a model.
        Write("Anim/Hero", archive => archive.Add("walk", new AnimationClip(["hips"], [default], 1, true)));
        Write("Sound", archive => archive.Add("ui_new", new TextAsset("no sound")));
        // A picture 1 wide and 2 high at four bytes a pixel needs these eight bytes.
        Write("Icon/Item", archive => archive.Add("1001", new Texture(1, 2, [0, 0, 0, 0, 255, 255, 255, 255])));
        // The list describes the files in the folder, so it has to come after the last archive.
        ReleasedFiles.WriteList(folder, 1);
        // Without a release the server only has its board to offer, so the files come from the
        // package until Patch sets one.
        server = new FileServer(null) { Board = { Servers = [new ListedServer(1, "", 1, "127.0.0.1", 0, ["1"], "", 1)] } };
        World.World.Get<DataFolders>().Packaged = folder;
        World.World.Get<DataFolders>().Writable = Path.Combine(folder, "player");
        World.World.Get<Zell.ClientConfig>().UseServer(server.Host);
        var tables = SampleTables.Create();
        tables.CSVstringtable.Add(new() { sID = "default_server_name" });
        World.World.Get<ConfigFiles>().BuiltInTables = tables.Write;
        World.World.Get<ConfigFiles>().StartTexts = () => """{"msgs":[{"msgkey":"initFailed","zh":""}]}""";
        WyxGameService.messageBus = new WyxBasicMessageBus();
        Owner = new SceneObject("owner").Add<Pump>();
        // Comes before the first wait, because Pump calls the manager's OnUpdate from the first
        // frame on.
        Resources.Init(Owner);
        LocalData.Instance.InitInternalStr();
        NetFileMgr.InitFileSystem(Owner);
        World.Await(() => NetFileMgr.CurState is NetFileMgrState.Successed or NetFileMgrState.Failed, "the files");
        Unit.RegisterToSceneMgr();
    }

    /// <summary>
    /// Initialisers run before the constructor's body, which therefore already finds the world in
    /// place.
    /// </summary>
    public TestWorld World { get; } = new();

    public Component Owner { get; }

    public FakeUnit Unit { get; } = new();

    public static ResourceManager Resources => ResourceManager.Instance;

    /// <summary>Puts a newer version on the server, in which a model has one part more, and fetches it.</summary>
    public void Patch()
    {
        // Replaces the whole archive, so version 2 holds only Hero01 under Char/Hero, now with a
        // child named "hat"; Heroine and E_Flame are gone from it.
        Write("Char/Hero", archive => AddTemplate(archive, "Char/Hero/Hero01", """<Node n="hat"/>"""));
        ReleasedFiles.WriteList(folder, 2);
        server.Release = new ReleasedFiles(folder);
        NetFileMgr.RetryGetVersion(Owner);
        World.Await(() => NetFileMgr.CurState == NetFileMgrState.Successed, "the new version");
    }

    /// <summary>Loads until nothing waits any more.</summary>
    public void Settle() => World.Until(() => Resources is { CurReqCount: 0, CurProgressReqCount: 0 }, "the end of all loads");

    /// <summary>
    /// Server and world end before the folder is deleted, since both work with the files in it.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        World.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// The entry is named after the last part of the path, while its content is the full path
    /// followed by the template's XML.
    /// </summary>
    static void AddTemplate(ArchiveWriter archive, string path, string parts = "") =>
        archive.Add<Template>(Path.GetFileName(path), writer =>
    {
        writer.Write(path);
        writer.Write($"""<templates><Node path="{path}">{parts}</Node></templates>""");
    });

    /// <summary>
    /// The first path decides the archive: "UI/Common/MsgBoxYes" gives "UI/Common". So there must
    /// be at least one path, and the others must share its folder. Each such archive also gets the
    /// material skin_light.
    /// </summary>
    void Add(params string[] templates) => Write(templates[0][..templates[0].LastIndexOf('/')], archive =>
    {
        foreach (var path in templates)
            AddTemplate(archive, path);

        archive.Add("skin_light", new Material("Lit"));
    });

    void Write(string path, Action<ArchiveWriter> fill)
    {
        var archive = new ArchiveWriter();
        fill(archive);
        // "Char/Hero" is saved as "char~hero", the form in which the client looks for the bundle
        // "char/hero".
        archive.Save(Path.Combine(folder, path.ToLowerInvariant().Replace('/', '~')));
    }

    sealed class Pump : Component
    {
        protected override void OnFrame()
        {
            NetFileMgr.OnUpdate(this);
            Resources.OnUpdate();
        }
    }
}
