using Engine;

namespace Zell.UI;

/// <summary>Remembers from map to map how the player walks.</summary>
public sealed class WalkingHabit
{
    public static WalkingHabit Current => World.Current.Get<WalkingHabit>();

    /// <summary>He has no use for the stick on the screen.</summary>
    public bool IsByKeys { get; private set; }

    public void Learn(TouchStick? stick)
    {
        if (stick is { IsHeld: true })
            IsByKeys = false;
        else if (stick is not null && stick.Axis != default)
            IsByKeys = true;
    }
}
