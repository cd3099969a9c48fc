using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Where in a camera's picture things that open are clear.</summary>
sealed class Openings
{
    static readonly Vector4[] none = new Vector4[RenderState.MostSights];

    /// <summary>The middle and the reach of each in the picture, from 0 to 1.</summary>
    readonly Vector4[] discs = new Vector4[RenderState.MostSights];

    Vector4[] sights = none;
    Vector2 low;
    Vector2 high;

    /// <param name="view">What the camera sees.</param>
    /// <param name="size">The size of the picture.</param>
    /// <param name="isWorld">Only then does anything open.</param>
    public void Find(View view, Vector2 size, bool isWorld)
    {
        sights = isWorld && !view.IsPlain ? RenderState.Current.Sights : none;
        low = Vector2.One;
        high = Vector2.Zero;
        discs.AsSpan().Clear();
        for (var i = 0; i < sights.Length && sights[i].W > 0; i++)
        {
            var place = Vector4.Transform(sights[i].AsVector3(), view.Matrix);
            var middle = (new Vector2(place.X, place.Y) / place.W + Vector2.One) / 2;
            var reach = new Vector2(size.Y / size.X, 1) * (sights[i].W * view.Zoom / place.W * 1.1f);
            discs[i] = new Vector4(middle, reach.X, reach.Y);
            low = Vector2.Min(low, middle - reach);
            high = Vector2.Max(high, middle + reach);
        }

        low = Vector2.Max(low, Vector2.Zero) * size;
        high = Vector2.Max(high * size, low);
    }

    public void Apply(ShaderProgram shader) => shader.Set("uSights", sights);

    public void ApplyDiscs(ShaderProgram shader) => shader.Set("uDiscs", discs);

    /// <summary>Spares the device all pixels where nothing is clear, until the end of the confinement.</summary>
    public void Confine()
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)low.X, (int)low.Y, (int)(high.X - low.X) + 1, (int)(high.Y - low.Y) + 1);
    }
}
