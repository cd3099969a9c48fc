using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The clipboard that all programs share.</summary>
sealed class SystemClipboard : IClipboard
{
    public string Text
    {
        // Null while it is empty or holds something else.
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
