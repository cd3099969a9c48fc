using System.Numerics;

namespace Engine;

/// <summary>
/// The top of a scene's interface: an area as large as the screen. The screen is 720 units high, or higher when it is narrower than the
/// size for which the interface is made, so that this always fits in.
/// </summary>
[Element("UIRoot", typeof(Widget), typeof(Panel))]
[StepOrder(-100)]
public sealed class UIRoot : Component
{
    public float ManualWidth { get; set; } = Widget.ReferenceSize.X;

    public float ManualHeight { get; set; } = Widget.ReferenceSize.Y;

    /// <summary>The height of the screen in units.</summary>
    public float ActiveHeight
    {
        get
        {
            var aspect = Screen.Current.Aspect;
            return aspect < ManualWidth / ManualHeight ? ManualWidth / aspect : ManualHeight;
        }
    }

    /// <summary>The width of the screen in units.</summary>
    public float ActiveWidth => ActiveHeight * Screen.Current.Aspect;

    /// <summary>The interface root of the scene, or null.</summary>
    public static UIRoot? Current => World.Current.Scenes.Find<UIRoot>();

    /// <summary>The first running camera that looks flat on a layer and into the window: the one that shows the interface.</summary>
    public static Camera? CameraOf(int layer)
    {
        var cameras = World.Current.Get<RenderList>().Cameras;
        for (var i = 0; i < cameras.Count; i++)
        {
            var camera = cameras[i];
            if (camera.IsOrthographic && camera.Target is null && Layers.Has(camera.Mask, layer))
                return camera;
        }

        return null;
    }

    protected override void OnCreated()
    {
        _ = Pointer.Current;
        Screen.Current.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Screen.Current.Resized -= Fit;

    void Fit()
    {
        Object.GetOrAdd<Widget>().Size = new Vector2(ActiveWidth, ActiveHeight);
        if (Object.GetBelow<Camera>() is { IsOrthographic: true } camera)
            camera.OrthographicSize = ActiveHeight / 2;
    }
}
