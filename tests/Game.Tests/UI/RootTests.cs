/*
 * Drives the UI root through posted messages, passing frames, keys and clicks, and checks which
 * panels then stand in the scene. Each test creates its own PanelWorld before it posts, since Post
 * is static and names no world, and disposes it at the end. Some reactions are checked straight
 * after the post, while those that take time, such as timeouts and queued notes, get frames first.
 * Child and Cover are small recorders that are handed to the root to show what it calls, how often
 * and in which order.
 */
using Engine;
using Zell;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.UI;

public class RootTests
{
    [GameFact]
    public void A_wait_without_end_is_given_up_and_told()
    {
        using var panels = new PanelWorld();
        PanelWorld.Post(UIMsg.MsgCode.NetWait, true);
        panels.World.Frames(14, 1);
        // The second request neither closes the panel nor adds an end of its own: after 28 units
        // of time it still stands, and the 4 half steps below bring it past its limit.
        PanelWorld.Post(UIMsg.MsgCode.NetWait, true);
        panels.World.Frames(14, 1);
        Assert.NotNull(panels.Seen("NetWait(Clone)"));

        // The exact comparison below covers only what the timeout itself posts, so earlier
        // messages have to go first.
        panels.Posted.Clear();
        panels.World.Frames(4, 0.5f);
        Assert.Null(panels.Seen("NetWait(Clone)"));
        Assert.Equal([UIMsg.MsgCode.ShowTipMsg, UIMsg.MsgCode.NetGameFileVerified], panels.Posted);
        Assert.Equal("That took too long. Try again.", panels.TextOf("UITipBoxMessage(Clone)/txt_content"));
    }

    [GameFact]
    public void A_note_that_is_repeated_stands_there_once()
    {
        using var panels = new PanelWorld();
        // The repeats alternate, so comparing a new note with just the latest one would not be
        // enough to pass.
        foreach (var note in (string[])["Letters wait.", "The dog is hurt.", "Letters wait.", "The dog is hurt."])
        {
            PanelWorld.Post(UIMsg.MsgCode.ShowTipMsg, note);
            panels.World.Frames(2, 0.1f);
        }

        // Seen yields a single note, so its siblings of the same name are gathered to reveal
        // duplicates.
        var notes = panels.Seen("UITipBoxMessage(Clone)")!.Parent!.Children.Where(item => item.Name == "UITipBoxMessage(Clone)");
        Assert.Equal(["Letters wait.", "The dog is hurt."], notes.Select(note => note.Find<Label>("txt_content").Text));
    }

    [GameFact]
    public void Notes_that_come_together_cover_neither_each_other_nor_what_stands_around()
    {
        const string Long = "Nobody has mended the fence since the water went down, and tonight somebody will find the gap in it.";
        using var panels = new PanelWorld();
        foreach (var note in (string[])["Letters wait.", Long, "The dog is hurt.", "The lamp is out.", "The stove is cold."])
        {
            PanelWorld.Post(UIMsg.MsgCode.ShowTipMsg, note);
            panels.World.Frames(1, 0.1f);
        }

        // Five notes were posted, but three stand at once; the last two wait for room.
        Assert.Equal(["Letters wait.", Long, "The dog is hurt."], Shown());

        // What tells of danger doesn't wait; the others do.
        PanelWorld.Post(UIMsg.MsgCode.ShowTipMsg, "They come.", true);
        panels.World.Frames(1, 0.1f);
        Assert.Contains("They come.", Shown());
        // 30 steps of 0.1 give the waiting notes time to move up, down to the last one posted.
        panels.World.Frames(30, 0.1f);
        Assert.Contains("The stove is cold.", Shown());

        // Returns the texts on screen and checks the layout on the way, so each call also proves
        // that nothing overlaps at that moment.
        List<string> Shown()
        {
            var notes = panels.Seen("UITipBoxMessage(Clone)")!.Parent!.Children.Where(item => item.Name == "UITipBoxMessage(Clone)").ToList();
            var plates = notes.Select(note => WidgetBounds.Of(note)).OrderBy(plate => plate.Low.Y).ToList();
            // Sorted by lower edge, it is enough to compare neighbours: each plate must end where
            // the next begins or before. Touching edges are allowed.
            Assert.All(plates.Zip(plates.Skip(1)), pair => Assert.True(pair.First.High.Y <= pair.Second.Low.Y));
            // With the order and gaps checked above, the bounds of the first and last plate hold
            // the whole stack between 60 and 305.
            Assert.InRange(plates[0].Low.Y, 60, 720);
            Assert.InRange(plates[^1].High.Y, 0, 305);
            return [.. notes.Select(note => note.Find<Label>("txt_content").Text)];
        }
    }

