/*
 * Sets up a message bus, a UI root and a camera, so that a test can open panels without the rest
 * of the game. It subscribes to the bus itself and keeps the codes of the messages in Posted.
 * Presses go through Hands, which runs a frame of the world for each step.
 */
using System.Numerics;
using Engine;
using Game.Tests.Fakes;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.UI;

/// <summary>An empty interface of 1280 by 720 into which panels can be opened.</summary>
sealed class PanelWorld : IWyxHandleMessage<UIMsg>, IDisposable
{
    public PanelWorld()
    {
        // The bus is replaced before anything subscribes, so no listener of an earlier test hears
        // this one's messages.
        WyxGameService.messageBus = new WyxBasicMessageBus();
        InterfaceFiles.Install();
        World.Forget();
        Screen = new SceneObject("UI Root") { Layer = Layers.UI };
        Screen.Add<Widget>();
        Screen.Add<Panel>();
        Screen.Add<UIRoot>();
        var camera = new SceneObject("Camera", Screen).Add<Camera>();
        camera.IsOrthographic = true;
        // Half of the 720 units of height, which makes one interface unit one pixel.
        camera.OrthographicSize = 360;
        camera.Far = 1000;
        camera.Mask = 1 << Layers.UI;
        camera.Transform.LocalPosition = new Vector3(0, 0, -500);
        Root = Screen.Add<TestRoot>();
        WyxGameService.messageBus.Subscribe(this);
        World.Frames(1);
    }

    public TestWorld World { get; } = new();

    public SceneObject Screen { get; }

    public TestRoot Root { get; }

    public List<UIMsg.MsgCode> Posted { get; } = [];

    public Hands Hands => new(() => World.Frames(1));

    public static LocalData Texts => LocalData.Instance;

    public static void Post(UIMsg.MsgCode code, object? data = null, object? data1 = null) =>
        WyxGameService.messageBus.Post(new UIMsg(code, data, data1));

    public void Handle(UIMsg message) => Posted.Add(message.Code);

    /// <summary>
    /// An object that exists but is switched off, or lies under an inactive parent, counts as not
    /// seen.
    /// </summary>
    public SceneObject? Seen(string path) => Screen.Find(path) is { ActiveInHierarchy: true } item ? item : null;

    /// <summary>
    /// Gives "" for a missing object, a hidden one and one without a label alike.
    /// </summary>
    public string TextOf(string path) => Seen(path)?.Get<Label>()?.Text ?? "";

    /// <summary>Clicks on a place given in interface units from the middle of the screen.</summary>
    public void ClickAt(float x, float y) => Hands.Touch(new Vector2(640 + x, 360 + y));

    public void Click(string path) => Hands.Touch(Hands.PixelOf(Screen.Find<Button>(path).Object));

    public void Dispose() => World.Dispose();

    /// <summary>The root of a scene that adds nothing of its own.</summary>
    public sealed class TestRoot : NUIController
    {
        public IApplicationQuitPanel? Covering => _QuitPanel;
    }
}
