/*
 * Tells ScrollView which axes of a move to keep; Vertical, being 0, is its default.
 */
namespace Engine;

public enum ScrollDirection
{
    Vertical,
    Horizontal,
    Both,
}
