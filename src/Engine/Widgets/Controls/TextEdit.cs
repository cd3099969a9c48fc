namespace Engine;

/// <summary>A text that is being written: its cursor, what is selected, and what keys do to it.</summary>
sealed class TextEdit : ICopied
{
    public string Text { get; private set; } = "";

    /// <summary>The gap in which the next character goes, from 0 to the length of the text.</summary>
    public int Cursor { get; private set; }

    /// <summary>The other end of the selection; the same as the cursor when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int MaxLength { get; set; }

    public string Selected => Text[Math.Min(Cursor, Anchor)..Math.Max(Cursor, Anchor)];

    public object Copy() => MemberwiseClone();

    public void Replace(string text)
    {
        Text = text;
        Cursor = Anchor = text.Length;
    }

    /// <summary>Puts characters in the place of what is selected, as many as there is room for.</summary>
    public void Type(string typed)
    {
        int start = Math.Min(Cursor, Anchor), end = Math.Max(Cursor, Anchor);
        if (MaxLength > 0 && Text.Length - (end - start) + typed.Length > MaxLength)
        {
            var room = Math.Max(0, MaxLength - Text.Length + end - start);
            typed = typed[..(room > 0 && char.IsHighSurrogate(typed[room - 1]) ? room - 1 : room)];
        }

        Text = string.Concat(Text.AsSpan(0, start), typed, Text.AsSpan(end));
        Cursor = Anchor = start + typed.Length;
    }

    public void SelectAll()
    {
        Anchor = 0;
        Cursor = Text.Length;
    }

    public void MoveTo(int index, bool selects)
    {
        Cursor = Math.Clamp(index, 0, Text.Length);
        if (!selects)
            Anchor = Cursor;
    }

    /// <summary>Goes a character on or back, or to the end of what was selected.</summary>
    public void Step(bool back, bool selects)
    {
        if (Cursor != Anchor && !selects)
            MoveTo(back ? Math.Min(Cursor, Anchor) : Math.Max(Cursor, Anchor), false);
        else
            MoveTo(Next(back), selects);
    }

    /// <summary>Takes away what is selected, or else the character before or behind the cursor.</summary>
    public void Delete(bool back)
    {
        if (Cursor == Anchor)
            Cursor = Next(back);
        Type("");
    }

    /// <summary>The gap before or behind the next character, which may take two places of the text.</summary>
    int Next(bool back)
    {
        var next = Math.Clamp(back ? Cursor - 1 : Cursor + 1, 0, Text.Length);
        if (next > 0 && next < Text.Length && char.IsLowSurrogate(Text[next]) && char.IsHighSurrogate(Text[next - 1]))
            next += back ? -1 : 1;
        return next;
    }
}
