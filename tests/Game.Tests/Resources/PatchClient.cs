using System.Text.Json;
using Engine;
using Server.Files;
using Wyx.Services;
using Zell;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.Resources;

/// <summary>One run of the client up to the login, on a thread of its own as if the program had just been started.</summary>
sealed class PatchClient : Component, IWyxHandleMessage<UIMsg>
{
    static readonly string[] textKeys =
    [
        "initFailed", "initVersionFailed", "getFilelistFailed", "getResFailed", "getResUnusable",
        "initServerInfoFailed", "checkTapUpdateFailed", "initSucc",
    ];

    readonly List<UIMsg.MsgCode> messages = [];

    public static PatchClient Current => Engine.World.Current.Scenes.Find<PatchClient>()!;

    public IReadOnlyList<UIMsg.MsgCode> Messages => messages;

    public TestWorld World { get; private set; } = null!;

    /// <summary>Starts the client, does something with it and ends it without a word, like a power cut.</summary>
    /// <param name="isAlone">The server is the game's own.</param>
    public static void Run(string packaged, string writable, FileServer server, Action<PatchClient> act, bool isAlone = false)
    {
        Exception? failure = null;
        var thread = new Thread(() =>
        {
            try
            {
                using var world = new TestWorld();
                world.World.Get<DataFolders>().Writable = writable;
                world.World.Get<DataFolders>().Packaged = packaged;
                world.World.Get<ClientConfig>().UseServer(server.Host);
                world.World.Get<ClientConfig>().KeepsToPackage = isAlone;
                WyxGameService.messageBus = new WyxBasicMessageBus();
                world.World.Get<ConfigFiles>().StartTexts = () => StartTexts;
                LocalData.Instance.InitInternalStr();
                var client = new SceneObject("client").Add<PatchClient>();
                client.World = world;
                NetFileMgr.InitFileSystem(client);
                act(client);
                world.Forget();
            }
            catch (Exception error)
            {
                failure = error;
            }
        });
        thread.Start();
        thread.Join();
        if (failure is not null)
            throw new InvalidOperationException("The client failed", failure);
    }

    static string StartTexts => JsonSerializer.Serialize(new { msgs = textKeys.Select(key => new { msgkey = key, zh = key }) });

    public void Handle(UIMsg message) => messages.Add(message.Code);

    /// <summary>Runs until the files are up to date or that has failed.</summary>
    public NetFileMgrState Finish()
    {
        World.Await(() => NetFileMgr.CurState is NetFileMgrState.Successed or NetFileMgrState.Failed, "the end of the update");
        return NetFileMgr.CurState;
    }

    protected override void OnCreated() => WyxGameService.messageBus.Subscribe(this);

    protected override void OnFrame() => NetFileMgr.OnUpdate(this);
}
