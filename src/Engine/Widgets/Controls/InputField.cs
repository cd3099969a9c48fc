using System.Numerics;

namespace Engine;

/// <summary>
/// Lets the player write a text, with a cursor, a selection and the clipboard. It shows the text in the first label below it.
/// </summary>
[Element("Input", typeof(Sprite), typeof(BoxCollider))]
public sealed class InputField : PointerListener
{
    const float FirstRepeat = 0.45f;
    const float NextRepeat = 0.04f;

    readonly TextEdit edit = new();
    string hint = "";
    Color textColor;
    Label? label;
    TextCursor? cursor;
    Key repeated;
    double repeatTime;
    bool isProposed;

    /// <summary>Runs after each change of the text.</summary>
    public Action? Changed { get; set; }

    /// <summary>Runs when the player ends a text with Enter.</summary>
    public Action? Submitted { get; set; }

    public string Text
    {
        get => edit.Text;
        set
        {
            if (edit.Text == (value ?? ""))
                return;

            edit.Replace(value ?? "");
            Refresh();
            Changed?.Invoke();
        }
    }

    /// <summary>What stands in the empty field.</summary>
    [Names("text")]
    public string Hint
    {
        get => hint;
        set
        {
            hint = value;
            if (label is not null)
                Refresh();
        }
    }

    /// <summary>The most characters that can be written; 0 for any number.</summary>
    public int MaxLength
    {
        get => edit.MaxLength;
        set => edit.MaxLength = value;
    }

    /// <summary>Enter begins a new line.</summary>
    public bool HasLines
    {
        get => edit.HasLines;
        set => edit.HasLines = value;
    }

    /// <summary>Shows dots in place of the letters.</summary>
    public bool IsSecret { get; set; }

    /// <summary>The player is writing, so that keys mean letters and nothing else.</summary>
    public static bool IsAnySelected => Pointer.Current.Selected.OrNull()?.Get<InputField>() is { IsOpen: true };

    /// <summary>The field takes the keys back whenever it lies open and no other field has them.</summary>
    public bool KeepsFocus { get; set; }

    /// <summary>The field to which Tab leads; null for none.</summary>
    public InputField? Next { get; set; }

    public bool IsSelected => Pointer.Current.Selected == Object;

    /// <summary>The label that shows the text.</summary>
    public Label Label => label ?? FindLabel();

    protected internal override bool TakesDrags => true;

    bool IsOpen => IsRunning && Pointer.Current.Reaches(Object);

    /// <summary>The text is only proposed: what is typed next takes its place, also after a click into it.</summary>
    public void Propose()
    {
        isProposed = true;
        edit.SelectAll();
        Refresh();
    }

    protected internal override void OnPress(bool down)
    {
        if (down && isProposed)
            Propose();
        else if (down)
            MoveCursor(IsShift());
    }

    protected internal override void OnDrag(Vector2 delta) => MoveCursor(true);

    protected internal override void OnDoubleClick()
    {
        edit.SelectWord();
        Refresh();
    }

    protected internal override void OnSelect(bool selected) => Refresh();

    protected override void OnStarted() => Refresh();

    protected override void OnFrame()
    {
        if (KeepsFocus && !IsSelected && !IsAnySelected && IsOpen)
            Pointer.Current.Select(Object);
        if (!IsSelected || !IsOpen)
            return;

        var before = edit.Text;
        var input = Input.Current;
        var isChanged = input.Typed.Length > 0 && !IsControl();
        if (isChanged)
            edit.Type(input.Typed);
        foreach (var key in TextKeys.All)
        {
            if (input.WentDown(key) || Repeats(key))
                isChanged |= Press(key);
        }

        isProposed &= !isChanged;
        if (isChanged)
            Refresh();
        if (before != edit.Text)
            Changed?.Invoke();
        if (Next is { } next && input.WentDown(Key.Tab))
            Pointer.Current.Select(next.Object);
    }

    static bool IsShift() => WasDown(Key.LeftShift) || WasDown(Key.RightShift);

    static bool IsControl() => WasDown(Key.LeftControl) || WasDown(Key.RightControl);

    /// <summary>A quick hand lets go within the frame.</summary>
    static bool WasDown(Key key) => Input.Current.IsHeld(key) || Input.Current.WentDown(key);

    bool Press(Key key)
    {
        if (repeated != key || Input.Current.WentDown(key))
        {
            repeated = key;
            repeatTime = Time.Real + FirstRepeat;
        }
        if (key == Key.Enter)
            return Enter(Input.Current.WentDown(key));

        var clipboard = Input.Current.Clipboard;
        return IsControl() ? TextKeys.PressControl(edit, key, IsShift(), clipboard) : TextKeys.Press(edit, key, IsShift());
    }

    /// <summary>A key that is held down begins many lines, but ends a text once.</summary>
    bool Enter(bool isFirst)
    {
        if (HasLines)
        {
            edit.Type("\n");
            return true;
        }

        if (isFirst)
            Submitted?.Invoke();
        return false;
    }

    /// <summary>A key that is held down acts again and again.</summary>
    bool Repeats(Key key)
    {
        if (key != repeated || !Input.Current.IsHeld(key) || Time.Real < repeatTime)
            return false;

        repeatTime = Time.Real + NextRepeat;
        return true;
    }

    void MoveCursor(bool selects)
    {
        var point = PointerTarget.ToInterface(Pointer.Current.CurrentTouch?.Position ?? Pointer.Current.LastPosition);
        var local = Label.Transform.ToLocal(new Vector3(point, 0));
        edit.MoveTo(edit.Text.Length == 0 ? 0 : cursor!.IndexAt(new Vector2(local.X, local.Y)), selects);
        Refresh();
    }

    void Refresh()
    {
        var shown = Label;
        var isEmpty = edit.Text.Length == 0;
        shown.SetPlain(isEmpty ? World.Current.Get<TextLookup>().Find(hint) : IsSecret ? new string('•', edit.Text.Length) : edit.Text);
        shown.Color = isEmpty ? textColor.WithAlpha(textColor.A / 2) : textColor;
        cursor!.Set(edit.Anchor, edit.Cursor, IsSelected);
        shown.Scrolled = IsSelected ? cursor.Follow(shown.Scrolled ?? default) : Vector2.Zero;
    }

    Label FindLabel()
    {
        label = Object.GetBelow<Label>();
        if (label is null)
        {
            label = new SceneObject("Text", Object).Add<Label>();
            Placement.TryParse("fill 12,4,12,4", out var inside);
            label.Place(inside);
        }

        label.HasMarkup = false;
        label.Wraps = HasLines;
        textColor = label.Color;
        if (label.Text.Length > 0 && hint.Length == 0)
            hint = label.Text;
        cursor = new SceneObject("Cursor", label.Object).Add<TextCursor>();
        cursor.Owner = label;
        return label;
    }
}
