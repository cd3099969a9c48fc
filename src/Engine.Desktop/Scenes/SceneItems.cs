using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Everything in the scene that can be drawn, brought up to date once a frame.</summary>
sealed class SceneItems
{
    readonly RenderList list = World.Current.Get<RenderList>();
    readonly BatchStore store = new();
    readonly PoseTexture poses;
    readonly List<(RenderItem Item, Renderer Renderer)> items = [];

    public SceneItems(PoseTexture poses) => this.poses = poses;

    /// <summary>The heights between which everything stands that the last camera saw.</summary>
    public float Low { get; private set; }

    public float High { get; private set; }

    public void Refresh()
    {
        store.Clean();
        items.Clear();
        foreach (var renderer in CollectionsMarshal.AsSpan(list.AllRenderers))
        {
            if (renderer.DeviceData is not RenderItem item)
                renderer.DeviceData = item = new RenderItem();
            item.Refresh(renderer, store);
            if (item.Radius >= 0)
                items.Add((item, renderer));
        }
    }

    /// <summary>Puts what a camera sees into a list.</summary>
    public void FindSeen(View view, DrawList target)
    {
        var frame = Time.Frame;
        (Low, High) = (float.MaxValue, float.MinValue);
        foreach (var (item, renderer) in CollectionsMarshal.AsSpan(items))
        {
            if ((item.LayerBit & view.Mask) == 0 || !view.Sees(item.Center, item.Radius))
                continue;

            renderer.LastSeen = frame;
            Low = Math.Min(Low, item.Low);
            High = Math.Max(High, item.High);
            Pose(item, renderer);
            target.Add(item, view);
        }
    }

    /// <summary>Puts what casts shadows into a view of the sun into a list.</summary>
    public void FindCasters(View view, DrawList target)
    {
        foreach (var (item, renderer) in CollectionsMarshal.AsSpan(items))
        {
            if (item.Shadow is not { } shadow || (item.LayerBit & view.Mask) == 0 || !view.Sees(item.Center, item.Radius))
                continue;

            Pose(item, renderer);
            target.Add(shadow, item.Parts[0].Instance);
        }
    }

    void Pose(RenderItem item, Renderer renderer)
    {
        if (renderer is SkinnedRenderer body)
            item.SetPose(poses.Find(body.Pose));
    }
}
