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

    public bool HasLines { get; set; }

    public string Selected => Text[Math.Min(Cursor, Anchor)..Math.Max(Cursor, Anchor)];

    public object Copy() => MemberwiseClone();

    public void Replace(string text)
    {
        Text = text;
        Cursor = Anchor = text.Length;
    }

    /// <summary>
    /// Puts characters in the place of what is selected, as many as there is room for. A single line begins with no blanks: they would fill the field
    /// of a player who sees an empty one.
    /// </summary>
    public void Type(string typed)
    {
        int start = Math.Min(Cursor, Anchor), end = Math.Max(Cursor, Anchor);
        if (start == 0 && !HasLines)
            typed = typed.TrimStart();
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

    /// <summary>Goes to the beginning of the word, or of the next one.</summary>
    public void StepWord(bool back, bool selects) => MoveTo(NextWord(back), selects);

    /// <summary>Takes away what is selected, or else the rest of the word before or behind the cursor.</summary>
    public void DeleteWord(bool back)
    {
        if (Cursor == Anchor)
            Cursor = NextWord(back);
        Type("");
    }

    /// <summary>Selects the word in which the cursor stands, or what stands there between two words.</summary>
    public void SelectWord()
    {
        if (Text.Length == 0)
            return;

        var isWord = IsWord(Math.Min(Cursor, Text.Length - 1));
        int start = Math.Min(Cursor, Text.Length - 1), end = start;
        while (start > 0 && IsWord(start - 1) == isWord)
            start--;
        while (end < Text.Length && IsWord(end) == isWord)
            end++;
        Anchor = start;
        Cursor = end;
    }

    /// <summary>Takes away what is selected, or else the character before or behind the cursor.</summary>
    public void Delete(bool back)
    {
        if (Cursor == Anchor)
            Cursor = Next(back);
        Type("");
    }

    /// <summary>A sign between two letters or digits belongs to the word, as in "don't" and "0.5".</summary>
    bool IsWord(int index)
    {
        if (char.IsLetterOrDigit(Text[index]))
            return true;

        return Text[index] is '.' or '\'' && index > 0 && index + 1 < Text.Length
            && char.IsLetterOrDigit(Text[index - 1]) && char.IsLetterOrDigit(Text[index + 1]);
    }

    int NextWord(bool back)
    {
        var next = Cursor;
        if (back)
        {
            while (next > 0 && !IsWord(next - 1))
                next--;
            while (next > 0 && IsWord(next - 1))
                next--;
            return next;
        }

        while (next < Text.Length && IsWord(next))
            next++;
        while (next < Text.Length && !IsWord(next))
            next++;
        return next;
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
