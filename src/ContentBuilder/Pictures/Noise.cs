using System.Numerics;

namespace ContentBuilder.Pictures;

/// <summary>Smooth noise from 0 to 1 that repeats after a period, so that a surface can be tiled.</summary>
static class Noise
{
    const float Fading = 0.55f;

    /// <summary>Several layers of noise, each finer and fainter than the last.</summary>
    /// <param name="x">Pixels.</param>
    /// <param name="y">Pixels.</param>
    /// <param name="period">Pixels after which the noise repeats.</param>
    /// <param name="cells">Blobs in one period of the first layer.</param>
    /// <param name="layers">How many layers there are.</param>
    /// <param name="seed">Another seed gives another noise.</param>
    /// <param name="stretchX">Squeezes the blobs sideways; below 1 it draws them out.</param>
    /// <param name="stretchY">The same upwards.</param>
    public static float At(float x, float y, int period, int cells, int layers, int seed, float stretchX = 1, float stretchY = 1)
    {
        float sum = 0, weight = 0.5f, total = 0;
        for (var layer = 0; layer < layers; layer++)
        {
            var across = Math.Max(1, (int)(cells * stretchX));
            var up = Math.Max(1, (int)(cells * stretchY));
            sum += weight * Smooth(x * across / period, y * up / period, across, up, seed + layer * 17);
            total += weight;
            weight *= Fading;
            cells *= 2;
        }

        return sum / total;
    }

    /// <summary>0 below one edge, 1 above the other, and a soft step between them.</summary>
    public static float Step(float from, float to, float value)
    {
        var part = Math.Clamp((value - from) / (to - from), 0, 1);
        return part * part * (3 - 2 * part);
    }

    /// <summary>A number from 0 to 1 that belongs to a place.</summary>
    public static float Random(Vector2 place, int seed) =>
        Random(BitConverter.SingleToInt32Bits(place.X), BitConverter.SingleToInt32Bits(place.Y), seed);

    static float Smooth(float x, float y, int periodX, int periodY, int seed)
    {
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        float partX = x - left, partY = y - low;
        partX = partX * partX * (3 - 2 * partX);
        partY = partY * partY * (3 - 2 * partY);
        var below = float.Lerp(Corner(left, low), Corner(left + 1, low), partX);
        var above = float.Lerp(Corner(left, low + 1), Corner(left + 1, low + 1), partX);
        return float.Lerp(below, above, partY);

        float Corner(int cellX, int cellY) => Random(Wrap(cellX, periodX), Wrap(cellY, periodY), seed);
    }

    static int Wrap(int value, int period) => (value % period + period) % period;

    static float Random(int x, int y, int seed)
    {
        var bits = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        bits = (bits ^ bits >> 13) * 1274126177;
        bits ^= bits >> 16;
        return (bits & 0xffffff) / 16777215f;
    }
}
