namespace ContentBuilder.Pictures;

/// <summary>Measures on a picture how far each pixel is from where land and water meet.</summary>
sealed class ShoreLine(int width, int height)
{
    const float Aslant = 1.4f;

    /// <summary>How deep the water is at each pixel; below 0 on land.</summary>
    public float[] Depths { get; } = new float[width * height];

    /// <summary>The distances in pixels.</summary>
    public float[] Distances { get; } = new float[width * height];

    public void Measure()
    {
        Array.Fill(Distances, width);
        for (var i = 0; i < Depths.Length; i++)
            Take(i, -1);
        for (var i = Depths.Length - 1; i >= 0; i--)
            Take(i, 1);
    }

    /// <summary>Takes what the neighbours on one side know.</summary>
    void Take(int pixel, int side)
    {
        var (y, x) = Math.DivRem(pixel, width);
        From(x + side, y, 1);
        From(x, y + side, 1);
        From(x - 1, y + side, Aslant);
        From(x + 1, y + side, Aslant);

        void From(int nextX, int nextY, float way)
        {
            if (nextX < 0 || nextX >= width || nextY < 0 || nextY >= height)
                return;

            var next = nextY * width + nextX;
            var isShore = Depths[next] > 0 != Depths[pixel] > 0;
            Distances[pixel] = MathF.Min(Distances[pixel], isShore ? way / 2 : Distances[next] + way);
        }
    }
}
