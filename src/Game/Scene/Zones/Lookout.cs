using Engine;
using Zell.Character;

namespace Zell.Scene;

/// <summary>
/// A place from which one sees far: while the player stands there in peace, the view of its <see cref="CameraTrigger"/> holds.
/// </summary>
[Element("Lookout")]
public sealed class Lookout : Component, ITriggerListener
{
    bool isVisited;
    bool isShown;

    public void OnEntered(Collider other) => isVisited |= other.Object.Tag == "Player";

    public void OnLeft(Collider other) => isVisited &= other.Object.Tag != "Player";

    protected override void OnFrame()
    {
        var shows = isVisited && !Danger.Current.IsNear;
        if (shows == isShown || Object.Get<CameraTrigger>() is not { } view)
            return;

        isShown = shows;
        if (shows)
            view.ApplyParameter();
        else
            view.Resume();
    }
}
