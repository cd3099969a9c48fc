/*
 * Leads components from creation through showing, starting and stepping to hiding and death.
 * Activate creates a branch's components, then shows them; ShowIfRunning queues a first start in
 * waiting and fills the step lists. Bits in Component.State decide which call may act, and change
 * before the component's own code runs, so a call back into here doesn't repeat a step. Condemn
 * only queues; DestroyCondemned later destroys what is due.
 */
namespace Engine;

/// <summary>Gives components their steps and takes destroyed objects away. An error in one component never stops the others.</summary>
sealed class Lifecycle
{
    readonly Dictionary<Type, ComponentKind> kinds = [];
    readonly List<Component> all = [];
    readonly List<Component> waiting = [];
    readonly List<(EngineObject Thing, double Time)> condemned = [];
    /// <summary>
    /// A stack, because a component's creation may call Activate again while the outer list is
    /// still being walked.
    /// </summary>
    readonly Stack<List<Component>> spareLists = [];
    readonly StepList frame = new(ComponentState.InFrameList, component => component.Frame());
    readonly StepList late = new(ComponentState.InLateList, component => component.LateFrame());
    readonly StepList @fixed = new(ComponentState.InFixedList, component => component.FixedFrame());
    Action<SceneObject>? hideComponents;
    bool hasDead;

    public static void Guard(Component component, Action<Component> step)
    {
        try
        {
            step(component);
        }
        catch (Exception error)
        {
            Log.Error($"{component.GetType().Name} on \"{component.Name}\" failed", error);
        }
    }

    public void RunFrame() => frame.Run();

    public void RunLateFrame() => late.Run();

    public void RunFixedFrame() => @fixed.Run();

    /// <summary>Starts what began to run since the last frame, and what those starts bring to life.</summary>
    public void StartWaiting()
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var component = waiting[i];
            // Cleared even if the start is then skipped: a component disabled before its start has
            // neither bit left, so its next showing queues it again.
            component.State &= ~ComponentState.WaitsForStart;
            if (!component.IsRunning)
                continue;

