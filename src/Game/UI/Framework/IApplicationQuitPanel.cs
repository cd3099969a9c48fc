namespace Zell.UI;

/// <summary>A panel that covers the screen. There is one at a time.</summary>
public interface IApplicationQuitPanel
{
    /// <summary>It stays open when a lost link is back. Any other panel would go on showing what was, and is opened anew.</summary>
    bool OutlivesLinks => this is not IFullScreenPanel;

    /// <summary>
    /// It stays open in a fight in which the player opens it. Any other panel closes at the next blow, so that nobody dies unseen.
    /// </summary>
    bool ServesFights => this is not IFullScreenPanel;

    /// <summary>The program ends while the panel is open.</summary>
    void AppQuit();

    /// <summary>Takes the panel off the screen.</summary>
    void CloseSelf();
}
