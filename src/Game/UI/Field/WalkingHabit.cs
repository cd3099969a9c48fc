using Engine;

namespace Zell.UI;

/// <summary>Remembers how the player walks: by keys, until he takes hold of the stick on the screen or asks for it in the settings.</summary>
public sealed class WalkingHabit
{
    const string StickKey = "stick";

    bool isByStick;

    public static WalkingHabit Current => World.Current.Get<WalkingHabit>();

    /// <summary>He wants the stick on the screen, whatever he walks with.</summary>
    public bool KeepsStick
    {
        get => Settings.Current.GetInt(StickKey) != 0;
        set => Settings.Current.Set(StickKey, value ? 1 : 0);
    }

    /// <summary>He has no use for the stick.</summary>
    public bool IsByKeys => !isByStick && !KeepsStick;

    public void Learn(TouchStick? stick)
    {
        if (stick is { IsHeld: true })
            isByStick = true;
        else if (stick is not null && stick.Axis != default)
            isByStick = false;
    }
}
