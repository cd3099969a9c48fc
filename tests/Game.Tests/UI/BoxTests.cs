/*
 * Checks the message boxes, pop-up notes and item tooltips of the interface against a PanelWorld
 * that each test creates and disposes. A test opens a panel or posts a message, runs simulated
 * frames, presses a place or a named button, and then looks objects up by their path below the
 * screen. Frames come between the steps because panels take time to appear, fade and be removed.
 * Distances count from the middle of a 1280 by 720 screen, so (-600, 300) lies near its upper left
 * corner.
 */
using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Game.Tests.UI;

public class BoxTests
{
    /// <summary>
    /// A price of 0 must offer btn_yes and a price above 0 btn_buy, both answering "yes". The row
    /// with an empty button name presses beside the box instead, which has to count as "no".
    /// </summary>
    [GameTheory]
    [InlineData(0, "btn_yes", "yes")]
    [InlineData(30, "btn_buy", "yes")]
    [InlineData(0, "btn_no", "no")]
    [InlineData(0, "", "no")]
    public void A_box_tells_what_was_pressed_and_fades_away(int price, string button, string expected)
    {
        using var panels = new PanelWorld();
        var box = new NMessageBoxYesNo(UIUtiliy.Open(PathDef.CommonGroup.MsgBoxYesNo, panels.Screen)!, price);
        List<string> answers = [];
        box.Show("Well?", () => answers.Add("yes"), () => answers.Add("no"));
        // The panel has to be listed as soon as Show returns, before a single frame has run.
        Assert.Contains(NetGuideConst.MsgBoxYesNo, FieldUIController.ShowingPanels);
        panels.World.Frames(20);
        Assert.Equal((price == 0, price > 0),
            (panels.Seen("MsgBoxYesNo(Clone)/MsgBox/btn_yes") is not null, panels.Seen("MsgBoxYesNo(Clone)/MsgBox/btn_buy") is not null));

        if (button.Length > 0)
            panels.Click($"MsgBoxYesNo(Clone)/MsgBox/{button}");
        else
            panels.ClickAt(-600, 300);
        // The same button is pressed again while the box is still fading. One entry in the list of
        // answers then proves that the second press was ignored.
        if (button.Length > 0)
            panels.Click($"MsgBoxYesNo(Clone)/MsgBox/{button}");
        Assert.Equal([expected], answers);
        panels.World.Frames(20);
        Assert.Null(panels.Screen.Find("MsgBoxYesNo(Clone)"));
        Assert.Empty(FieldUIController.ShowingPanels);
    }

    [GameTheory]
    [InlineData(1)]
    [InlineData(40)]
    public void A_question_has_room_above_it_and_before_the_buttons(int sentences)
    {
        const float Margin = 24;
        using var panels = new PanelWorld();
        var root = UIUtiliy.Open(PathDef.CommonGroup.MsgBoxYesNo, panels.Screen)!;
        // Forty sentences of 17 characters make 680 characters, enough to wrap over many lines,
        // while one sentence covers the short case.
        new NMessageBoxYesNo(root).Show(string.Concat(Enumerable.Repeat("Shall they come? ", sentences)), null);
        panels.World.Frames(20);
        var box = root.Find<Widget>("MsgBox");
        var text = root.Find<Label>("MsgBox/txt_content");
        var button = root.Find<Widget>("MsgBox/btn_yes");
        // The text and the button are both children of MsgBox, so their local heights can be
        // compared directly. The text reaches half its printed height above and below its middle:
        // with a middle of 30 and a height of 40 it spans 10 to 50.
        var middle = text.Transform.LocalPosition.Y;
        var half = text.PrintedSize.Y / 2;
        Assert.True(middle + half < box.High.Y - Margin);
        Assert.True(middle - half > button.Transform.LocalPosition.Y + button.High.Y + Margin);
    }

    [GameTheory]
    [InlineData(UINetMsgData.code_selectRole_empty)]
    [InlineData(UINetMsgData.code_udp_disconnected)]
    public void News_of_the_connection_hide_the_wait_and_share_one_box(int code)
    {
        using var panels = new PanelWorld();
        // The second round shows that a box which was closed can come back with a new text.
        foreach (var text in new[] { "first", "second" })
        {
            PanelWorld.Post(UIMsg.MsgCode.NetWait, true);
            PanelWorld.Post(UIMsg.MsgCode.NetMessage, new UINetMsgData(code, "", text));
            // No frame has run since the posts, so the message must be handled, and the wait
            // hidden, before Post returns.
            Assert.Null(panels.Seen("NetWait(Clone)"));
            Assert.Equal(text, panels.TextOf("MsgBoxYes(Clone)/MsgBox/txt_content"));
            panels.World.Frames(20);
            // Unlike the box with two answers, this one must survive a press beside it and go only
            // by its button.
            panels.ClickAt(-600, 300);
            Assert.NotNull(panels.Seen("MsgBoxYes(Clone)"));
            panels.Click("MsgBoxYes(Clone)/MsgBox/btn_yes");
            panels.World.Frames(20);
            Assert.Null(panels.Seen("MsgBoxYes(Clone)"));
        }
    }

