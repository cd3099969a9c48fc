using System.Numerics;

namespace Engine;

/// <summary>How the interface lies on the screen: the pixels of a unit and the pixel on which the world's origin falls, y down.</summary>
public readonly record struct PixelView(float Scale, Vector2 Origin)
{
    /// <summary>The view of the first camera that sees the interface, or of the whole screen when there is none.</summary>
    public static PixelView Current
    {
        get
        {
            var screen = Screen.Current;
            var half = new Vector2(screen.Width, screen.Height) / 2;
            if (UIRoot.CameraOf(Layers.UI) is not { } camera)
                return new PixelView(MathF.Min(screen.Width / Widget.ReferenceSize.X, screen.Height / Widget.ReferenceSize.Y), half);

            var scale = screen.Height / (camera.OrthographicSize * 2);
            var place = camera.Transform.Position;
            return new PixelView(scale, half + new Vector2(-place.X, place.Y) * scale);
        }
    }

    public Vector2 ToPixels(Vector3 world) => Origin + new Vector2(world.X, -world.Y) * Scale;

    /// <summary>Takes points of an object to pixels.</summary>
    public Matrix3x2 Of(in Matrix4x4 m) =>
        new(m.M11 * Scale, -m.M12 * Scale, m.M21 * Scale, -m.M22 * Scale, Origin.X + m.M41 * Scale, Origin.Y - m.M42 * Scale);
}
