/*
 * Checks that HEXToColor reads three, four, six or eight digits, with alpha 1 when left out, and
 * gives white without a # or for bad digits.
 */
using Engine;
using Zell.Character;

namespace Game.Tests.Config;

public class UtilityTests
{
    [Theory]
    [InlineData("#f00", 1, 0, 0, 1)]
    [InlineData("#f000", 1, 0, 0, 0)]
    [InlineData("#0000ff", 0, 0, 1, 1)]
    [InlineData("#00ff0000", 0, 1, 0, 0)]
    [InlineData("0000ff", 1, 1, 1, 1)]
    [InlineData("#xyz", 1, 1, 1, 1)]
    public void Colours_are_read_from_their_digits(string text, float r, float g, float b, float a) =>
        Assert.Equal(new Color(r, g, b, a), Utility.HEXToColor(text));
}
