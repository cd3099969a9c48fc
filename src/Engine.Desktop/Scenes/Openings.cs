using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Where in a camera's picture things that open are clear.</summary>
sealed class Openings
{
    static readonly Vector4[] none = new Vector4[RenderState.MostSights];

    Vector4[] sights = none;
    Vector2 low;
    Vector2 high;

    /// <param name="view">What the camera sees.</param>
    /// <param name="size">The size of the picture.</param>
    /// <param name="isWorld">Only then does anything open.</param>
    public void Find(View view, Vector2 size, bool isWorld)
    {
        sights = isWorld && !view.IsPlain ? RenderState.Current.Sights : none;
        low = size;
        high = Vector2.Zero;
        foreach (var sight in sights)
        {
            if (sight.W == 0)
                break;

            var place = Vector4.Transform(sight.AsVector3(), view.Matrix);
            var middle = (new Vector2(place.X, place.Y) / place.W + Vector2.One) / 2 * size;
            var reach = new Vector2(sight.W * view.Zoom / place.W * size.Y * 1.1f);
            low = Vector2.Min(low, middle - reach);
            high = Vector2.Max(high, middle + reach);
        }

        low = Vector2.Max(low, Vector2.Zero);
        high = Vector2.Max(high, low);
    }

    public void Apply(ShaderProgram shader) => shader.Set("uSights", sights);

    /// <summary>Spares the device all pixels where nothing is clear, until the end of the confinement.</summary>
    public void Confine()
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)low.X, (int)low.Y, (int)(high.X - low.X) + 1, (int)(high.Y - low.Y) + 1);
    }
}