    [GameFact]
    public void A_long_note_takes_two_lines_and_keeps_its_letters()
    {
        using var panels = new PanelWorld();
        var once = HeightOf("Rope, good for a boat");
        Assert.Equal(2 * once, HeightOf("Phone token, good for a call once you have a transmitter"), 1f);

        float HeightOf(string text) =>
            UIPopUpMessage.ShowCollectTipMsg(panels.Screen, Vector3.Zero, text, Vector3.Zero, false).Find<Label>("txt_content").PrintedSize.Y;
    }

    [GameFact]
    public void The_seconds_of_a_reconnect_run_down_and_begin_anew()
    {
        using var panels = new PanelWorld();
        // With a bare placeholder as its text the label shows nothing but the number, so it can be
        // compared as it is.
        PanelWorld.Texts.StringTable["msg_box_udp_reconnecting"] = "{0}";
        PanelWorld.Post(UIMsg.MsgCode.ShowMapReconnecting, true);
        List<string> shown = [];
        // Each round reads the label first and then lets one second pass. The 18 readings are
        // therefore 15 down to 0, which is 16 of them, and then 15 and 14 of the next run.
        for (var i = 0; i < 18; i++)
        {
            shown.Add(panels.TextOf("MapReconecting(Clone)/txt_content"));
            panels.World.Frames(1, 1);
        }

        Assert.Equal([.. Enumerable.Range(0, 16).Select(passed => $"{15 - passed}"), "15", "14"], shown);
    }

    /// <summary>
    /// The expected edge lies 20 from the finger: to its right for x = 100 (120), to its left for x
    /// = 1200 (1180), where the note would otherwise leave the screen. The height of 715 tries the
    /// upper border.
    /// </summary>
    [GameTheory]
    [InlineData(100, 300, 120)]
    [InlineData(1200, 300, 1180)]
    [InlineData(600, 715, 620)]
    public void The_note_about_an_item_stays_on_the_screen_beside_the_finger(float x, float y, float edge)
    {
        using var panels = new PanelWorld();
        UIItemToolTipManager.ReCreatUIToolTip(
            "Crowbar;Opens most things.", new Vector3(x, y, 0), PathDef.CommonGroup.UIItemTip, 0, true, 2);
        panels.World.Frames(20);
        var ground = panels.Screen.Find<Sprite>("UIItemTip(Clone)/Bg");
        // Positions count from the middle of the screen, so half its size is added to compare them
        // with the finger's pixels.
        var place = ground.Transform.Position + new Vector3(640, 360, 0);
        Assert.Equal(edge, x < 1000 ? place.X - ground.Width / 2 : place.X + ground.Width / 2, 1f);
        Assert.InRange(place.Y, ground.Height, 720);
        Assert.True(Tooltip.IsShown);

        // Thirty frames of 0.1 make three seconds, after which the note must have gone by itself.
        panels.World.Frames(30, 0.1f);
        Assert.False(Tooltip.IsShown);
    }

    [GameTheory]
    [InlineData("Slot", true)]
    [InlineData("Elsewhere", false)]
    public void A_press_hides_the_note_unless_it_meets_something_that_shows_one(string name, bool stays)
    {
        using var panels = new PanelWorld();
        panels.Root.AddCtrl(new SlotPanel());
        // The object sits in the middle, where the press lands, and differs between the rows only
        // in its name. It needs the UI layer, because the camera of PanelWorld sees no other.
        var slot = new SceneObject(name, panels.Screen) { Layer = Layers.UI };
        slot.Add<BoxCollider>().Size = new Vector3(100, 100, 1);
        slot.Add<Widget>().Size = new Vector2(100);
        UIItemToolTipManager.ReCreatUIToolTip("Crowbar;Opens most things.", default, PathDef.CommonGroup.UIItemTip, 0, false, 0);
        panels.World.Frames(20);
        panels.ClickAt(0, 0);
        Assert.Equal(stays, Tooltip.IsShown);
    }

    sealed class SlotPanel : NUISubController
    {
        /// <summary>
        /// Registers the one name whose objects keep a tooltip open when pressed.
        /// </summary>
        public SlotPanel() => ItemTipsSlots.Add("Slot");
    }
}
