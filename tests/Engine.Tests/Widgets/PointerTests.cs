/*
 * Checks how mouse and keys reach buttons, drag items and hot keys. The tests write what handlers
 * hear into a list or string, drive the input through TestInterface and compare the whole record,
 * so order and surplus events count too. Time passes only through Frames, with 0.01 seconds a
 * frame unless a test gives a pause, so waits are written as frame counts or as one long frame.
 * Several rules here are time limits, and their cases stand on either side of the limit.
 */
namespace Engine.Tests.Widgets;

public sealed class PointerTests
{
    [GameFact]
    public void ButtonsHearClicksAndDrags()
    {
        using var ui = new TestInterface("""
            <Node path="Page"><Button n="A" at="l 100,0 100x50"/><Button n="B" at="r 100,0 100x50"/></Node>
            """);
        var heard = new List<string>();
        Listen(ui.Page.Find("A")!, "A");
        Listen(ui.Page.Find("B")!, "B");
        // Every event of the button goes into the one shared list with the button's name before
        // it, so that the order between two buttons can be checked as well.
        void Listen(SceneObject item, string name)
        {
            var button = item.Get<Button>()!;
            button.Clicked += () => heard.Add($"{name} click");
            button.DoubleClicked += () => heard.Add($"{name} double");
            button.Pressed += down => heard.Add($"{name} {(down ? "down" : "up")}");
            button.LongPressed += begins => heard.Add($"{name} {(begins ? "long" : "short")}");
            button.DragStarted += () => heard.Add($"{name} drag");
            button.DragEnded += () => heard.Add($"{name} end");
            button.DraggedOut += () => heard.Add($"{name} out");
            button.Dropped += dragged => heard.Add($"{dragged.Name} on {name}");
        }

        ui.Click(ui.Page.Find("A")!);
        ui.Click(ui.Page.Find("A")!);
        // The second click is heard as a click of its own first, and the double click comes after
        // it.
        Check("A down", "A up", "A click", "A down", "A up", "A click", "A double");

        ui.Press(ui.Page.Find("A")!);
        // 0.6 seconds are enough for a long press. Letting go ends it before the button goes up,
        // and the click still comes.
        ui.Frames(60);
        ui.Release();
        Check("A down", "A long", "A short", "A up", "A click");

        ui.Press(ui.Page.Find("A")!);
        // A's middle lies at -490 and B's at 490, so 980 units lead from one to the other. After a
        // drag no click is heard, and the drop comes last, at the button underneath.
        ui.Move(980, 0);
        ui.Release();
        Check("A down", "A out", "A drag", "A end", "A up", "A on B");

        void Check(params string[] expected)
        {
            Assert.Equal(expected, heard);
            heard.Clear();
        }
    }

