/*
 * Checks how text is broken into lines, coloured and measured. Except for the growing label, the
 * tests need no world and work on a TextLayout, whose Arrange fills Letters, LineWidths and Size.
 * Letters leave out markup and line ends, and each knows its line and its index in the source
 * text, from which Lines puts the shown text together again.
 */
using System.Numerics;

namespace Engine.Tests.Widgets;

public sealed class TextTests
{
    /// <summary>
    /// A bar marks a line break. A closing tag too many shows nothing, and brackets that hold no
    /// colour are shown as they are. The Chinese case has room for four letters, but its first line
    /// takes three, as otherwise the comma would begin the second. A word too long for a line is
    /// broken between letters.
    /// </summary>
    [Theory]
    [InlineData("Ammo box", 0, "Ammo box")]
    [InlineData("[f2b441]Am[-]mo [ff0000]b[00ff0080]o[-]x[-][-]", 0, "Ammo box")]
    [InlineData("[zz0000]a[12] [", 0, "[zz0000]a[12] [")]
    [InlineData("one\ntwo\n", 0, "one|two|")]
    [InlineData("You carry 38 of 40 slots", 90, "You carry 38 of |40 slots")]
    [InlineData("a  b", 0, "a  b")]
    [InlineData("空间不足，重连失败", 64, "空间不|足，重连|失败")]
    [InlineData("Unbreakablewordofmanyletters", 60, "Unbreakab|lewordofm|anyletters")]
    public void BreaksAndColoursText(string text, float wrap, string expected)
    {
        var layout = new TextLayout();
        layout.Arrange(Font.Text, text, 16, wrap);

        Assert.Equal(expected, string.Concat(Lines(layout, text)));
        Assert.Equal(expected.Count(c => c == '|') + 1, layout.LineWidths.Length);
        Assert.Equal(16 * layout.LineWidths.Length, layout.Size.Y);
        // A wrap of 0 sets no limit.
        Assert.True(wrap == 0 || layout.Size.X <= wrap);
    }

    [GameFact]
    public void ALabelThatGrowsKeepsRoomForItsLinesInAnyWidth()
    {
        using var ui = new TestInterface("""<Label path="Page" at="300x16" wraps="1" fit="grow" text="You carry 38 of 40 slots"/>""");
        var label = ui.Page.Get<Label>()!;
        Assert.Equal(16, label.Height);

        // The height has to follow at once, without a frame.
        label.Width = 90;
        Assert.Equal(32, label.Height);
    }

    [Fact]
    public void CloseOfAColourGoesBackToTheOneBefore()
    {
        var layout = new TextLayout();
        layout.Arrange(Font.Text, "a[ff0000]b[00ff0080]c[-]d[-]e", 16);

        // Alpha stands in the highest byte and red in the lowest, so [00ff0080] becomes
        // 0x8000ff00. 0 means that no colour was given.
        Assert.Equal([0u, 0xff0000ff, 0x8000ff00, 0xff0000ff, 0], layout.Letters.ToArray().Select(letter => letter.Color));
    }

    [Fact]
    public void ForeignTextShowsItsBrackets()
    {
        var layout = new TextLayout();
        layout.Arrange(Font.Text, "[f2b441]" + Markup.Escape("[ff0000]me[-]") + ":[-] hi", 16);

        Assert.Equal("[ff0000]me[-]: hi".Length, layout.Letters.Length);
        // Letter 8 is the m after the escaped tag, and it still has the outer colour.
        Assert.Equal(0xff41b4f2, layout.Letters[8].Color);
    }

    [Fact]
    public void MeasuringAllocatesNothing()
    {
        var layout = new TextLayout();
        const string text = "You carry [d0604a]38[-] of 40 slots.\n空间不足 means it goes to the mail box until you make room.";
        // The first call may allocate room for the letters, so it stays outside the measurement.
        layout.Arrange(Font.Text, text, 19, 300);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            layout.Arrange(Font.Text, text, 19, 300);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        // Three lines of 19 make 57.
        Assert.Equal(new Vector2(293, 57), layout.Size);
    }

    static IEnumerable<string> Lines(TextLayout layout, string text)
    {
        var line = 0;
        var shown = new List<string>();
        foreach (var letter in layout.Letters)
        {
            // Adds a bar for each line begun since the last letter, so empty lines count too. The
            // loop at the end does the same for empty lines after the last letter, as in
            // "one\ntwo\n".
            for (; line < letter.Line; line++)
                shown.Add("|");
            shown.Add(text[letter.Index].ToString());
        }

        for (; line < layout.LineWidths.Length - 1; line++)
            shown.Add("|");
        return shown;
    }
}
