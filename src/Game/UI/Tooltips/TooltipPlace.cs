using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Sizes and places notes beside the finger.</summary>
public static class TooltipPlace
{
    const float BelowFinger = 30;

    /// <summary>The width at which lines are broken.</summary>
    const float Widest = 320;

    /// <summary>The pixels of a unit of the interface.</summary>
    public static float Scale => PixelView.Current.Scale;

    /// <summary>The pixel at which the note about a widget stands.</summary>
    public static Vector3 Beside(SceneObject widget)
    {
        var pixel = PixelView.Current.ToPixels(widget.Transform.Position);
        return new Vector3(pixel.X, Screen.Current.Height - pixel.Y - BelowFinger, 0);
    }

    /// <summary>Makes the body as large as its text, and at least as wide as the headline.</summary>
    internal static Vector2 Fit(Label label, Label? header)
    {
        label.Width = Widest;
        var scale = label.Transform.LocalScale;
        var size = Vector2.Max(label.PrintedSize, new Vector2(header?.PrintedSize.X ?? 0, 0)) * new Vector2(scale.X, scale.Y);
        return label.Size = new Vector2(MathF.Round(size.X), MathF.Round(size.Y));
    }

    internal static void Put(SceneObject note, Vector3 pixels)
    {
        if (UIRoot.CameraOf(note.Layer) is { } camera)
            note.Transform.Position = camera.FromScreen(pixels) with { Z = 0 };
    }
}
