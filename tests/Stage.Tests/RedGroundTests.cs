using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Steps;
using Zell.Character;
using Zell.Scene;

namespace Stage.Tests;

public class RedGroundTests
{
    /// <summary>Metres from the rim at which somebody surely stands in, and surely out.</summary>
    const float Within = -0.35f, Beyond = 0.1f;

    [GameTheory]
    [InlineData("cone", 110, 2040)]
    [InlineData("great cone", 109, 2110)]
    [InlineData("hands", 101, 2300)]
    [InlineData("leap", 102, 2330)]
    [InlineData("lane", 157, 2370)]
    [InlineData("pole", 151, 2310)]
    public void The_ground_that_turns_red_is_the_ground_that_is_struck(string shape, int kind, int skill)
    {
        using var game = new GameDriver { FrameTime = 1 / 30f };
        game.Enter();
        Assert.True(IsStruck(game, kind, skill, Within), shape);
        Assert.False(IsStruck(game, kind, skill, Beyond), shape);
    }

    /// <summary>Lets somebody strike at a player who has gone to a place so far ahead of the rim.</summary>
    static bool IsStruck(GameDriver game, int kind, int skill, float fromRim)
    {
        var player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        player.UpdatePosition(Vector3.Zero);
        FightSteps.PutTargets(game, kind, new Vector2(2.2f, 0));
        var foe = (MonsterComponent)SceneUnitContainer.Mobs[0];
        game.Run(0.2);
        Assert.True(foe.SkillMgr!.UseSkillGroup(skill));
        game.Until(() => RimOf() is not null, "red ground");
        player.UpdatePosition(foe.Position + foe.Direction * (RimOf()!.Reach.Y + BlowMark.Shoulder + fromRim));
        var health = game.Player.Get<VitalState>().Health;
        game.Run(2);
        return game.Player.Get<VitalState>().Health < health;
    }

    static BlowMark? RimOf() => NodePath.Find("Rim").Select(static rim => rim.Get<BlowMark>()).FirstOrDefault(static mark => mark is { Warns: true });
}
