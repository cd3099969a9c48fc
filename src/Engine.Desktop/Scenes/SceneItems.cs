using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Everything in the scene that can be drawn, brought up to date once a frame.</summary>
sealed class SceneItems
{
    /// <summary>What has a smaller radius isn't worth a call in a plain view, such as that of a mirror.</summary>
    const float LeastPlain = 1.3f;

    readonly RenderList list = World.Current.Get<RenderList>();
    readonly BatchStore store = new();
    readonly PoseTexture poses;
    readonly EffectDrawer effectDrawer;
    readonly List<(RenderItem Item, Renderer Renderer)> items = [];
    readonly List<(RenderItem Item, Renderer Renderer)> watched = [];
    readonly List<ParticleEffect> effects = [];
    readonly View watcher = new();

    public SceneItems(PoseTexture poses)
    {
        this.poses = poses;
        effectDrawer = new EffectDrawer(store);
    }

    /// <summary>The heights between which everything stands that the last camera saw.</summary>
    public float Low { get; private set; }

    public float High { get; private set; }

    public void Refresh()
    {
        store.Clean();
        items.Clear();
        watched.Clear();
        effects.Clear();
        foreach (var renderer in CollectionsMarshal.AsSpan(list.AllRenderers))
        {
            if (renderer is ParticleEffect effect)
            {
                effects.Add(effect);
                continue;
            }

            if (renderer.DeviceData is not RenderItem item)
                renderer.DeviceData = item = new RenderItem();
            item.Refresh(renderer, store);
            if (item.Radius < 0)
                continue;

            items.Add((item, renderer));
            if (renderer.IsWatched)
                watched.Add((item, renderer));
        }
    }

    /// <summary>
    /// Tells the surfaces that wait for it that a camera is about to draw them. They may draw pictures of their own then.
    /// </summary>
    public void Announce(Camera camera)
    {
        watcher.Set(camera, false);
        foreach (var (item, renderer) in CollectionsMarshal.AsSpan(watched))
        {
            if (!item.ShowsIn(watcher, renderer))
                continue;

            renderer.Announce(camera);
            item.Refresh(renderer, store);
        }
    }

    /// <summary>Puts what a camera sees into a list.</summary>
    public void FindSeen(View view, DrawList target)
    {
        var frame = Time.Frame;
        var least = view.IsPlain ? LeastPlain : 0;
        Low = float.MaxValue;
        High = float.MinValue;
        foreach (var (item, renderer) in CollectionsMarshal.AsSpan(items))
        {
            if ((item.LayerBit & view.Mask) == 0 || item.Radius < least || !view.Sees(item))
                continue;

            renderer.LastSeen = frame;
            Low = Math.Min(Low, item.Low);
            High = Math.Max(High, item.High);
            Pose(item, renderer);
            renderer.SeenDetail = target.Add(item, view);
        }

        if (!view.IsPlain)
            FindEffects(view, target);
    }

    /// <summary>Puts what casts shadows into a view of the sun into a list.</summary>
    public void FindCasters(View view, DrawList target)
    {
        foreach (var (item, renderer) in CollectionsMarshal.AsSpan(items))
        {
            if (item.Shadow is not { } shadow || (item.LayerBit & view.Mask) == 0 || !view.Sees(item))
                continue;

            Pose(item, renderer);
            target.Add(shadow, item.Parts[0].Instance, 0);
        }
    }

    void FindEffects(View view, DrawList target)
    {
        foreach (var effect in effects)
        {
            if (effect.Particles.Length == 0 || (1 << effect.Object.Layer & view.Mask) == 0)
                continue;

            var bounds = effect.Bounds;
            if (!view.Sees(bounds.Center, bounds.Extents.Length()))
                continue;

            effect.LastSeen = Time.Frame;
            effectDrawer.Add(effect, view, target);
        }
    }

    void Pose(RenderItem item, Renderer renderer)
    {
        if (renderer is SkinnedRenderer body)
            item.SetPose(poses.Find(body.Pose));
    }
}
