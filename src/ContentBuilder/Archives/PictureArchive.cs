using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>
/// Draws all pictures of the interface onto one sheet, so that a whole screen is drawn at once. It comes with the program, since the
/// first screens need it.
/// </summary>
public static class PictureArchive
{
    public const string Name = "pictures";

    public static void Make(ContentFolder content, ArchiveStore store, Mistakes mistakes)
    {
        store.Make(Name, [.. Outlines(content), .. Files(content)], archive =>
        {
            var text = Read(content, mistakes);
            archive.Add("Interface", SheetPacker.Pack(text.Draw()));
            return text.Used;
        });
    }

    public static SpriteSheet Draw(ContentFolder content, Mistakes mistakes) => SheetPacker.Pack(Read(content, mistakes).Draw());

    internal static PictureText Read(ContentFolder content, Mistakes mistakes)
    {
        var text = new PictureText(Outlines(content).SelectMany(Icon.ReadAll).ToDictionary(), content, content.Sink(mistakes));
        foreach (var file in Files(content))
            text.Read(file);
        return text;
    }

    static IEnumerable<string> Outlines(ContentFolder content) => content.Files("pictures", "*.icons");

    static IEnumerable<string> Files(ContentFolder content) => content.Files("pictures", "*.txt");
}
