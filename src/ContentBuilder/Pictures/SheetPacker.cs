/*
 * Packs pictures into a texture of fixed width that becomes as high as they need. Pack sorts them
 * and lets Place find a spot for each; Place raises the shared row of free heights, so every
 * choice depends on those before it. Only then is the height known, and the pixels are copied.
 */
using Engine;

namespace ContentBuilder.Pictures;

/// <summary>
/// Puts pictures on one texture, the tall ones first, each as high up as it finds room, with a gap so that none shines into its neighbour.
/// </summary>
static class SheetPacker
{
    const int Width = 2048;
    const int Gap = 2;

    public static SpriteSheet Pack(IEnumerable<Picture> pictures)
    {
        // The first free row of each column.
        var free = new int[Width];
        // ToArray is needed because Place changes the free rows: they must be final before the
        // height is taken, and a second pass would move the pictures. Names settle ties, so the
        // order of the input does not matter.
        var places = pictures.OrderByDescending(p => p.Height).ThenByDescending(p => p.Width).ThenBy(p => p.Name, StringComparer.Ordinal)
            .Select(picture => (Picture: picture, Place: Place(free, picture)))
            .ToArray();

        var height = free.Max() + Gap;
        var pixels = new byte[Width * height * 4];
        foreach (var (picture, (left, top)) in places)
            picture.CopyTo(pixels, left, top, Width);

        var texture = new Texture(Width, height, pixels);
        return new SpriteSheet(texture, [.. places.Select(place => Image(texture, place.Picture, place.Place.X, place.Place.Y))]);
    }

    static (int X, int Y) Place(int[] free, Picture picture)
    {
        var width = picture.Width + Gap;
        (int X, int Y) best = (0, int.MaxValue);
        // The width already holds the gap on the left; the further one keeps the right edge free.
        for (var x = 0; x + width + Gap <= Width; x += Gap)
        {
            var y = Largest(free.AsSpan(x, width));
            if (y < best.Y)
                best = (x, y);
        }

        // On an empty sheet a picture of 100 by 50 lies at (2, 2), and columns 0 to 101 are free
        // from row 52.
        free.AsSpan(best.X, width).Fill(best.Y + Gap + picture.Height);
        return (best.X + Gap, best.Y + Gap);
    }

    static int Largest(ReadOnlySpan<int> rows)
    {
        var largest = 0;
        foreach (var row in rows)
            largest = Math.Max(largest, row);
        return largest;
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
