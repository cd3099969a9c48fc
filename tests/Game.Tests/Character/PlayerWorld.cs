/*
 * Sets up a test world in which a MainPlayerComponent stands on a grid field and is steered
 * through bus messages. The constructor fills the static tables for bodies, models and characters,
 * then makes the grid, and last the player with his property, model and clips. Tests advance
 * World, steer with Push or Post, and read Player, Grid or Posted. Dispose passes on to the
 * StateWorld that holds it all.
 */
using System.Numerics;
using Engine;
using Game.Tests.Scene;
using Game.Tests.State;
using Wyx.Services;
using Zell.Character;
using Zell.Messages;

namespace Game.Tests.Character;

/// <summary>The main player on a flat field of 20 by 20 metres, with a body that has bones and movements.</summary>
sealed class PlayerWorld : IDisposable
{
    const float Speed = 5;

    readonly StateWorld state = new();

    public PlayerWorld()
    {
        Bodies.Install();
        foreach (var state in new[] { "stand", "move", "dead", "neardead_idle", "neardead_move", "neardead_dead" })
            Bodies.Configure(state, state);
        StateWorld.Tables.ModelConfigs[1] = new()
        {
            iConfigID = 1,
            sAnimPath = "Anim/human",
            iAnimConfigID = Bodies.AnimSet,
            fScale = 1,
            fArrCollider = [0.7f, 1.8f, 0.7f]
        };
        // Ties the player's role to model row 1 above, and with it to that row's animation set and
        // collider.
        StateWorld.Tables.DefaultCharacters[StateWorld.Role].iConfigID = 1;
        Grid = Field.Make();
        var info = StateWorld.Player();
        info.Attr.MoveSpeed = Speed;
        info.Attr.TurnSpeed = 0.4f;
        Player = new SceneObject("player").Add<MainPlayerComponent>();
        Player.Object.Add<BoxCollider>();
        Player.RegisterToSceneMgr();
        Player.InitProperty(info, false);
        var clips = Bodies.Clips("stand*", "move*", "dead", "neardead_idle*", "neardead_move*", "neardead_dead");
        Player.OnModelLoaded(Bodies.Make(), clips, "");
    }

    public PathGrid Grid { get; }

    public MainPlayerComponent Player { get; }

    public TestWorld World => state.World;

    public List<Enum> Posted => state.Posted;

    public static void Post(CharacterMsg.MsgCode code, object? data = null) => WyxGameService.messageBus.Post(new CharacterMsg(code, data));

    /// <summary>Holds the stick in a direction for some seconds, and lets it go.</summary>
    public void Push(float x, float z, float seconds, float frameTime = 1 / 60f)
    {
        // The frame runs before the stick message, so the first one passes without it. Half a
        // second at the default frame time makes about 30 rounds. A frameTime of zero would never
        // end the loop, and zero seconds post nothing but the end.
        for (var passed = 0f; passed < seconds; passed += frameTime)
        {
            World.Frames(1, frameTime);
            Post(CharacterMsg.MsgCode.JoystickMoveStart, new JoystickMoveStartData { direction = new Vector3(x, 0, z) });
        }

        Post(CharacterMsg.MsgCode.JoystickMoveEnd);
    }

    public void Dispose() => state.Dispose();
}
