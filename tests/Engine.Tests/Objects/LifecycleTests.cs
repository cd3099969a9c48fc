namespace Engine.Tests.Objects;

public class LifecycleTests : IDisposable
{
    [ThreadStatic] static List<string>? steps;

    readonly TestWorld world = new();

    static List<string> Steps => steps ??= [];

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_component_is_created_in_the_call_and_started_before_its_first_frame()
    {
        var item = new SceneObject("a");
        item.Add<Recorder>();
        Assert.Equal(["a created", "a shown"], Steps);

        world.Frames(2);
        Assert.Equal(["a created", "a shown", "a started", "a frame", "a frame"], Steps);
    }

    [GameFact]
    public void An_inactive_object_sleeps_until_it_and_its_parents_are_active()
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        var child = new SceneObject("child", parent);
        child.Add<Recorder>();
        world.Frames();
        Assert.Empty(Steps);

        parent.SetActive(true);
        Assert.Equal(["child created", "child shown"], Steps);
        parent.SetActive(false);
        world.Frames();
        Assert.Equal("child hidden", Steps[^1]);
        Assert.True(child.ActiveSelf);
        Assert.False(child.ActiveInHierarchy);
    }

    [GameFact]
    public void A_disabled_component_is_created_but_gets_no_steps()
    {
        var item = new SceneObject("a");
        item.SetActive(false);
        item.Add<Recorder>().Enabled = false;
        item.SetActive(true);
        world.Frames();
        Assert.Equal(["a created"], Steps);

        item.Get<Recorder>()!.Enabled = true;
        world.Frames();
        Assert.Equal(["a created", "a shown", "a started", "a frame"], Steps);
    }

    [GameFact]
    public void Destroying_waits_for_the_end_of_the_frame_but_leaves_the_parent_at_once()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);
        var component = child.Add<Recorder>();
        child.Destroy();
        Assert.Equal(0, parent.ChildCount);
        Assert.True(component.Exists());

        world.Frames();
        Assert.True(component.Missing());
        Assert.True(child.Missing());
        Assert.Equal("child destroyed under parent", Steps[^1]);
        child.Destroy();
        child.DestroyNow();
        Assert.Single(Steps, step => step.Contains("destroyed"));
    }

    [GameFact]
    public void A_destroyed_component_gets_no_further_steps()
    {
        var item = new SceneObject("a");
        item.Add<Recorder>().Destroy();
        world.Frames(2);
        Assert.Equal(["a created", "a shown", "a hidden", "a destroyed under "], Steps);
        Assert.True(item.Exists());
    }

    [GameFact]
    public void What_leaves_in_a_destroy_step_survives()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);
        parent.Add<Rescuer>().Saved = child;
        parent.DestroyNow();
        Assert.True(parent.Missing());
        Assert.True(child.Exists());
        Assert.True(child.ActiveInHierarchy);
    }

    [GameFact]
    public void An_error_in_one_component_does_not_stop_the_others()
    {
        new SceneObject("bad").Add<Thrower>();
        new SceneObject("good").Add<Recorder>();
        world.Frames(2);
        Assert.Equal("good frame", Steps[^1]);
        world.Expect("Thrower on \"bad\" failed");
        world.Expect("Thrower on \"bad\" failed");
    }

    [GameFact]
    public void Class_order_rules_creation_in_a_scene_and_the_frame()
    {
        var root = SceneObject.Detached("scene");
        root.Add<Recorder>();
        var scene = SceneObject.Detached("top");
        root.SetParentForTemplate(scene);
        var second = SceneObject.Detached("first");
        second.Add<EarlyRecorder>();
        second.SetParentForTemplate(scene);
        var old = new SceneObject("old");
        old.Add<Recorder>();
        var kept = new SceneObject("kept");
        kept.KeepAcrossScenes();
        Steps.Clear();

        world.World.Scenes.Source = name => name == "field" ? new Template(scene) : null;
        world.World.Scenes.Load("field");
        Assert.True(old.Exists());
        world.Frames();
        Assert.Equal(
            ["old hidden", "old destroyed under ", "first created", "scene created", "first shown", "scene shown", "first started",
                "scene started", "first frame", "scene frame"],
            Steps);
        Assert.True(kept.Exists());

        world.World.Scenes.Load("nowhere");
        world.Frames();
        world.Expect("There is no scene \"nowhere\"");
        Assert.Equal("field", world.World.Scenes.Current.Name);
    }

    class Recorder : Component
    {
        protected override void OnCreated() => Steps.Add($"{Name} created");

        protected override void OnStarted() => Steps.Add($"{Name} started");

        protected override void OnFrame() => Steps.Add($"{Name} frame");

        protected override void OnShown() => Steps.Add($"{Name} shown");

        protected override void OnHidden() => Steps.Add($"{Name} hidden");

        protected override void OnDestroyed() => Steps.Add($"{Name} destroyed under {Object.Parent?.Name}");
    }

    [StepOrder(-10)]
    sealed class EarlyRecorder : Recorder;

    sealed class Thrower : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("on purpose");
    }

    sealed class Rescuer : Component
    {
        public SceneObject? Saved { get; set; }

        protected override void OnDestroyed() => Saved?.SetParent(null);
    }
}
