/*
 * Checks how the message bus delivers while its listeners change, and how a scene component
 * installs the bus. Listener notes its name before running Then, so calls made by a nested post
 * come later in the list. Root takes the bus in OnCreated, which proves that it is ready by then.
 */
using Engine;
using Wyx.Services;
using Zell.Messages;

namespace Game.Tests.Core;

public class MessageBusTests
{
    readonly List<string> calls = [];

    [GameFact]
    public void Listeners_may_come_and_go_while_a_message_is_delivered()
    {
        var bus = new WyxBasicMessageBus();
        var late = new Listener("late", calls);
        var leaving = new Listener("leaving", calls);
        leaving.Then = () => bus.Unsubscribe(leaving);
        var nesting = new Listener("nesting", calls);
        nesting.Then = () =>
        {
            // Cleared first, or the post below would come back here without end.
            nesting.Then = null;
            bus.Subscribe(late);
            bus.Post(new UtilMsg(UtilMsg.MsgCode.SendVoice));
        };
        bus.Subscribe(leaving);
        bus.Subscribe(new Listener("skipped", calls));
        bus.Subscribe(nesting);
        bus.Post(new UtilMsg(UtilMsg.MsgCode.SendVoice));
        // When leaving removes itself, skipped moves up into its place and the outer post goes on
        // with nesting. The nested post then reaches skipped, nesting and late, and the outer one
        // ends with late, who joined meanwhile.
        Assert.Equal(["leaving", "nesting", "skipped", "nesting", "late", "late"], calls);
        bus.Post(new CameraMsg(CameraMsg.MsgCode.Shake));
        Assert.Equal(6, calls.Count);
    }

    [GameFact]
    public void The_bus_is_there_before_the_others_of_a_scene_wake_and_a_second_installer_goes()
    {
        using var world = new TestWorld();
        Assert.Throws<InvalidOperationException>(() => WyxGameService.messageBus);
        var scene = SceneObject.Detached("scene");
        var root = SceneObject.Detached("root");
        root.SetParentForTemplate(scene);
        // Root is added before the installer on purpose: the bus must not depend on the order of
        // components.
        root.Add<Root>();
        root.Add<WyxGameServicesInitComponent>();
        world.World.Scenes.Source = _ => new Template(scene);
        world.World.Scenes.Load("Login");
        world.Frames();
        var bus = WyxGameService.messageBus;
        Assert.Same(bus, world.World.Scenes.Find<Root>()!.Bus);

        var second = new SceneObject("second");
        second.Add<WyxGameServicesInitComponent>();
        world.Expect("Removing superfluous WyxGameServicesInitComponent from scene.");
        world.Frames(2);
        Assert.Null(second.Get<WyxGameServicesInitComponent>());
        Assert.Same(bus, WyxGameService.messageBus);
        // No frame runs between this third installer and the load, and the new scene must still
        // get a bus of its own.
        new SceneObject("third").Add<WyxGameServicesInitComponent>();
        world.Expect("Removing superfluous");

        world.World.Scenes.Load("Login");
        world.Frames();
        Assert.NotSame(bus, WyxGameService.messageBus);
    }

    sealed class Listener(string name, List<string> calls) : IWyxHandleMessage<UtilMsg>
    {
        public Action? Then { get; set; }

        public void Handle(UtilMsg message)
        {
            calls.Add(name);
            Then?.Invoke();
        }
    }

    sealed class Root : Component
    {
        public IWyxMessageBus? Bus { get; private set; }

        protected override void OnCreated() => Bus = WyxGameService.messageBus;
    }
}
