namespace Zell.UI;

/// <summary>What stands open on the way to the login: one thing at a time.</summary>
public interface ILoginPopup
{
    void DestroySelf();
}
