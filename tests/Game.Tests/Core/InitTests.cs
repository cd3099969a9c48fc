/*
 * Loads a scene holding an Init twice and checks that the first one survives and that its switches
 * are copied to the static GameDefine once.
 */
using Engine;
using Zell;

namespace Game.Tests.Core;

public class InitTests
{
    [GameFact]
    public void Only_the_first_bootstrap_lives_on_and_sets_the_switches()
    {
        using var world = new TestWorld();
        var scene = SceneObject.Detached("scene");
        var item = SceneObject.Detached("Init");
        item.SetParentForTemplate(scene);
        var settings = item.Add<Init>();
        settings.IsQudao = true;
        settings.TestReqServerMode = false;
        world.World.Scenes.Source = _ => new Template(scene);
        world.World.Scenes.Load("Login");
        world.Frames();
        var first = world.World.Scenes.Find<Init>();
        Assert.True(GameDefine.IsQudao && !GameDefine.TestReqServerMode && !GameDefine.IsBlockedPay);

        // Turned off by hand, so that a second Init writing its switches would show.
        GameDefine.IsQudao = false;
        world.World.Scenes.Load("Login");
        world.Frames(2);
        Assert.Same(first, world.World.Scenes.Find<Init>());
        // The survivor is found among all scenes but not in the current one, so it lives outside
        // the scene that was loaded.
        Assert.Null(world.World.Scenes.Current.Find<Init>());
        Assert.False(GameDefine.IsQudao);
        // The request fails at a time of its own, so the test waits for the entry before naming
        // it.
        world.Await(() => world.Entries.Count > 0, "the answer that no server gives");
        world.Expect("download TapTapEventActive file failed");
    }
}
