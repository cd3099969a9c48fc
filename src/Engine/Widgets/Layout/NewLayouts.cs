namespace Engine;

/// <summary>
/// Arranges layouts in the frame in which they appear. They only start in the next one, and would be drawn once as a heap.
/// </summary>
sealed class NewLayouts
{
    readonly List<Layout> layouts = [];

    public NewLayouts() => World.Current.AddStep(FrameStage.End, Arrange);

    public void Add(Layout layout) => layouts.Add(layout);

    void Arrange()
    {
        for (var i = 0; i < layouts.Count; i++)
        {
            if (layouts[i].IsRunning && (layouts[i].State & ComponentState.Started) == 0)
                Lifecycle.Guard(layouts[i], layout => ((Layout)layout).Reposition());
        }

        layouts.Clear();
    }
}
