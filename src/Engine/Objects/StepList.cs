namespace Engine;

/// <summary>Running components that have one kind of frame step, by the order of their classes.</summary>
sealed class StepList(ComponentState mark, Action<Component> step)
{
    readonly SortedList<int, List<Component>> groups = [];

    public void Add(Component component, int order)
    {
        if ((component.State & mark) != 0)
            return;

        component.State |= mark;
        if (!groups.TryGetValue(order, out var group))
            groups[order] = group = [];
        group.Add(component);
    }

    /// <summary>Calls every running component and drops those that stopped running since the last time.</summary>
    public void Run()
    {
        for (var i = 0; i < groups.Count; i++)
            Run(groups.GetValueAtIndex(i));
    }

    void Run(List<Component> group)
    {
        var kept = 0;
        var count = group.Count;
        for (var i = 0; i < count; i++)
        {
            var component = group[i];
            if (!component.IsRunning)
            {
                component.State &= ~mark;
                continue;
            }

            group[kept++] = component;
            if ((component.State & ComponentState.Started) != 0)
                Lifecycle.Guard(component, step);
        }

        group.RemoveRange(kept, count - kept);
    }
}
