using System.Numerics;

namespace Engine.Desktop;

/// <summary>A white disc that fades towards its edge, the picture of particles without one of their own.</summary>
static class SoftDisc
{
    public static Texture Make(int size)
    {
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var place = (new Vector2(i % size, i / size) + new Vector2(0.5f)) / size * 2 - Vector2.One;
            var inside = Math.Clamp(1 - place.Length(), 0, 1);
            pixels.AsSpan(i * 4, 3).Fill(255);
            pixels[i * 4 + 3] = (byte)(inside * inside * (3 - 2 * inside) * 255);
        }

        return new Texture(size, size, pixels) { Name = "Soft disc" };
    }
}
