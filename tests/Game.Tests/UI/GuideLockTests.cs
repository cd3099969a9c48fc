/*
 * Checks that the click guide ends up in its Clicked state even when the press slid off the target
 * and the target was destroyed before the guide's next update.
 */
using CSV;
using Engine;
using Zell.UI;

namespace Game.Tests.UI;

public class GuideLockTests
{
    [GameFact]
    public void A_press_that_slid_off_counts_although_its_button_has_gone_meanwhile()
    {
        using var panels = new PanelWorld();
        var target = new SceneObject("Target", panels.Screen) { Layer = Layers.UI };
        target.Add<Widget>().Size = new(80, 80);
        target.Add<BoxCollider>().Size = new(80, 80, 0);
        var button = target.Add<Button>();
        button.Pressed = _ => { };
        button.DraggedOut = () => { };
        var guide = new NGuideLockClickCtrl(target, panels.Screen, new CSVUIGuideAction(), () => { }, () => { });
        guide.Activate();
        panels.World.Frames();
        // The target reaches 40 from the middle, so a slide of 260 pixels ends well outside it.
        panels.Hands.Drag(new(640, 360), new(900, 360));
        Assert.Equal(NGuideLockClickCtrl.State.WaitClick, guide.guideState);

        target.DestroyNow();
        // These frames add up to 2.5 seconds.
        panels.World.Frames(25, 0.1f);
        guide.OnUpdate();
        Assert.Equal(NGuideLockClickCtrl.State.Clicked, guide.guideState);
    }
}
