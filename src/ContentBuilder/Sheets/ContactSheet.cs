using ContentBuilder.Archives;

namespace ContentBuilder.Sheets;

/// <summary>Draws everything that can be seen, side by side, so that it looks as if one hand had made it.</summary>
public static class ContactSheet
{
    public static void Save(ContentFolder content, string folder, Mistakes mistakes)
    {
        Directory.CreateDirectory(folder);
        PictureSheet.Save(PictureArchive.Draw(content, mistakes), Path.Combine(folder, "pictures.png"));
    }
}
