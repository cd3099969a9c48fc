/*
 * Checks how FieldUIController opens panels, holds back notices and asks for the death panel. Each
 * test builds its own HudWorld, acts on the root or the player, and reads the outcome from the
 * menu, the stick or the posted codes. Page reports its opening and closing over the message bus,
 * so the root has to react to messages that arrive while it swaps panels.
 */
using Zell.Messages;
using Zell.UI;

namespace Game.Tests.Hud;

public class FieldRootTests
{
    [GameFact]
    public void A_panel_takes_the_place_of_another_and_the_stick_stays_off()
    {
        using var hud = new HudWorld();
        var first = new Page();
        hud.Root.OpenPanel(_ => first);
        Assert.Equal((false, false), (hud.Menu.ActiveSelf, hud.Stick.Enabled));

        // IsOpen of the first page can turn false only through its CloseSelf, which also posts
        // that the menu may show again. That message must not win over the page that has just
        // opened.
        var second = new Page();
        hud.Root.OpenFullScreen(_ => second);
        Assert.Equal((false, true), (first.IsOpen, second.IsOpen));
        Assert.Equal((false, false), (hud.Menu.ActiveSelf, hud.Stick.Enabled));
        Assert.Empty(FieldUIController.ShowingPanels);

        second.CloseSelf();
        Assert.Equal((true, true), (hud.Menu.ActiveSelf, hud.Stick.Enabled));
        Assert.Null(hud.Root.FullScreenPanel);
    }

    [GameFact]
    public void Notices_wait_until_nothing_covers_the_screen()
    {
        using var hud = new HudWorld();
        List<int> shown = [];
        var isReady = false;
        hud.Root.ShowWhenFree(root =>
        {
            shown.Add(1);
            root.OpenPanel(_ => new Page());
            return true;
        });
        // While this returns false it stays at the head of the queue. The third notice therefore
        // waits behind it even after the panel is closed.
        hud.Root.ShowWhenFree(_ => isReady);
        hud.Root.ShowWhenFree(_ =>
        {
            shown.Add(3);
            return true;
        });

        hud.Frames(3);
        Assert.Equal([1], shown);
        hud.Root.CloseFullScreenPanels(true);
        hud.Frames(3);
        Assert.Equal([1], shown);
        isReady = true;
        hud.Frames(2);
        Assert.Equal([1, 3], shown);
    }

    [GameFact]
    public void The_panel_of_a_death_is_asked_for_once()
    {
        using var hud = new HudWorld();
        hud.Player.RealDeadTime = -1000;
        hud.Player.TellDeathLater(new PlayerDeadData([], 0, true));
        // Five frames leave room for a repeated request, which would show as a second PlayerDead
        // code.
        hud.Frames(5);
        Assert.Single(hud.Posted, UIMsg.MsgCode.PlayerDead);
        Assert.Null(hud.Player.PlayerDeadData);
    }

    /// <summary>A panel that does what all of them do.</summary>
    sealed class Page : NUISubController, IFullScreenPanel
    {
        public bool IsOpen { get; private set; }

        public void OpenSelf()
        {
            IsOpen = true;
            HudWorld.Post(UIMsg.MsgCode.ShowMainMenuPanel, false);
        }

        public void CloseSelf()
        {
            IsOpen = false;
            HudWorld.Post(UIMsg.MsgCode.ShowMainMenuPanel, true);
            HudWorld.Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        }

        public void AppQuit()
        {
        }
    }
}
