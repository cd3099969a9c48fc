namespace Zell.UI;

/// <summary>Where notes stand between the row of buttons and the player's head, so that none covers another.</summary>
public static class NoteColumn
{
    /// <summary>In units over the middle of the screen.</summary>
    public const float Top = 303, Bottom = 84;

    /// <summary>The plate reaches beyond the text by so much, and leaves as little to the next one.</summary>
    const float Margin = 13, Gap = 4;

    /// <summary>
    /// Answers the middle of a free place: the usual one, the nearest below other notes, or else above them; null when there is none.
    /// </summary>
    /// <param name="taken">The notes that stand there.</param>
    /// <param name="usual">Where a note stands that is alone.</param>
    /// <param name="height">How high its text is.</param>
    public static float? FindRoom(List<Span> taken, float usual, float height)
    {
        var free = taken.ConvertAll(other => other.Middle - Apart(other));
        free.Sort(static (one, other) => other.CompareTo(one));
        var above = taken.ConvertAll(other => other.Middle + Apart(other));
        above.Sort();
        free.Insert(0, usual);
        free.AddRange(above);
        foreach (var place in free)
        {
            if (place + height / 2 + Margin <= Top && place - height / 2 - Margin >= Bottom
                && taken.TrueForAll(other => MathF.Abs(other.Middle - place) >= Apart(other) - 0.01f))
                return place;
        }

        return null;

        float Apart(Span other) => (height + other.Height) / 2 + 2 * Margin + Gap;
    }

    /// <param name="Middle">The middle of a note.</param>
    /// <param name="Height">How high its text is.</param>
    public readonly record struct Span(float Middle, float Height);
}
