/*
 * Checks the plate with name and hit points over the current target. A FakeUnit with the player's
 * properties is registered as a mob and named as the target by message; moving it or posting new
 * hit points then shows or hides the plate in the next frame.
 */
using System.Numerics;
using Engine;
using Game.Tests.Fakes;
using Zell.Messages;
using Zell.Scene;

namespace Game.Tests.Hud;

public class TargetTests
{
    [GameFact]
    public void The_target_wears_its_name_and_hit_points_as_long_as_it_lives_and_is_seen()
    {
        using var hud = new HudWorld();
        var unit = new FakeUnit { CProperty = hud.Player, Position = new Vector3(0, -2.5f, 10) };
        SceneUnitContainer.RegisterMob(unit);
        unit.Srl = 1;
        var panel = hud.Screen.Find("PlayerTargetState(Clone)")!;
        HudWorld.Post(UIMsg.MsgCode.DiscoverMonster, 1);
        hud.Frames(1);
        Assert.Equal((true, "Edda", "100/100"),
            (panel.ActiveSelf, panel.Find<Label>("MonsterNameValue").Text, panel.Find<Label>("HpBar/HpValue").Text));
        Assert.Equal(Vector3.Zero, Vector3.Round(panel.Transform.Position));

        // Behind the camera the plate is hidden, but the target is kept: once the unit is back in
        // front, the plate returns without another DiscoverMonster.
        unit.Position = new Vector3(0, 0, -10);
        hud.Frames(1);
        Assert.False(panel.ActiveSelf);

        unit.Position = new Vector3(0, 0, 10);
        HudWorld.Post(UIMsg.MsgCode.UpdateMonsterHp, new UICharacterData(1, 40, 100));
        hud.Frames(1);
        Assert.Equal((true, "40/100"), (panel.ActiveSelf, panel.Find<Label>("HpBar/HpValue").Text));

        // The unit is still in view, so the hit points of 0 alone hide the plate.
        HudWorld.Post(UIMsg.MsgCode.UpdateMonsterHp, new UICharacterData(1, 0, 100));
        hud.Frames(1);
        Assert.False(panel.ActiveSelf);
    }
}
