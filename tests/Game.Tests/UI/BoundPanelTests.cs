/*
 * Checks the life of a panel under UIManager: loading, showing, frames, messages and closing.
 * Probe and its pieces write a word into one list, Told, whenever something reaches them. Step
 * runs a frame, posts a message and returns the words gathered since the last call, so each
 * expected text gives the exact order of events.
 */
using Engine;
using Zell;
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.UI;

public sealed class BoundPanelTests : IDisposable
{
    const string Template = "UI/Chariot/ChariotTab";
    const string NoPath = "UI/Chariot/Nowhere";
    const int Code = 9001;

    readonly PanelWorld world = new();
    readonly UIManager panels = UIManager.Instance;

    /// <summary>
    /// The manager finds panels by their UIPath in an assembly, so this one has to be made known
    /// before Show can load Probe.
    /// </summary>
    public BoundPanelTests() => panels.InitUI(typeof(BoundPanelTests).Assembly);

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_panel_and_its_shown_components_listen_and_take_steps_only_while_it_is_open()
    {
        var panel = (Probe)panels.Show(Template, world.Screen)!;
        Assert.Equal("init show step shown", Step(panel));

        // Showing an open panel again neither starts nor shows it a second time.
        panels.Show(Template, world.Screen);
        Assert.Equal("step shown", Step(panel));

        panels.Close(Template);
        // No "step" and no "shown": a closed panel gets no frames, and its components hear no
        // messages.
        Assert.Equal("close", Step(panel));

        panels.Show(Template, world.Screen);
        panels.Close(Template);
        panels.Show(Template, world.Screen);
        Assert.Equal("show close show step shown", Step(panel));
    }

    [GameFact]
    public void A_panel_goes_with_its_interface_and_loads_anew_in_the_next()
    {
        var panel = (Probe)panels.Show(Template, world.Screen)!;
        Step(panel);

        panels.Leave(world.Screen);
        Assert.Equal("close", Step(panel));

        panels.Show(Template, world.Screen);
        // The words come from the panel object of the first Show: it is used again, but "init"
        // shows that it is set up anew, unlike after a mere Close.
        Assert.Equal("init show step shown", Step(panel));
    }

    [GameFact]
    public void A_panel_without_a_template_is_logged_and_not_counted_as_open()
    {
        Assert.Null(panels.Show(NoPath, world.Screen));

        Assert.Empty(panels.GetCurShowPanel());
        world.World.Expect(NoPath);
        world.World.Expect("UI加载失败");
    }

    [GameFact]
    public void The_sample_panel_and_both_kinds_of_components_hear_its_greeting()
    {
        panels.InitUI(typeof(UIBaseTest).Assembly);
        var panel = (UIBaseTest)panels.Show(typeof(UIBaseTest), world.Screen)!;
        panels.Update();

        // Two pieces and the panel itself each heard the value 10.
        Assert.Equal([10, 10, 10], panel.Pieces.Select(piece => piece.Heard).Append(panel.Heard));
    }

    /// <summary>What the panel does in one frame and on a message after it.</summary>
    string Step(Probe panel)
    {
        panels.Update();
        // The list itself is the message, so a listening piece writes its word straight into it.
        Messenger.Post(Code, panel.Told);
        var told = string.Join(' ', panel.Told);
        panel.Told.Clear();
        return told;
    }

    [UIPath(Template)]
    class Probe : UIBasePanel
    {
        [UIWidget("add")] readonly SceneObject shown = null!;
        [UIWidget("lock")] readonly SceneObject hidden = null!;

        public List<string> Told { get; } = [];

        protected override void OnInit()
        {
            Told.Add("init");
            CreateUI1<Piece>(shown).Word = "shown";
            CreateUI1<Piece>(hidden, active: false).Word = "hidden";
        }

        protected override void OnShow() => Told.Add("show");

        protected override void OnUpdate() => Told.Add("step");

        protected override void OnClose() => Told.Add("close");
    }

    /// <summary>
    /// Its own path replaces the one of Probe, so the manager knows the panel but finds no template
    /// to load.
    /// </summary>
    [UIPath(NoPath)]
    sealed class Lost : Probe;

    sealed class Piece : UIComponent
    {
        public string Word { get; set; } = "";

        protected override void OnInit()
        {
        }

        /// <summary>
        /// The word is read only when a message comes, so it may be set after the piece is created.
        /// The handler's type has to match what Step posts.
        /// </summary>
        protected override void OnInitListener() => msgDic[Code] = (Action<List<string>>)(told => told.Add(Word));
    }
}
