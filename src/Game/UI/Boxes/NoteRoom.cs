using System.Numerics;

namespace Zell.UI;

/// <summary>Where a note has room over an open panel.</summary>
/// <param name="Place">Its middle, from that of the screen.</param>
/// <param name="MostWidth">After so many units its text breaks.</param>
/// <param name="FontSize">The height of its letters.</param>
/// <param name="Least">What its ground covers at least.</param>
public sealed record NoteRoom(Vector3 Place, float MostWidth, float FontSize, Vector2 Least);
