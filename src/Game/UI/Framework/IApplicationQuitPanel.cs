namespace Zell.UI;

/// <summary>A panel that covers the screen. There is one at a time.</summary>
public interface IApplicationQuitPanel
{
    /// <summary>The program ends while the panel is open.</summary>
    void AppQuit();

    /// <summary>Takes the panel off the screen.</summary>
    void CloseSelf();
}
