using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Water that runs off when a room is opened.</summary>
[Element("Drain")]
public sealed class Drain : Component
{
    /// <summary>How far it sinks, in metres, and how fast.</summary>
    const float Depth = 1.2f, Speed = 0.2f;

    float sunk;

    /// <summary>The player has seen the water stand.</summary>
    bool hasStood;

    public MapSubRoom? Room { get; set; }

    protected override void OnStarted() => Room?.HoldsWater = true;

    protected override void OnFrame()
    {
        if (Room is not { Opened: true })
        {
            hasStood = true;
            return;
        }

        var step = hasStood ? Time.Delta * Speed : Depth;
        sunk += step;
        Transform.LocalPosition -= Vector3.UnitY * step;
        if (sunk >= Depth)
            Object.SetActive(false);
    }
}
