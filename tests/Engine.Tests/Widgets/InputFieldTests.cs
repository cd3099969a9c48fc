/*
 * Takes one input field through a long session of typing, selecting, cutting, pasting and
 * submitting by keyboard, mouse and clipboard. The steps build on each other: text, caret,
 * selection and clipboard carry over from one to the next, so a step put in between changes what
 * later ones expect. Input takes effect when a frame runs, which is why typing is followed by
 * Frames before anything is checked.
 */
namespace Engine.Tests.Widgets;

public sealed class InputFieldTests
{
    [GameFact]
    public void TextIsTypedSelectedAndCopied()
    {
        using var ui = new TestInterface("""
            <Node path="Page">
              <Input n="Field" at="300x40" hint="Name" maxLength="12"><Label n="Text" at="fill 10,0,10,0"/></Input>
              <Button n="Away" at="t 0,0 100x40"/>
            </Node>
            """);
        var field = ui.Page.Find<InputField>("Field");
        var label = ui.Page.Find<Label>("Field/Text");
        Assert.Equal("Name", label.Text);

        ui.Click(field.Object);
        // Twelve blanks would use up the whole maxLength if they were kept, and the text typed
        // next would find no room.
        Input.Current.Type(new string(' ', 12));
        ui.Frames();
        Input.Current.Type("[ff0000]李");
        ui.Frames();
        Assert.Equal(("[ff0000]李", "[ff0000]李"), (field.Text, label.Text));

        Press(Key.LeftShift, Key.Home);
        Press(Key.LeftControl, Key.X);
        Assert.Equal(("", "[ff0000]李"), (field.Text, Input.Current.Clipboard.Text));

        Press(Key.LeftControl, Key.V);
        Press(Key.LeftControl, Key.V);
        // The text has 9 characters, so the second paste fits only its first 3 into the limit of
        // 12.
        Assert.Equal("[ff0000]李[ff", field.Text);

        // Blanks begin no line, whether they take the place of another text or come with one.
        field.Propose();
        Input.Current.Type(new string(' ', 12));
        ui.Frames();
        Assert.Equal("Name", label.Text);
        Input.Current.Clipboard.Text = "    [ff0000]李[ff";
        Press(Key.LeftControl, Key.V);
        // The leading blanks must go before the limit is applied. Cutting the 16 characters to 12
        // first would leave only 8 of the text.
        Assert.Equal("[ff0000]李[ff", field.Text);

        Press(Key.Backspace);
        Press(Key.Home);
        Press(Key.Delete);
        Assert.Equal("ff0000]李[f", field.Text);

        // The label begins 140 units left of the field's middle, so -139 sets the caret before the
        // first letter. Dragging 40 units selects "ff0000]", which the x then replaces.
        ui.Press(field.Object, -139);
        ui.Move(40, 0);
        ui.Release();
        Input.Current.Type("x");
        ui.Frames();
        Assert.Equal("x李[f", field.Text);

        // A long text moves along, so that the player sees where he writes, and is cut at the label's edges.
        field.MaxLength = 0;
        Input.Current.Type(new string('x', 60));
        ui.Frames();
        ui.Panels.Refresh();
        // The label reaches from 500 to 780 on the page.
        Assert.InRange(ui.Panels.Corners.ToArray().Max(corner => corner.X), 700, 780);
        Assert.InRange(ui.Panels.Corners.ToArray().Min(corner => corner.X), 500, 510);
        field.Text = "x李[f";

        // Control takes whole words, and a double click selects one.
        field.Text = "wake up, Edda";
        Press(Key.LeftControl, Key.Left);
        Input.Current.Type("x");
        ui.Frames();
        // The first stroke takes only the x just typed, the second takes "up, " with its comma and
        // blank.
        Press(Key.LeftControl, Key.Backspace);
        Press(Key.LeftControl, Key.Backspace);
        Assert.Equal("wake Edda", field.Text);
        for (var clicks = 0; clicks < 2; clicks++)
        {
            ui.Press(field.Object, -130);
            ui.Release();
        }

        Input.Current.Type("hold");
        ui.Frames();
        Assert.Equal("hold Edda", field.Text);
        field.Text = "x李[f";

        var ends = 0;
        field.Submitted = () => ends++;
        Input.Current.KeyDown(Key.Enter);
        // Enter is held for 0.6 seconds, and neither holding nor letting go may submit a second
        // time.
        ui.Frames(60);
        Input.Current.KeyUp(Key.Enter);
        ui.Frames();
        Assert.Equal(1, ends);

        ui.Click(ui.Page.Find("Away")!);
        Input.Current.Type("more");
        ui.Frames();
        Assert.Equal("x李[f", field.Text);

        // Keys go down in the order given and stay down together for a frame, so a modifier has to
        // be named before its key.
        void Press(params Key[] keys)
        {
            foreach (var key in keys)
                Input.Current.KeyDown(key);
            ui.Frames();
            foreach (var key in keys)
                Input.Current.KeyUp(key);
            ui.Frames();
        }
    }
}
