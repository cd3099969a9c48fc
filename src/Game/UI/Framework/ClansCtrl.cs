namespace Zell.UI;

/// <summary>One of the views that take turns in the clan panel.</summary>
public interface ClansCtrl
{
    void OpenSelf();

    void CloseSelf();
}
