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
                painter.Show(null, Low, High, default, default, Color);
            return;
        }

        // Cameras draw from the bottom up.
        float top = texture is RenderTexture ? texture.Height : 0, bottom = texture.Height - top;
        painter.Show(texture, Low, High, new Vector2(0, top), new Vector2(texture.Width, bottom), Color);
    }
}
