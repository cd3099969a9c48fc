using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Lets whoever lies in shallow water drift on it: on its ground nobody would find him.</summary>
sealed class Drift
{
    /// <summary>Metres of a lying body that stay under water.</summary>
    const float Draught = 0.14f;

    const float Pace = 3;

    bool isLying;
    float wanted;

    /// <summary>How high over his place he is shown, in metres.</summary>
    public float Height { get; private set; }

    /// <param name="lies">Whether he has fallen, or plays dead.</param>
    /// <param name="place">Where he lies.</param>
    public void Update(bool lies, Vector3 place)
    {
        if (lies != isLying)
            wanted = lies ? MathF.Max(Waters.DepthAt(place) - Draught, 0) : 0;
        isLying = lies;
        if (Height != wanted)
            Height = Height < wanted ? MathF.Min(Height + Pace * Time.Delta, wanted) : MathF.Max(Height - Pace * Time.Delta, wanted);
    }
}
