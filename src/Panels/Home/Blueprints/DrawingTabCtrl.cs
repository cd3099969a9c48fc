/*
 * Switches one tab between its open and closed look. A click only runs the given callback, so the
 * look changes only through OpenState and CloseState.
 */
using Engine;

namespace Zell.UI;

/// <summary>One tab of the blueprints.</summary>
public sealed class DrawingTabCtrl
{
    readonly SceneObject _TabBg;
    readonly SceneObject _TabSelect;
    readonly Sprite _TabIcon;
    readonly Label _TabLabel;

    public DrawingTabCtrl(Button tab, Action clicked)
    {
        tab.Clicked = clicked;
        _TabBg = tab.Object.Find<Sprite>("TabBg").Object;
        _TabSelect = tab.Object.Find<Sprite>("TabSelect").Object;
        _TabIcon = tab.Object.Find<Sprite>("TabIcon");
        _TabLabel = tab.Object.Find<Label>("TabLabel");
    }

    public void OpenState() => Show(true);

    public void CloseState() => Show(false);

    /// <summary>
    /// Exactly one of the two backgrounds is switched on, and icon and label share one colour.
    /// </summary>
    void Show(bool isOpen)
    {
        _TabBg.SetActive(!isOpen);
        _TabSelect.SetActive(isOpen);
        _TabIcon.Color = _TabLabel.Color = TabInk.Of(isOpen);
    }
}
