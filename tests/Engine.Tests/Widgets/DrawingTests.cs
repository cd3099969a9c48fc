/*
 * Checks what the panels draw by calling Refresh and then reading how many panels were drawn anew
 * and which corners came out. The tests build a TestInterface from templates, put images into
 * PictureBook.Current under the names those templates use, change something and refresh again.
 * Redrawn speaks of the latest Refresh alone, so it has to be read before the next one. Corners
 * count in units of a page of 1280x720, with y growing downwards from the top. The last test reads
 * areas instead, after resizing the screen.
 */
using System.Numerics;

namespace Engine.Tests.Widgets;

public sealed class DrawingTests
{
    [GameFact]
    public void OnlyWhatChangedIsDrawnAnew()
    {
        using var ui = new TestInterface("""
            <Node path="Page"/>
            <Panel path="Box" at="240x160" clip="cut"/>
            <Sprite path="Icon" at="24x24" image="icon"/>
            <Label path="Text" at="80x20" text="Ammo box 弹药"/>
            """);
        var texture = new Texture(64, 64, new byte[64 * 64 * 4]);
        PictureBook.Current.Add(new SpriteSheet(texture, [new SpriteImage(texture, 0, 0, 32, 32) { Name = "icon" }]));
        // Twenty boxes of a hundred children make 2000 widgets. An even j gives an icon and an odd
        // one a text, so child 1 of a box is a label, which the lookups further down rely on.
        for (var i = 0; i < 20; i++)
        {
            var box = ui.Make("Box", ui.Page);
            box.Transform.LocalPosition = new Vector3(i % 5 * 250 - 500, i / 5 * 170 - 250, 0);
            for (var j = 0; j < 100; j++)
                ui.Make(j % 2 == 0 ? "Icon" : "Text", box).Transform.LocalPosition = new Vector3(j % 10 * 24 - 110, j / 10 * 16 - 70, 0);
        }

        ui.Panels.Refresh();
        // The 20 boxes and the root's own panel make 21. Icons and letters have to end up in one
        // run, so a second texture or a broken order would show here.
        Assert.Equal(21, ui.Panels.Redrawn);
        Assert.Single(ui.Panels.Runs);
        Assert.True(ui.Panels.Corners.Length > 2000 * 4);

        var version = ui.Panels.Version;
        // This idle refresh stays outside the measurement, so what an idle pass may allocate only
        // once isn't counted. The measured one must redraw nothing, keep the version and allocate
        // not a single byte.
        ui.Panels.Refresh();
        var before = GC.GetAllocatedBytesForCurrentThread();
        ui.Panels.Refresh();
        var after = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal((0, version), (ui.Panels.Redrawn, ui.Panels.Version));
        Assert.Equal(before, after);

        var moved = ui.Page[3][1];
        moved.Get<Label>()!.Text = "Empty";
        ui.Panels.Refresh();
        Assert.Equal(1, ui.Panels.Redrawn);

        moved.SetParent(ui.Page[4]);
        ui.Panels.Refresh();
        // Both the box that lost the label and the one that received it are drawn anew.
        Assert.Equal(2, ui.Panels.Redrawn);

        // What a box showed goes over to the panel above when its own stops.
        var all = ui.Panels.Corners.Length;
        ui.Page[5].Get<Panel>()!.Enabled = false;
        ui.Panels.Refresh();
        // More corners may appear because the box no longer cuts: texts of the last column are
        // centred at 106 and reach to 146, past the box's edge at 120.
        Assert.InRange(ui.Panels.Corners.Length, all, all * 1.1);
        ui.Page[5][1].Get<Label>()!.Text = "";
        ui.Panels.Refresh();
        // The label is now drawn by the panel above, so that one alone is redrawn although the
        // text sits in box 5.
        Assert.Equal(1, ui.Panels.Redrawn);

        texture.Unload();
        ui.Panels.Refresh();
        Assert.All(ui.Panels.Runs, run => Assert.Null(run.Texture));
    }

