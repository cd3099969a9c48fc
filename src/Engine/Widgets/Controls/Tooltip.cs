namespace Engine;

/// <summary>A note beside the pointer, of which there is one at a time. It fades in and out.</summary>
public class Tooltip : Component
{
    const float FadeSpeed = 10;

    [ThreadStatic] static Tooltip? current;

    readonly List<Widget> widgets = [];
    float alpha;

    /// <summary>The note that is there now, shown or faded out.</summary>
    public static Tooltip? Current => current.OrNull();

    /// <summary>Whether a note is shown or about to be.</summary>
    public static bool IsShown => Current is { TargetAlpha: > 0 };

    /// <summary>The object about which the note speaks.</summary>
    protected SceneObject? Target { get; set; }

    /// <summary>The opacity towards which the note fades.</summary>
    protected float TargetAlpha { get; set; }

    /// <summary>All that the note shows.</summary>
    protected IReadOnlyList<Widget> Widgets => widgets;

    /// <summary>Fades the note away that is there.</summary>
    public static void HideCurrent() => Current?.HideItem();

    protected virtual void HideItem()
    {
        Target = null;
        TargetAlpha = 0;
    }

    protected virtual void SetAlpha(float value)
    {
        foreach (var widget in widgets)
            widget.Alpha = value;
    }

    protected override void OnCreated() => current = this;

    protected override void OnStarted()
    {
        widgets.Clear();
        Object.GetAllBelow(widgets);
        SetAlpha(0);
    }

    protected override void OnFrame()
    {
        if (alpha == TargetAlpha)
            return;

        var step = World.Current.Clock.RealDeltaTime * FadeSpeed;
        alpha = alpha < TargetAlpha ? MathF.Min(alpha + step, TargetAlpha) : MathF.Max(alpha - step, TargetAlpha);
        SetAlpha(alpha);
    }

    protected override void OnDestroyed()
    {
        if (current == this)
            current = null;
    }
}
