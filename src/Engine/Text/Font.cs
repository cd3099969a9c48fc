namespace Engine;

/// <summary>A typeface with others behind it for the letters that it lacks.</summary>
public sealed class Font(params FontFace[] faces)
{
    // Fonts never change, so all threads share them.
    static readonly Lazy<FontFace> Chinese = new(() => FontFace.BuiltIn("DroidSansFallbackFull.ttf"));
    static readonly Lazy<Font> text = new(() => new Font(FontFace.BuiltIn("RobotoCondensed-Regular.ttf"), Chinese.Value));
    static readonly Lazy<Font> bold = new(() => new Font(FontFace.BuiltIn("RobotoCondensed-Bold.ttf"), Chinese.Value));
    static readonly Lazy<Font> display = new(() => new Font(FontFace.BuiltIn("BebasNeue-Bold.otf"), Chinese.Value));
    static readonly Lazy<Font> hand = new(() => new Font(FontFace.BuiltIn("PatrickHand-Regular.ttf"), Chinese.Value));

    /// <summary>For reading.</summary>
    public static Font Text => text.Value;

    /// <summary>For captions and numbers.</summary>
    public static Font Bold => bold.Value;

    /// <summary>For headlines; capitals only.</summary>
    public static Font Display => display.Value;

    /// <summary>For what somebody in the valley has written.</summary>
    public static Font Hand => hand.Value;

    /// <summary>The part of a line's height that the em takes.</summary>
    public float EmPerLine { get; } = 1 / (faces[0].Ascent + faces[0].Descent);

    public float Ascent => faces[0].Ascent;

    /// <summary>Reads "text", "bold", "display" or "hand".</summary>
    public static bool TryParse(string name, out Font font)
    {
        font = name switch { "bold" => Bold, "display" => Display, "hand" => Hand, _ => Text };
        return name is "text" or "bold" or "display" or "hand";
    }

    /// <summary>The first typeface that has a character, and its shape there.</summary>
    public FontFace Find(int character, out Letter letter)
    {
        foreach (var face in faces)
        {
            letter = face.Find(character);
            if (letter.Glyph != 0)
                return face;
        }

        letter = faces[0].Find(character);
        return faces[0];
    }
}
