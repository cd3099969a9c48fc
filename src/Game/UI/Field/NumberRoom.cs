using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Finds rising numbers a place at which neither another number nor the target's plate is in their way.</summary>
public sealed class NumberRoom
{
    /// <summary>Seconds after which a number has risen out of the way of the next one.</summary>
    const float Fresh = 0.45f;

    /// <summary>Metres that a digit takes across the picture, a number leaves free there, and takes up it.</summary>
    const float Digit = 0.25f, Gap = 0.12f, Height = 0.42f;

    /// <summary>A number that starts so near to this place below the plate would rise behind it. Metres across and up the picture.</summary>
    static readonly Vector2 belowPlate = new(0, -0.05f), plateReach = new(1.1f, 0.65f);

    /// <summary>The places that are tried in turn, in numbers outwards and up.</summary>
    static readonly Vector2[] tries = [new(0, 0), new(0, -1), new(1, 0), new(1, -1), new(0, -2), new(1, -2), new(2, -1), new(2, 0)];

    readonly (Vector3 Place, float Width, double Until)[] taken = new (Vector3, float, double)[12];
    int next;

    public static NumberRoom Current => World.Current.Get<NumberRoom>();

    /// <summary>The place in the world over which the target's plate floats; null without one.</summary>
    public Vector3? Plate { get; set; }

    /// <summary>The free place nearest to the wanted one, which is the answer when all are taken.</summary>
    /// <param name="wanted">Where the number would start if it were alone.</param>
    /// <param name="outwards">Across the picture, away from the number's unit.</param>
    /// <param name="up">Up the picture.</param>
    /// <param name="digits">How long it is.</param>
    public Vector3 Take(Vector3 wanted, Vector3 outwards, Vector3 up, int digits)
    {
        var found = wanted;
        var width = digits * Digit + Gap;
        foreach (var step in tries)
        {
            var place = wanted + outwards * (step.X * width) + up * (step.Y * Height);
            if (!IsFree(place, outwards, up, width))
                continue;

            found = place;
            break;
        }

        taken[next] = (found, width, Time.Now + Fresh);
        next = (next + 1) % taken.Length;
        return found;
    }

    bool IsFree(Vector3 place, Vector3 outwards, Vector3 up, float width)
    {
        const float Touching = 0.95f;
        foreach (var other in taken)
        {
            if (other.Until > Time.Now && IsWithin(Seen(place - other.Place), new Vector2((width + other.Width) / 2, Height) * Touching))
                return false;
        }

        return Plate is not { } plate || !IsWithin(Seen(place - plate) - belowPlate, plateReach);

        Vector2 Seen(Vector3 way) => new(Vector3.Dot(way, outwards), Vector3.Dot(way, up));
    }

    static bool IsWithin(Vector2 way, Vector2 reach) => MathF.Abs(way.X) < reach.X && MathF.Abs(way.Y) < reach.Y;
}
