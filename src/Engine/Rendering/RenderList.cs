namespace Engine;

/// <summary>The running renderers, cameras and lights, for the drawing device to walk through.</summary>
public sealed class RenderList
{
    readonly List<Renderer> renderers = [];
    readonly List<Camera> cameras = [];
    readonly List<Light> lights = [];

    public IReadOnlyList<Renderer> Renderers => renderers;

    public IReadOnlyList<Camera> Cameras => cameras;

    public IReadOnlyList<Light> Lights => lights;

    /// <summary>The same lists for the drawing device, which walks them several times a frame.</summary>
    internal List<Renderer> AllRenderers => renderers;

    internal List<Camera> AllCameras => cameras;

    internal List<Light> AllLights => lights;

    /// <summary>Grows whenever a renderer comes or goes.</summary>
    public int Version { get; private set; }

    internal void Add(Renderer renderer)
    {
        renderer.ListIndex = renderers.Count;
        renderers.Add(renderer);
        Version++;
    }

    internal void Remove(Renderer renderer)
    {
        var last = renderers[^1];
        renderers[renderer.ListIndex] = last;
        last.ListIndex = renderer.ListIndex;
        renderers.RemoveAt(renderers.Count - 1);
        Version++;
    }

    internal void Add(Camera camera)
    {
        var place = cameras.FindIndex(other => other.Depth > camera.Depth);
        cameras.Insert(place < 0 ? cameras.Count : place, camera);
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Light light) => lights.Add(light);

    internal void Remove(Light light) => lights.Remove(light);
}
