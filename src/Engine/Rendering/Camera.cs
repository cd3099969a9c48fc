using System.Numerics;

namespace Engine;

public enum CameraClear
{
    /// <summary>Begins with the sky.</summary>
    Sky,

    /// <summary>Begins with one colour.</summary>
    Color,

    /// <summary>Draws over what is there already.</summary>
    Depth,
}

/// <summary>Looks along the z axis of its object, into the window or into a texture.</summary>
[Element("Camera")]
public sealed class Camera : Component
{
    float depth;

    /// <summary>The running camera with the tag "MainCamera", or null.</summary>
    public static Camera? Main
    {
        get
        {
            var cameras = World.Current.Get<RenderList>().Cameras;
            for (var i = 0; i < cameras.Count; i++)
            {
                if (cameras[i].Object.Tag == "MainCamera")
                    return cameras[i];
            }

            return null;
        }
    }

    /// <summary>The height of the view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    public bool IsOrthographic { get; set; }

    /// <summary>Half the height of an orthographic view.</summary>
    public float OrthographicSize { get; set; } = 5;

    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 200;

    /// <summary>The layers that the camera sees.</summary>
    public int Mask { get; set; } = Layers.Everything & ~(1 << Layers.UI | 1 << Layers.Beyond);

    /// <summary>Sees the interface alone, which is not drawn with the scene.</summary>
    public bool ShowsInterface => IsOrthographic && Target is null && Mask == 1 << Layers.UI;

    public CameraClear Clear { get; set; }

    public Color Background { get; set; } = Color.Black;

    /// <summary>Where the picture goes; null for the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>The sky that this camera shows; null for that of the scene.</summary>
    public Material? Sky { get; set; }

    /// <summary>With a name here, only solid things are drawn, in their simple shapes and without lamps.</summary>
    public string ReplacementShader { get; set; } = "";

    public bool DrawsShadows { get; set; } = true;

    /// <summary>Width through height of the view; null for those of the picture.</summary>
    public float? OwnAspect { get; set; }

    /// <summary>Stands in for the view that the camera's place gives.</summary>
    public Matrix4x4? OwnView { get; set; }

    /// <summary>Stands in for the projection that the lens gives.</summary>
    public Matrix4x4? OwnProjection { get; set; }

    public float Aspect => OwnAspect ?? PixelSize.X / PixelSize.Y;

    /// <summary>Cameras draw from the lowest to the highest.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (!IsRunning)
                return;

            var list = World.Current.Get<RenderList>();
            list.Remove(this);
            list.Add(this);
        }
    }

    public Vector2 PixelSize =>
        Target is { } target ? new Vector2(target.Width, target.Height) : new Vector2(Screen.Current.Width, Screen.Current.Height);

    /// <summary>Takes points of the world to the camera: x right, y up, z ahead.</summary>
    public Matrix4x4 View
    {
        get
        {
            if (OwnView is { } own)
                return own;

            var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            return Matrix4x4.CreateTranslation(-Transform.Position) * turn;
        }
    }

    /// <summary>Takes points of the camera to the picture: x and y from -1 to 1, z from -1 near to 1 far.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            if (OwnProjection is { } own)
                return own;

            var aspect = Aspect;
            var length = Far - Near;
            if (IsOrthographic)
            {
                return new Matrix4x4(
                    1 / (OrthographicSize * aspect), 0, 0, 0,
                    0, 1 / OrthographicSize, 0, 0,
                    0, 0, 2 / length, 0,
                    0, 0, -(Far + Near) / length, 1);
            }

            var height = 1 / MathF.Tan(FieldOfView * Rotation.ToRadians / 2);
            return new Matrix4x4(
                height / aspect, 0, 0, 0, 0, height, 0, 0, 0, 0, (Far + Near) / length, 1, 0, 0, -2 * Far * Near / length, 0);
        }
    }

    /// <summary>Draws into the target now, even when switched off. Works only while the frame's pictures are drawn.</summary>
    public void Render() => RenderState.Current.Drawer?.Invoke(this);

    /// <summary>The projection with its near side moved onto a plane, which is told in the camera's own space.</summary>
    public Matrix4x4 ObliqueProjection(Vector4 plane)
    {
        var m = Projection;
        Matrix4x4.Invert(m, out var back);
        var farCorner = Vector4.Transform(new Vector4(MathF.Sign(plane.X), MathF.Sign(plane.Y), 1, 1), back);
        plane *= 2 / Vector4.Dot(plane, farCorner);
        m.M13 = plane.X - m.M14;
        m.M23 = plane.Y - m.M24;
        m.M33 = plane.Z - m.M34;
        m.M43 = plane.W - m.M44;
        return m;
    }

    /// <summary>Where a point of the world stands in the picture: x and y from 0 to 1 from the lower left, z the distance ahead.</summary>
    public Vector3 ToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var clip = Vector4.Transform(seen, Projection);
        var w = clip.W == 0 ? float.Epsilon : clip.W;
        return new Vector3(clip.X / w / 2 + 0.5f, clip.Y / w / 2 + 0.5f, seen.Z);
    }

    /// <summary>Where a point of the world stands in the picture in pixels from the lower left, z the distance ahead.</summary>
    public Vector3 ToScreen(Vector3 point) => ToViewport(point) * new Vector3(PixelSize, 1);

    /// <summary>The point of the world at a place of the picture, as far ahead as its z says.</summary>
    public Vector3 FromViewport(Vector3 place)
    {
        float x = place.X * 2 - 1, y = place.Y * 2 - 1;
        var projection = Projection;
        var depth = IsOrthographic ? 1 : place.Z;
        var seen = new Vector3(x * depth / projection.M11, y * depth / projection.M22, place.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    public Vector3 FromScreen(Vector3 pixels) => FromViewport(pixels / new Vector3(PixelSize, 1));

    /// <summary>The ray from the near side of the view through a place of the picture in pixels.</summary>
    public Ray RayThrough(Vector2 pixels)
    {
        var from = FromScreen(new Vector3(pixels, Near));
        return new Ray(from, (FromScreen(new Vector3(pixels, Near + 1)) - from).Normalized());
    }

    /// <summary>Whether a box may show in the picture: it lies beyond none of its sides.</summary>
    public bool Sees(in Bounds box)
    {
        var toPicture = View * Projection;
        var beyond = ~0;
        for (var i = 0; i < 8; i++)
        {
            var corner = box.Center + box.Extents * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
            var p = Vector4.Transform(corner, toPicture);
            beyond &= Bit(p.X < -p.W, 0) | Bit(p.X > p.W, 1) | Bit(p.Y < -p.W, 2) | Bit(p.Y > p.W, 3) | Bit(p.Z < -p.W, 4)
                | Bit(p.Z > p.W, 5);
        }

        return beyond == 0;

        static int Bit(bool isSet, int place) => isSet ? 1 << place : 0;
    }

    protected override void OnShown() => World.Current.Get<RenderList>().Add(this);

    protected override void OnHidden() => World.Current.Get<RenderList>().Remove(this);
}