    [GameFact]
    public void When_the_last_try_to_reconnect_fails_the_countdown_gives_way_to_a_question()
    {
        using var panels = new PanelWorld();
        PanelWorld.Post(UIMsg.MsgCode.ShowMapReconnecting, true);
        Assert.NotNull(panels.Seen("MapReconecting(Clone)"));
        // No frame passes between the post and the checks, so the swap from countdown to question
        // has to happen within the post.
        PanelWorld.Post(UIMsg.MsgCode.NetReconnectFail);
        Assert.Null(panels.Seen("MapReconecting(Clone)"));
        Assert.NotNull(panels.Seen("MsgBoxYesNo(Clone)"));
    }

    [GameFact]
    public void Children_may_come_and_go_while_they_are_told_something()
    {
        using var panels = new PanelWorld();
        List<string> told = [];
        Child last = new("last", _ => told.Add("last")), late = new("late", _ => told.Add("late"));
        // The callback gets the child as self, because a lambda may not use the variable that its
        // own creation is still assigning.
        var leaving = new Child("leaving", self =>
        {
            told.Add("leaving");
            // Removing itself in the middle of the round must not make the root skip "last", the
            // child behind it.
            PanelWorld.Post(UIMsg.MsgCode.UnRegisterCtrl, self);
            panels.Root.AddCtrl(late);
        });
        panels.Root.AddCtrl(leaving);
        panels.Root.AddCtrl(last);
        PanelWorld.Post(UIMsg.MsgCode.RefreshChatMsg);
        // "late" joined during the round and is still told in it, after those that were there
        // before.
        Assert.Equal(["leaving", "last", "late"], told);

        told.Clear();
        PanelWorld.Post(UIMsg.MsgCode.RefreshChatMsg);
        // "leaving" is gone, so it adds nothing this time, and "late" is told once, which shows it
        // was registered once.
        Assert.Equal(["last", "late"], told);
    }

    [GameFact]
    public void A_panel_that_goes_with_its_scene_is_told_to_stop_listening()
    {
        using var panels = new PanelWorld();
        var store = new Cover("store");
        panels.Root.OpenPanel(_ => store);
        panels.Root.Object.DestroyNow();
        // Destroying the root's object disposes the panel but doesn't call CloseSelf, hence the
        // count of 0.
        Assert.Equal((true, 0), (store.IsDisposed, store.Closed));
    }

    [GameFact]
    public void One_panel_covers_the_screen_at_a_time_and_may_take_itself_away()
    {
        using var panels = new PanelWorld();
        // The names carry the arguments, so a swapped tab and sub tab would show: 4 and 2 must
        // become "store 4.2".
        PanelRegistry.Current.Store = (_, tab, subTab) => new Cover($"store {tab}.{subTab}");
        PanelRegistry.Current.MapInfo = (_, map) => new Cover($"map {map}");
        PanelWorld.Post(UIMsg.MsgCode.OnOpenStore, 4, 2);
        var store = Assert.IsType<Cover>(panels.Root.Covering);
        Assert.Equal(("store 4.2", 1, 0), (store.Name, store.Opened, store.Closed));

        PanelWorld.Post(UIMsg.MsgCode.PromtSyncMapOpen, 5000);
        Assert.Equal(("map 5000", 1), (((Cover)panels.Root.Covering!).Name, store.Closed));
        // The store was already replaced by the map. Its late sign-off must not take away the
        // panel that covers the screen now.
        PanelWorld.Post(UIMsg.MsgCode.UnRegisterCtrl, store);
        Assert.NotNull(panels.Root.Covering);
        PanelWorld.Post(UIMsg.MsgCode.UnRegisterCtrl, panels.Root.Covering);
        Assert.Null(panels.Root.Covering);

        var data = NetData.Instance.NetStoreData = new NetStoreData(1);
        data.StoreTabType = 3;
        // At 1 the message opens nothing, at 2 it opens the tab from StoreTabType with sub tab 0.
        // The 1 has to come first, since an open "store 3.0" would fail its check.
        foreach (var answers in new[] { 1, 2 })
        {
            data.IsAllRefreshAtPanelAwake = answers;
            PanelWorld.Post(UIMsg.MsgCode.HaveGetAllInfoByServer);
            Assert.Equal(answers == 2, panels.Root.Covering is Cover { Name: "store 3.0" });
        }
    }

