using Engine;

namespace Zell.Scene;

/// <summary>A place from which one sees far: the view of its <see cref="CameraTrigger"/> holds while the player stands there.</summary>
[Element("Lookout")]
public sealed class Lookout : Component, ITriggerListener
{
    public void OnEntered(Collider other)
    {
        if (other.Object.Tag == "Player")
            Object.Get<CameraTrigger>()?.ApplyParameter();
    }

    public void OnLeft(Collider other)
    {
        if (other.Object.Tag == "Player")
            Object.Get<CameraTrigger>()?.Resume();
    }
}