    [GameFact]
    public void PicturesAreFramedFilledAndCut()
    {
        using var ui = new TestInterface("""
            <Panel path="Page" at="100x100" clip="cut"><Sprite n="A" at="l -20,0 60x40" image="frame"/></Panel>
            """);
        var texture = new Texture(64, 64, new byte[64 * 64 * 4]);
        // The border of 10 keeps the outer 10 texels unstretched. Over a sprite 60 wide, U runs 10
        // to 20 in the first 10 units, 20 to 30 in the middle 40, and 30 to 40 in the last 10.
        var frame = new SpriteImage(texture, 10, 20, 30, 30) { Name = "frame", Border = new SpriteBorder(10) };
        PictureBook.Current.Add(new SpriteSheet(texture, [frame]));
        var sprite = ui.Page.Find<Sprite>("A");

        // The panel's left edge cuts the frame's left corner away and half of what follows.
        Assert.Equal((590, 630, 340, 380, 22.5f, 40), Drawn());

        sprite.Fill = 0.5f;
        // Half of 60 ends the sprite at 600, 20 units into the middle, so U stops at 25. The
        // picture is cut off there and not squeezed.
        Assert.Equal((590, 600, 340, 380, 22.5f, 25), Drawn());

        sprite.FlipX = true;
        sprite.Fill = 1;
        // Mirrored, U falls from 40 to 10, so the cut at 590 now meets 30 - 2.5 = 27.5 and the
        // right end has 10.
        Assert.Equal((590, 630, 340, 380, 10, 27.5f), Drawn());

        // A fill that is no number has to read back as 0 and draw nothing, so that NaN never
        // reaches the corners.
        sprite.Fill = float.NaN;
        ui.Panels.Refresh();
        Assert.Equal((0, 0), (sprite.Fill, ui.Panels.Corners.Length));

        (float, float, float, float, float, float) Drawn()
        {
            ui.Panels.Refresh();
            var all = ui.Panels.Corners.ToArray();
            return (all.Min(c => c.X), all.Max(c => c.X), all.Min(c => c.Y), all.Max(c => c.Y), all.Min(c => c.U), all.Max(c => c.U));
        }
    }

    [GameFact]
    public void WhatCanBeClickedIsLitUnderTheMouse()
    {
        using var ui = new TestInterface("""
            <Node path="Page"><Button n="Buy" at="200x60" image="ground"><Sprite n="Coin" at="30x30" image="ground"/></Button></Node>
            """);
        var texture = new Texture(8, 8, new byte[8 * 8 * 4]);
        PictureBook.Current.Add(new SpriteSheet(texture, [new SpriteImage(texture, 0, 0, 8, 8) { Name = "ground" }]));
        var button = ui.Page.Find<Button>("Buy");

        Assert.Equal(0, LitFrom(0));

        button.Clicked = () => { };
        // The mouse goes away first, so that the next call brings it in again now that a handler
        // is set. Without one the button stayed unlit. Lit are the four corners of the button's
        // picture and the four of the coin inside it.
        Assert.Equal(0, LitFrom(400));
        Assert.Equal(2 * 4, LitFrom(0));
        Assert.Equal(0, LitFrom(400));

        int LitFrom(float place)
        {
            Input.Current.Move(TestInterface.PixelOf(button.Object, place));
            ui.Frames();
            ui.Panels.Refresh();
            return ui.Panels.Corners.ToArray().Count(corner => corner.Look.HasFlag(WidgetLook.Lit));
        }
    }

    [GameFact]
    public void EffectsShowAmongWidgetsAndOverThem()
    {
        using var ui = new TestInterface("""
            <Node path="Page"><Node n="Spark" at="0x0"><particles burst="5" rate="0" loop="0" life="0.1" duration="0.05"/></Node></Node>
            <Node path="Tap" layer="UI"><particles burst="3" rate="0" loop="0" life="0.1" duration="0.05"/></Node>
            """);
        // Without a parent this effect stands outside the interface root, yet its 3 particles are
        // drawn with the 5 of the page: 8 quads in one redrawn panel.
        ui.Make("Tap", null);
        ui.Frames(2);

        ui.Panels.Refresh();
        Assert.Equal((1, 8 * 4), (ui.Panels.Redrawn, ui.Panels.Corners.Length));

        // 20 frames of 0.01 seconds outlast the 0.05 of the effect and the 0.1 of its particles.
        // The refresh after the one that clears them must find nothing to do.
        ui.Frames(20);
        ui.Panels.Refresh();
        Assert.Equal(0, ui.Panels.Corners.Length);
        ui.Panels.Refresh();
        Assert.Equal(0, ui.Panels.Redrawn);
    }

    [GameFact]
    public void AreasFollowTheScreen()
    {
        using var ui = new TestInterface("""
            <Node path="Page">
              <Node n="Right" at="tr 20,10 100x50"/>
              <Node n="Half" at="bl 0,0 50%x100%-20"><Label n="In" at="fill 10" text="Long enough to need two lines" wraps="1"/></Node>
            </Node>
            """);
        var right = ui.Page.Find("Right")!;
        // A shift made by hand has to survive the new layout, hence the + 5 in the expected place.
        right.Transform.LocalPosition += new Vector3(5, 0, 0);

        // A wider screen keeps 720 units of height and gains width: half of it is 2560 / 1080 *
        // 360, about 853. The right area's centre lies 20 + 50 inside that edge.
        Screen.Current.Resize(2560, 1080);

        Assert.Equal(new Vector3(2560 / 1080f * 360 - 70 + 5, 325, 0), right.Transform.LocalPosition, (a, b) => (a - b).Length() < 0.01f);
        Assert.Equal(2560 / 1080f * 360 - 20, ui.Page.Find<Label>("Half/In").Width, 0.01f);

        Screen.Current.Resize(1024, 768);
        // A narrower screen keeps 1280 units of width and gains height instead: 1280 * 768 / 1024
        // = 960.
        Assert.Equal((1280, 960), (ui.Page.Get<Widget>()!.Width, ui.Page.Get<Widget>()!.Height));
    }
}