    [GameFact]
    public void A_sticky_note_stays_until_the_next_one()
    {
        using var panels = new PanelWorld();
        PanelWorld.Post(UIMsg.MsgCode.ShowTipMsgAlways, "The line is poor tonight.");
        panels.World.Frames(300, 0.1f);
        Assert.Equal("The line is poor tonight.", panels.TextOf("UITipBoxAlways(Clone)/txt_content"));
        // The same message without a text takes the note away, again without a frame in between.
        PanelWorld.Post(UIMsg.MsgCode.ShowTipMsgAlways);
        Assert.Null(panels.Seen("UITipBoxAlways(Clone)"));
    }

    [GameFact]
    public void The_back_key_of_a_phone_asks_and_takes_the_question_back()
    {
        using var panels = new PanelWorld();
        var left = 0;
        Device.Current.Quit = () => left++;
        Device.Current.Kind = DeviceKind.Android;
        // The first press asks, the second withdraws the question, and the third brings it back so
        // that there is a yes button to click.
        foreach (var isAsked in new[] { true, false, true })
        {
            Input.Current.KeyDown(Key.Escape);
            panels.World.Frames(1);
            // The key is released before the next round, so each round counts as a new press.
            Input.Current.KeyUp(Key.Escape);
            panels.World.Frames(20);
            Assert.Equal(isAsked, panels.Seen("MsgBoxYesNo(Clone)") is not null);
        }

        panels.Click("MsgBoxYesNo(Clone)/MsgBox/btn_yes");
        Assert.Equal(1, left);
    }

    [GameFact]
    public void Closing_the_window_asks_while_somebody_else_plays_here_and_once_more_is_an_answer()
    {
        using var panels = new PanelWorld();
        Assert.True(panels.Root.MayClose());
        panels.World.World.Get<ClientConfig>().PlayersHere = () => ["Ben"];
        Assert.False(panels.Root.MayClose());
        panels.World.Frames(20);
        Assert.Contains("Ben", panels.TextOf("MsgBoxYesNo(Clone)/MsgBox/txt_content"), StringComparison.Ordinal);
        panels.Click("MsgBoxYesNo(Clone)/MsgBox/btn_no");
        // After a no the next attempt has to ask again. Only a further attempt, made while that
        // question is open, counts as consent.
        Assert.False(panels.Root.MayClose());
        Assert.True(panels.Root.MayClose());
    }

    [GameFact]
    public void Gold_is_not_offered_while_nobody_can_pay()
    {
        using var panels = new PanelWorld();
        GameDefine.IsBlockedPay = true;
        PanelWorld.Post(UIMsg.MsgCode.BuyGoldPrompt);
        Assert.Null(panels.Seen("MsgBoxYesNo(Clone)"));
    }

    /// <summary>
    /// Reacts to RefreshChatMsg alone, so the UnRegisterCtrl that a child posts from its own
    /// callback can't run a callback again or add to the list.
    /// </summary>
    sealed class Child(string name, Action<Child> told) : INUICtrlMsg
    {
        public override string ToString() => name;

        public void ProcessMsg(UIMsg msg)
        {
            if (msg.Code == UIMsg.MsgCode.RefreshChatMsg)
                told(this);
        }

        public void OnUpdate() { }
    }

    /// <summary>
    /// Counts calls instead of setting flags, so a panel opened or closed twice fails a test as
    /// surely as one that was forgotten.
    /// </summary>
    sealed class Cover(string name) : IFullScreenPanel, IDisposable
    {
        public bool IsDisposed { get; private set; }

        public string Name => name;

        public int Opened { get; private set; }

        public int Closed { get; private set; }

        public void OpenSelf() => Opened++;

        public void CloseSelf() => Closed++;

        public void AppQuit() { }

        public void OnUpdate() { }

        public void Dispose() => IsDisposed = true;
    }
}
