using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Finds the key that the player means on a keyboard of any country. The window library names a key by its place on an American one, where the
/// M of a French one is a semicolon; but it tells what letter was typed with it. Only the keys to walk with stay in their places.
/// </summary>
public sealed class KeyLetters
{
    readonly Dictionary<KeyboardKey, Key> known = [];

    /// <param name="typed">The one letter typed in the moment in which this key alone went down; null when that isn't certain.</param>
    public Key Find(KeyboardKey key, Rune? typed)
    {
        var place = KeyNames.Find(key);
        if (key is < KeyboardKey.Apostrophe or > KeyboardKey.Grave || IsForWalking(place))
            return place;

        if (typed is { IsAscii: true } letter && Rune.IsLetter(letter))
            known[key] = Key.A + (Rune.ToUpperInvariant(letter).Value - 'A');
        return known.TryGetValue(key, out var named) && !IsForWalking(named) ? named : place;
    }

    static bool IsForWalking(Key key) => key is Key.W or Key.A or Key.S or Key.D;
}
