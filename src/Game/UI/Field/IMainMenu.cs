namespace Zell.UI;

/// <summary>What stands around the edges of the screen while the player is about.</summary>
public interface IMainMenu : INUICtrlMsg
{
    void SetGameObjectActive(bool bShow);
}
