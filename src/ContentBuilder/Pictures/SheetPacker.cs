using Engine;

namespace ContentBuilder.Pictures;

/// <summary>Puts pictures side by side on one texture, the tall ones first, with a gap so that none shines into its neighbour.</summary>
static class SheetPacker
{
    const int Width = 2048;
    const int Gap = 2;

    public static SpriteSheet Pack(IEnumerable<Picture> pictures)
    {
        var places = new List<(Picture Picture, int X, int Y)>();
        int x = Gap, y = Gap, rowHeight = 0;
        foreach (var picture in pictures.OrderByDescending(p => p.Height).ThenBy(p => p.Name, StringComparer.Ordinal))
        {
            if (x + picture.Width + Gap > Width)
                (x, y, rowHeight) = (Gap, y + rowHeight + Gap, 0);
            places.Add((picture, x, y));
            x += picture.Width + Gap;
            rowHeight = Math.Max(rowHeight, picture.Height);
        }

        var height = y + rowHeight + Gap;
        var pixels = new byte[Width * height * 4];
        foreach (var (picture, left, top) in places)
            picture.CopyTo(pixels, left, top, Width);

        var texture = new Texture(Width, height, pixels);
        return new SpriteSheet(texture, [.. places.Select(place => Image(texture, place.Picture, place.X, place.Y))]);
    }

    static SpriteImage Image(Texture texture, Picture picture, int x, int y) =>
        new(texture, x, y, picture.Width, picture.Height)
        {
            Name = picture.Name,
            Border = picture.Border,
            IsTiled = picture.IsTiled,
            Density = picture.Density,
        };
}
