/*
 * Puts a living character with a body and the named clips into the scene on the friends' side, and
 * counts how often its death has run to the end. Spawn relies on the tables for StateWorld.Role
 * being filled beforehand.
 */
using System.Numerics;
using Engine;
using Game.Tests.State;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.Character;

/// <summary>A human character that does what a test says.</summary>
sealed class Walker : CharacterPlayer
{
    public int Deaths { get; private set; }

    public static Walker Spawn(Vector3 place, params string[] clips)
    {
        var item = new SceneObject("walker");
        item.Transform.Position = place;
        var walker = item.Add<Walker>();
        item.Add<BoxCollider>();
        walker.RegisterToSceneMgr();
        // The character starts with 100 health, and registers before it gets its property and
        // model.
        walker.InitProperty(
            new NetCharacterInfo(0, new() { roleId = StateWorld.Role, curHP = 100, playerName = "", roleEquips = new() }), false);
        walker.OnModelLoaded(Bodies.Make(), Bodies.Clips(clips), "");
        return walker;
    }

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterFriendPlayer(this);

    public override void OnDeadDone()
    {
        base.OnDeadDone();
        // Counted after the base call, so a death whose base handling throws is not counted.
        Deaths++;
    }
}
