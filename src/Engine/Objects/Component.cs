using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// A piece of behaviour or data on a scene object. Only a running component, enabled on an active object, gets start and frame steps;
/// its other methods can be called at any time.
/// </summary>
public abstract class Component : EngineObject
{
    [NotCopied] internal ComponentState State;
    bool enabled = true;

    /// <summary>The object that carries the component.</summary>
    [field: NotCopied]
    [AllowNull]
    public SceneObject Object { get; internal set; }

    public Transform Transform => Object.Transform;

    public override string Name
    {
        get => Object?.Name ?? "";
        set => Object.Name = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;

            enabled = value;
            if (value)
                World.Current.Life.ShowIfRunning(this);
            else
                World.Current.Life.Hide(this);
        }
    }

    /// <summary>Enabled, on an active object and not destroyed.</summary>
    public bool IsRunning => enabled && Object is { ActiveInHierarchy: true } && (State & ComponentState.Condemned) == 0 && !IsDestroyed;

    /// <summary>Starts a resumable task that ends with this component and when its object is switched off.</summary>
    public TaskHandle Run(IEnumerator<IWaitable?> steps) => World.Current.Tasks.Start(steps, this);

    /// <summary>Takes the component away at the end of the frame; it gets no further steps.</summary>
    public void Destroy() => World.Current.Life.Condemn(this);

    /// <summary>Takes the component away before the call returns.</summary>
    public void DestroyNow() => World.Current.Life.Destroy(this);

    internal void Create() => OnCreated();

    internal void Start() => OnStarted();

    internal void Frame() => OnFrame();

    internal void LateFrame() => OnLateFrame();

    internal void FixedFrame() => OnFixedFrame();

    internal void Show() => OnShown();

    internal void Hide() => OnHidden();

    internal void Die() => OnDestroyed();

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Runs inside the call that adds the component to an active object, or when its object first becomes active.</summary>
    protected virtual void OnCreated()
    {
    }

    /// <summary>Runs once, before the first frame in which the component runs.</summary>
    protected virtual void OnStarted()
    {
    }

    protected virtual void OnFrame()
    {
    }

    /// <summary>Runs after all frame steps, tasks and animations.</summary>
    protected virtual void OnLateFrame()
    {
    }

    /// <summary>Runs fifty times a second of play.</summary>
    protected virtual void OnFixedFrame()
    {
    }

    /// <summary>Runs each time the component begins to run.</summary>
    protected virtual void OnShown()
    {
    }

    /// <summary>Runs each time the component stops running.</summary>
    protected virtual void OnHidden()
    {
    }

    /// <summary>Runs once, while parents and children are still in their places.</summary>
    protected virtual void OnDestroyed()
    {
    }

    /// <summary>Runs when the object was put under another parent, before it wakes there; also inside inactive objects.</summary>
    protected internal virtual void OnParentChanged()
    {
    }

    protected internal virtual void OnAppFocus(bool focused)
    {
    }

    protected internal virtual void OnAppPause(bool paused)
    {
    }

    protected internal virtual void OnAppQuit()
    {
    }
}
