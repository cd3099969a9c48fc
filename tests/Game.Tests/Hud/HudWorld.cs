/*
 * Builds the smallest scene in which FieldUIController runs: tables, a player, the interface
 * files, a tagged main camera, the UI root with its stick, and a flat camera for the UI layer. The
 * constructor goes from data to scene objects and adds the controller last, so that everything it
 * looks up is there. Tests then post messages or feed input, let time pass with Frames, and read
 * the scene or Posted. StateWorld owns the world underneath and is released by Dispose.
 */
using Engine;
using Game.Tests.Fakes;
using Game.Tests.State;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.Hud;

/// <summary>The interface of the home with a player, as it is on a screen of 1280 by 720.</summary>
sealed class HudWorld : IDisposable
{
    readonly StateWorld state = new();

    public HudWorld(Action<MainPlayerInfo>? prepare = null)
    {
        var tables = StateWorld.Tables;
        tables.MapConfig[90] = new() { iMapID = 90, iMapType = 1 };
        var role = tables.DefaultCharacters[StateWorld.Role];
        role.iMaxHunger = role.iMaxThirsty = role.iMaxBrain = 100;
        tables.Globals.Append(new() { sKey = "InfectMax", sValue = "100", iType = 1 });
        tables.Globals.Append(new() { sKey = "InfectLastWarmingValue", sValue = "40", iType = 1 });
        tables.GlobalMap[1] = new() { sNationFlag = "flag" };
        // With "{0}" as the text, a label shows the bare value that is formatted into it.
        foreach (var key in new[] { "txt_player_level", "txt_player_addExp" })
            tables.StringTable[key] = "{0}";

        Player = StateWorld.Player(new() { roleId = StateWorld.Role, curHP = 100, playerLevel = 1, contry = 9 });
        Player.CurHunger = 100;
        Player.CurThirsty = 100;
        Player.CurBrain = 100;
        // Runs before any scene object is made, so a test can change the player before the
        // interface reads it.
        prepare?.Invoke(Player);
        InterfaceFiles.Install();
        var camera = new SceneObject("Main Camera").Add<Camera>();
        camera.Object.Tag = "MainCamera";
        Screen = new SceneObject("UI Root") { Layer = Layers.UI };
        Screen.Add<Widget>();
        Screen.Add<Panel>();
        Screen.Add<UIRoot>();
        Stick = new SceneObject("Stick", Screen).Add<TouchStick>();
        var flat = new SceneObject("UICamera", Screen).Add<Camera>();
        flat.IsOrthographic = true;
        // Half of the height of 720, so the flat camera sees 720 units from bottom to top.
        flat.OrthographicSize = 360;
        flat.Mask = 1 << Layers.UI;
        Root = Screen.Add<FieldUIController>();
        // The first frame lets the new components start. What they post meanwhile is cleared, so a
        // test finds in Posted just what came after the setup.
        state.World.Frames(1);
        state.Posted.Clear();
    }

    public MainPlayerInfo Player { get; }

    public SceneObject Screen { get; }

    public TouchStick Stick { get; }

    public FieldUIController Root { get; }

    public List<Enum> Posted => state.Posted;

    public SceneObject Menu => Screen.Find("MainMenuPanel(Clone)")!;

    public static void Post(UIMsg.MsgCode code, object? data = null) => Wyx.Services.WyxGameService.messageBus.Post(new UIMsg(code, data));

    public T Find<T>(string path) where T : Component, new() => Menu.Find<T>(path);

    public void Frames(int count, float seconds = 1 / 60f) => state.World.Frames(count, seconds);

    /// <summary>Clicks in the middle of a widget.</summary>
    public void Click(string path) => new Hands(() => Frames(1)).Touch(Hands.PixelOf(Find<Button>(path).Object));

    public void Dispose()
    {
        state.Dispose();
    }
}
