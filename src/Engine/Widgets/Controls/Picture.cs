/*
 * Stretches one texture over the widget's area; without a texture, it draws that area only if
 * there is a material.
 */
using System.Numerics;

namespace Engine;

/// <summary>Shows a whole texture, such as the picture of a camera.</summary>
[Element("Picture")]
public sealed class Picture : Widget
{
    Texture? texture;

    public Texture? Texture
    {
        get => texture;
        set => Set(ref texture, value);
    }

    protected internal override void Draw(Painter painter)
    {
        if (texture.Missing())
        {
            if (Material.Exists())
                painter.Show(null, Low, High, default, default, Ink);
            return;
        }

        // The source corners are in texels: a 640 by 480 texture is read from 0,0 to 640,480,
        // whatever the widget's size.
        painter.Show(texture, Low, High, Vector2.Zero, new Vector2(texture.Width, texture.Height), Ink);
    }
}
