namespace Engine;

/// <summary>What the keys do to a text that is being written.</summary>
static class TextKeys
{
    public static readonly Key[] All =
        [Key.Left, Key.Right, Key.Home, Key.End, Key.Backspace, Key.Delete, Key.Enter, Key.A, Key.C, Key.V, Key.X];

    /// <summary>Does what a key means on its own; false when that is nothing.</summary>
    public static bool Press(TextEdit edit, Key key, bool shift)
    {
        switch (key)
        {
            case Key.Left or Key.Right:
                edit.Step(key == Key.Left, shift);
                return true;
            case Key.Home or Key.End:
                edit.MoveTo(key == Key.Home ? 0 : edit.Text.Length, shift);
                return true;
            case Key.Backspace or Key.Delete:
                edit.Delete(key == Key.Backspace);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Does what a key means together with Control; false when that is nothing.</summary>
    public static bool PressControl(TextEdit edit, Key key, bool shift, IClipboard clipboard)
    {
        switch (key)
        {
            case Key.Left or Key.Right:
                edit.StepWord(key == Key.Left, shift);
                return true;
            case Key.Backspace or Key.Delete:
                edit.DeleteWord(key == Key.Backspace);
                return true;
            case Key.A:
                edit.SelectAll();
                return true;
            case Key.C or Key.X when edit.Cursor != edit.Anchor:
                clipboard.Text = edit.Selected;
                if (key == Key.X)
                    edit.Type("");
                return true;
            case Key.V:
                edit.Type(Clean(clipboard.Text, edit.HasLines));
                return true;
            default:
                return false;
        }
    }

    /// <summary>Leaves out what can't be typed.</summary>
    static string Clean(string text, bool hasLines) =>
        string.Concat(text.Where(character => !char.IsControl(character) || (hasLines && character == '\n')));
}
