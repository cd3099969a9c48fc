using System.Text;
using Engine.Desktop;
using Raylib_cs;

namespace Engine.Tests.Devices;

public sealed class KeyLettersTests
{
    readonly KeyLetters letters = new();

    [Theory]
    [InlineData(KeyboardKey.M, 'm', Key.M)]
    [InlineData(KeyboardKey.Semicolon, 'm', Key.M)]
    [InlineData(KeyboardKey.Y, 'z', Key.Z)]
    [InlineData(KeyboardKey.W, 'z', Key.W)]
    [InlineData(KeyboardKey.Q, 'a', Key.Q)]
    [InlineData(KeyboardKey.B, 'и', Key.B)]
    [InlineData(KeyboardKey.Two, 'é', Key.Digit2)]
    [InlineData(KeyboardKey.Tab, 'e', Key.Tab)]
    public void AKeyMeansItsLetterUnlessOneWalksWithIt(KeyboardKey key, char typed, Key meant)
    {
        Assert.Equal(meant, letters.Find(key, new Rune(typed)));
        Assert.Equal(meant, letters.Find(key, null));
    }
}