            component.State |= ComponentState.Started;
            Guard(component, c => c.Start());
        }

        waiting.Clear();
    }

    /// <summary>Creates and shows the components of objects that have just become active, and of all active ones below them.</summary>
    public void Activate(params ReadOnlySpan<SceneObject> roots)
    {
        var fresh = spareLists.TryPop(out var spare) ? spare : [];
        foreach (var root in roots)
            Collect(root, fresh);
        Sort(fresh);
        // A full pass of creation comes before the first showing, so OnShown can use what its
        // neighbours set up in OnCreated.
        for (var i = 0; i < fresh.Count; i++)
            CreateIfActive(fresh[i]);
        for (var i = 0; i < fresh.Count; i++)
            ShowIfRunning(fresh[i]);
        fresh.Clear();
        spareLists.Push(fresh);
    }

    public void Deactivate(SceneObject root) => root.ForBranch(hideComponents ??= HideComponents);

    /// <summary>
    /// Enabled is not asked, so a disabled component on an active object is created but not shown.
    /// An earlier creation in the batch may have destroyed this one, hence the check.
    /// </summary>
    public void CreateIfActive(Component component)
    {
        if (component.IsDestroyed || !component.Object.ActiveInHierarchy || (component.State & ComponentState.Created) != 0)
            return;

        component.State |= ComponentState.Created;
        all.Add(component);
        Guard(component, c => c.Create());
    }

    public void ShowIfRunning(Component component)
    {
        // Created must be set and Shown clear. With the mask 4 + 1 = 5, state 3 (created, started)
        // gives 1 and passes; 5 is shown already, and 0 waits for creation.
        if (!component.IsRunning || (component.State & (ComponentState.Shown | ComponentState.Created)) != ComponentState.Created)
            return;

        component.State |= ComponentState.Shown;
        Guard(component, c => c.Show());
        var kind = KindOf(component);
        if ((component.State & (ComponentState.Started | ComponentState.WaitsForStart)) == 0)
        {
            component.State |= ComponentState.WaitsForStart;
            waiting.Add(component);
        }

        if (kind.HasFrame)
            frame.Add(component, kind.Order);
        if (kind.HasLateFrame)
            late.Add(component, kind.Order);
        if (kind.HasFixedFrame)
            @fixed.Add(component, kind.Order);
    }

    public void Hide(Component component)
    {
        if ((component.State & ComponentState.Shown) == 0)
            return;

        component.State &= ~ComponentState.Shown;
        World.Current.Tasks.StopOwnedBy(component);
        Guard(component, c => c.Hide());
    }

    /// <summary>Destroys something at the end of this frame, or at the end of the first frame after some seconds.</summary>
    public void Condemn(EngineObject thing, float seconds = 0)
    {
        if (thing.IsDestroyed)
            return;

        // Only an immediate condemnation makes IsRunning false at once; with a delay the component
        // runs on until it is due.
        if (seconds <= 0 && thing is Component component)
            component.State |= ComponentState.Condemned;
        // At clock time 10, a delay of 2.5 stores 12.5, and the first sweep at 12.5 or later
        // destroys the thing.
        condemned.Add((thing, seconds <= 0 ? 0 : World.Current.Clock.Time + seconds));
    }

    public void DestroyCondemned()
    {
        var now = World.Current.Clock.Time;
        for (var i = 0; i < condemned.Count; i++)
        {
            if (condemned[i].Time > now)
                continue;

            if (condemned[i].Thing is SceneObject item)
                Destroy(item);
            else
                Destroy((Component)condemned[i].Thing);
        }

        // Asks for destruction, not time, so duplicates and things that died early with their
        // parent go too.
        condemned.RemoveAll(entry => entry.Thing.IsDestroyed);
        if (hasDead)
            all.RemoveAll(component => component.IsDestroyed);
        hasDead = false;
    }

    public void Destroy(Component component)
    {
        if (component.IsDestroyed)
            return;

        Die(component);
        component.MarkDestroyed();
        hasDead = true;
        component.Object.Forget(component);
    }

    public void Destroy(SceneObject root)
    {
        if (root.IsDestroyed || root.IsDying)
            return;

        root.IsDying = true;
        root.ForBranch(item =>
        {
            item.IsDying = true;
            for (var i = 0; i < item.Components.Count; i++)
                Die(item.Components[i]);
        });
        // The dying steps of the whole branch have run by now, so they still found the root in its
        // place; the destroyed mark follows last.
        root.Leave();
        root.ForBranch(item => item.MarkDestroyed());
        hasDead = true;
    }

    public void ForAll(Action<Component> step)
    {
        // Destroyed components stay in the list until the next sweep, so the indexes don't shift
        // when a step destroys something.
        for (var i = 0; i < all.Count; i++)
        {
            if (!all[i].IsDestroyed)
                Guard(all[i], step);
        }
    }

    void HideComponents(SceneObject item)
    {
        for (var i = 0; i < item.Components.Count; i++)
            Hide(item.Components[i]);
    }

    void Die(Component component)
    {
        // One that was never shown can have begun a task, too, such as a note in a panel that has just closed.
        if ((component.State & ComponentState.Shown) == 0)
            World.Current.Tasks.StopOwnedBy(component);
        Hide(component);
        if ((component.State & ComponentState.Created) == 0)
            return;

        // Without Created, a second Die ends above and ShowIfRunning refuses the component, even
        // if OnDestroyed enables it again.
        component.State &= ~ComponentState.Created;
        component.State |= ComponentState.Condemned;
        Guard(component, c => c.Die());
    }

    /// <summary>
    /// An inactive object ends the descent, with all below it; parents come before their children.
    /// </summary>
    static void Collect(SceneObject root, List<Component> into)
    {
        if (!root.ActiveInHierarchy)
            return;

        into.AddRange(root.Components);
        for (var i = 0; i < root.ChildCount; i++)
            Collect(root[i], into);
    }

    void Sort(List<Component> components)
    {
        var ordered = true;
        for (var i = 1; ordered && i < components.Count; i++)
            ordered = KindOf(components[i - 1]).Order <= KindOf(components[i]).Order;
        if (ordered)
            return;

        // OrderBy keeps equals in their order, which List.Sort doesn't promise: orders 0, 5, 0
        // become 0, 0, 5 with the parent's 0 still first.
        var sorted = components.OrderBy(component => KindOf(component).Order).ToArray();
        components.Clear();
        components.AddRange(sorted);
    }

    ComponentKind KindOf(Component component)
    {
        var type = component.GetType();
        if (!kinds.TryGetValue(type, out var kind))
            kinds[type] = kind = new ComponentKind(type);
        return kind;
    }
}
