using Engine;

namespace Zell.Scene;

/// <summary>Draws a view of its own into a texture just before the surface on its object is drawn, which then shows that texture.</summary>
public abstract class SurfaceView : Component
{
    [NotCopied] RenderTexture? m_ReflectionTexture;
    [NotCopied] Renderer? surface;

    /// <summary>The layers that the view shows.</summary>
    public int reflectLayers { get; set; } = Layers.Everything;

    /// <summary>Gives one camera the lens of another.</summary>
    public virtual void UpdateCameraModes(Camera source, Camera destination)
    {
        destination.Background = source.Background;
        destination.Near = source.Near;
        destination.Far = source.Far;
        destination.IsOrthographic = source.IsOrthographic;
        destination.OrthographicSize = source.OrthographicSize;
        destination.FieldOfView = source.FieldOfView;
        destination.OwnAspect = source.Aspect;
    }

    protected static void Show(Material material, string name, Texture picture)
    {
        if (material.GetTexture(name) != picture)
            material.Set(name, picture);
    }

    protected abstract void Draw(Camera viewer, Material material);

    protected override void OnShown()
    {
        surface = Object.Get<Renderer>();
        surface?.WillBeDrawn += OnWillBeDrawn;
    }

    protected override void OnHidden()
    {
        surface?.WillBeDrawn -= OnWillBeDrawn;
        m_ReflectionTexture?.Unload();
        m_ReflectionTexture = null;
    }

    protected RenderTexture PictureOf(string name, int size) =>
        m_ReflectionTexture ??= new RenderTexture(size, size) { Name = $"{name}{Id}", IsSmooth = false };

    /// <summary>A camera that draws only when it is told to.</summary>
    protected Camera MakeCamera(string name)
    {
        var item = new SceneObject(name);
        item.Transform.Position = Transform.Position;
        item.Transform.Rotation = Transform.Rotation;
        var camera = item.Add<Camera>();
        camera.Enabled = false;
        camera.DrawsShadows = false;
        return camera;
    }

    void OnWillBeDrawn(Camera viewer)
    {
        if (surface is { Enabled: true, Materials: [{ } material, ..] })
            Draw(viewer, material);
    }
}
