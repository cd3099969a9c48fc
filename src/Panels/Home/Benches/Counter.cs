using Engine;

namespace Zell.UI;

/// <summary>A button that counts once for a click, and on and on while it is held.</summary>
sealed class Counter
{
    /// <summary>Seconds from one time to the next while it is held, and for which it has to be held before that.</summary>
    const double Pace = 0.1, Patience = 0.4;

    readonly Button button;
    readonly Action count;
    bool isHeld;
    double next;

    public Counter(SceneObject root, string name, Action count)
    {
        this.count = count;
        button = root.Find<Button>(name);
        button.Pressed = Press;
        button.DraggedOut = () => isHeld = false;
    }

    public void Show(bool isShown)
    {
        button.Object.SetActive(isShown);
        isHeld &= isShown;
    }

    public void OnUpdate()
    {
        if (!isHeld || Time.Real < next)
            return;

        next = Time.Real + Pace;
        count();
    }

    void Press(bool down)
    {
        isHeld = down;
        if (!down)
            return;

        next = Time.Real + Patience;
        count();
    }
}