    /// <summary>
    /// Pressing shrinks the button to 0.9. If it took a scale it has midway for its full size,
    /// rounds would add up, as 0.9 five times over is about 0.59. The hidden case lets go while the
    /// page is inactive, when the button might miss the release.
    /// </summary>
    [GameTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void AButtonIsAsLargeAsBeforeHoweverOftenItIsPressed(bool isHidden)
    {
        using var ui = new TestInterface("""<Node path="Page"><Button n="A" at="100x50" pressedScale="0.9"/></Node>""");
        var button = ui.Page.Find("A")!;
        for (var i = 0; i < 5; i++)
        {
            ui.Press(button);
            ui.Frames(3);
            ui.Page.SetActive(!isHidden);
            ui.Release();
            ui.Page.SetActive(true);
            ui.Frames(3);
        }

        // Gives the last change of scale time to end, as the comparison allows no tolerance.
        ui.Frames(20);
        Assert.Equal(1, button.Transform.LocalScale.X);
    }

    [GameFact]
    public void AKeyThatIsTappedWithinOneFrameCountsAsUsed()
    {
        using var ui = new TestInterface("""<Node path="Page"/>""");
        // Moves the clock on first, so that a LastUsed still at its starting value can't pass for
        // the present time.
        ui.Frames(60);
        Input.Current.KeyDown(Key.N);
        // Down and up both arrive before the next frame, so looking only at which keys are down
        // during the frame would miss the tap.
        Input.Current.KeyUp(Key.N);
        ui.Frames(1);
        Assert.Equal(Time.Now, Input.Current.LastUsed);
    }

    [GameFact]
    public void TheMouseLeavesWhatIsHidden()
    {
        using var ui = new TestInterface("""<Node path="Page"><Button n="A" at="100x50"/></Node>""");
        var heard = new List<bool>();
        var button = ui.Page.Find<Button>("A");
        button.Hovered = heard.Add;
        Input.Current.Move(TestInterface.PixelOf(button.Object));
        ui.Frames();
        ui.Page.SetActive(false);
        ui.Frames();
        ui.Page.SetActive(true);
        // Showing the page again tells nothing by itself. The button hears of the mouse in the
        // next frame, though the mouse hasn't moved.
        Assert.Equal([true, false], heard);
        ui.Frames();
        Assert.Equal([true, false, true], heard);
    }

    /// <summary>
    /// PointedAt differs from Hovered in the test above: a button that appears under a resting
    /// mouse stays silent, here for 3 seconds, until the mouse moves.
    /// </summary>
    [GameFact]
    public void WhatComesUnderAMouseAtRestIsPointedAtOnceThatMoves()
    {
        using var ui = new TestInterface("""<Node path="Page"><Button n="A" at="100x50"/></Node>""");
        var heard = new List<bool>();
        var button = ui.Page.Find<Button>("A");
        button.PointedAt = heard.Add;
        ui.Page.SetActive(false);
        Input.Current.Move(TestInterface.PixelOf(button.Object));
        ui.Frames();
        ui.Page.SetActive(true);
        ui.Frames(300);
        Assert.Empty(heard);

        // 10 units keep the mouse on the button, which is 100 wide, while 200 lead off it.
        Input.Current.Move(TestInterface.PixelOf(button.Object, 10));
        ui.Frames(300);
        Assert.Equal([true], heard);
        Input.Current.Move(TestInterface.PixelOf(button.Object, 200));
        ui.Frames();
        Assert.Equal([true, false], heard);
    }

    /// <summary>
    /// The values after the first are what Rested reports in turn. A sticky note stays while the
    /// mouse moves within the button. Otherwise the move hides it, and it returns after another
    /// rest.
    /// </summary>
    [GameTheory]
    [InlineData(true, true, false)]
    [InlineData(false, true, false, true, false)]
    public void ANoteComesWhenTheMouseRestsAndGoesWhenItMovesOn(bool isSticky, params bool[] expected)
    {
        using var ui = new TestInterface("""<Node path="Page"><Button n="A" at="100x50"/></Node>""");
        var heard = new List<bool>();
        var button = ui.Page.Find<Button>("A");
        button.Rested = heard.Add;
        Pointer.Current.StickyTooltip = isSticky;
        Pointer.Current.TooltipDelay = 0.5f;
        // The first stop lasts 0.4 seconds, less than the delay of 0.5, and tells nothing. The two
        // after it last 0.6 and are long enough, and the last place lies off the button.
        foreach (var (x, frames) in new[] { (-10, 40), (0, 60), (10, 60), (200, 60) })
        {
            Input.Current.Move(TestInterface.PixelOf(button.Object, x));
            ui.Frames(frames);
        }

        Assert.Equal(expected, heard);
    }

    /// <summary>
    /// Each case puts two buttons under the middle of the screen and names the rule that decides. A
    /// panel's depth of 1 beats a widget's depth of 9. In the cut case B is centred on the small
    /// panel in the corner and would reach 25 units past the middle, so only the cut keeps it from
    /// being hit.
    /// </summary>
    [GameTheory]
    [InlineData("the later one", "B", """<Button n="A"/><Button n="B"/>""")]
    [InlineData("the higher depth", "A", """<Button n="A" depth="1"/><Button n="B"/>""")]
    [InlineData("the higher panel", "A", """<Button n="A"><panel depth="1"/></Button><Button n="B" depth="9"/>""")]
    [InlineData("what is not cut away", "A",
        """<Button n="A"/><Panel at="tl 0,0 50x50" clip="cut"><Button n="B" at="1280x720"/></Panel>""")]
    [InlineData("what is not faded out", "A", """<Button n="A"/><Node color="ffffff00"><Button n="B"/></Node>""")]
    public void TheTopmostIsTouched(string rule, string expected, string templates)
    {
        using var ui = new TestInterface($"""<Node path="Page">{templates}</Node>""");

        Assert.True(Pointer.Current.FindAt(TestInterface.PixelOf(ui.Root))?.Name == expected, rule);
    }

    [GameFact]
    public void CarriedThingsGoBackOrStay()
    {
        using var ui = new TestInterface("""
            <Node path="Page">
              <Node n="Cell" at="l 100,0 100x100"><Button n="Thing" at="80x80"/></Node>
              <Button n="Wall" at="c 0,0 100x100"/>
              <Button n="Box" at="r 100,0 100x100"><dropArea/></Button>
              <Node n="Top" at="fill" depth="5"/>
            </Node>
            """);
        var thing = ui.Page.Find("Cell/Thing")!;
        // Added to the object that has the button, since the drag is heard there.
        var item = thing.Add<CarriedItem>();

        ui.Press(thing);
        ui.Move(490, 0);
        Assert.Equal(0, thing.Transform.Position.X, 1);
        ui.Release();
        // The drop reports Wall and not Top, which covers the whole page at a greater depth but
        // has no button. Wall has no dropArea, so the thing stays a child of Cell.
        Assert.Equal("Wall", item.Surface);
        Assert.Equal("Cell", thing.Parent!.Name);

        // Sets the thing back in the middle of its cell, so that the 980 units end on the box
        // wherever the first drop left it.
        thing.Transform.LocalPosition = default;
        ui.Press(thing);
        ui.Move(980, 0);
        ui.Release();
        Assert.Equal("Box", item.Surface);
        Assert.Equal("Box", thing.Parent!.Name);

        item.Enabled = false;
        ui.Press(thing);
        ui.Move(-980, 0);
        ui.Release();
        Assert.Equal("Box", thing.Parent!.Name);
    }

    [GameFact]
    public void BackClicksWhatWasShownLastAndHasNotJustClosed()
    {
        using var ui = new TestInterface("""
            <Node path="Page"><Button n="A"><backKey/></Button><Button n="B" depth="1"><backKey/></Button></Node>
            """);
        var clicks = "";
        ui.Page.Find<Button>("A").Clicked += () => clicks += "A";
        ui.Page.Find<Button>("B").Clicked += () => clicks += "B";

        // Both buttons have the back key and the upper one gets it. Hiding B hands it to A. B is
        // then shown and destroyed before a frame runs, and must not take the third press.
        Press();
        ui.Page.Find("B")!.SetActive(false);
        Press();
        ui.Page.Find("B")!.SetActive(true);
        ui.Page.Find("B")!.Destroy();
        Press();

        Assert.Equal("BAA", clicks);

        void Press()
        {
            Input.Current.KeyDown(Key.Escape);
            Input.Current.KeyUp(Key.Escape);
            ui.Frames();
        }
    }

    /// <summary>
    /// A destroys itself when clicked, which leaves B with the same key. A press 0.3 seconds later
    /// must not reach B, while one after a full second does.
    /// </summary>
    [GameTheory]
    [InlineData(0.3f, "A")]
    [InlineData(1f, "AB")]
    public void AKeyThatHasJustClosedSomethingPressesNothingBelowIt(float pause, string expected)
    {
        using var ui = new TestInterface("""
            <Node path="Page">
              <Button n="B" at="100x50"><hotKey key="enter"/></Button><Button n="A" at="100x50" depth="1"><hotKey key="enter"/></Button>
            </Node>
            """);
        var clicks = "";
        ui.Page.Find<Button>("B").Clicked += () => clicks += "B";
        ui.Page.Find<Button>("A").Clicked += () =>
        {
            clicks += "A";
            ui.Page.Find("A")!.Destroy();
        };

        ui.Frames();
        Press();
        ui.Frames(1, pause);
        Press();
        Assert.Equal(expected, clicks);

        void Press()
        {
            Input.Current.KeyDown(Key.Enter);
            ui.Frames();
            Input.Current.KeyUp(Key.Enter);
            ui.Frames();
        }
    }

    /// <summary>
    /// The limit lies between 0.4 and 0.7 seconds when the button itself was clicked, and between
    /// 1.3 and 1.7 when the box went away without a click.
    /// </summary>
    [GameTheory]
    [InlineData("a double click closes and does no more", true, 0.4f, 0)]
    [InlineData("whoever has seen it close means what is there now", true, 0.7f, 1)]
    [InlineData("the hand is still on its way to a button that is gone", false, 1.3f, 0)]
    [InlineData("it has had time to turn to something else", false, 1.7f, 1)]
    public void WhatLayUnderACloseButtonIsntClickedInItsPlace(string rule, bool isClicked, float pause, int expected)
    {
        using var ui = new TestInterface("""
            <Node path="Page"><Button n="Map"/><Node n="Box" at="fill" depth="1"><Button n="Close" at="100x50"><backKey/></Button></Node></Node>
            """);
        var clicks = 0;
        var box = ui.Page.Find("Box")!;
        ui.Page.Find<Button>("Map").Clicked += () => clicks++;
        ui.Page.Find<Button>("Box/Close").Clicked += () => box.Destroy();
        if (isClicked)
        {
            ui.Click(ui.Page.Find("Box/Close")!);
        }
        else
        {
            // The pointer is told while the box still exists, since its place is what later clicks
            // are judged by.
            Pointer.Current.NoteClosing(box);
            box.Destroy();
        }

        ui.Frames(1, pause);
        // The middle of the page is where Close was and where Map lies, so the click would hit Map
        // unless it is held back.
        ui.Click(ui.Page);
        Assert.True(clicks == expected, rule);
    }

    /// <summary>
    /// The button that goes away has no back key here, and the wait is shorter: 0.4 seconds, still
    /// too soon after the Close button above, are enough.
    /// </summary>
    [GameTheory]
    [InlineData("a double click leads on, and chooses nothing there", 0.2f, 0)]
    [InlineData("a click of its own means what has come up", 0.4f, 1)]
    public void WhatComesUpInPlaceOfAButtonIsntClickedWithIt(string rule, float pause, int expected)
    {
        using var ui = new TestInterface("""<Node path="Page"><Button n="Cell"/><Button n="Lead" depth="1"/></Node>""");
        var clicks = 0;
        var lead = ui.Page.Find("Lead")!;
        ui.Page.Find<Button>("Cell").Clicked += () => clicks++;
        ui.Page.Find<Button>("Lead").Clicked += () => lead.Destroy();
        ui.Click(lead);
        ui.Frames(1, pause);
        ui.Click(ui.Page);
        Assert.True(clicks == expected, rule);
    }

    /// <summary>
    /// Notes the name of what lies under the thing when it is dropped, or null where there is
    /// nothing, and leaves the rest to DragItem. The name is taken before the base method moves
    /// anything.
    /// </summary>
    sealed class CarriedItem : DragItem
    {
        public string? Surface { get; private set; }

        protected override void Drop(SceneObject? surface)
        {
            Surface = surface?.Name;
            base.Drop(surface);
        }
    }
}
