namespace Zell.UI;

/// <summary>A panel that covers the screen and hangs in its root's lists while it is open.</summary>
public interface IFullScreenPanel : INUICtrl, IApplicationQuitPanel
{
    void OpenSelf();
}
