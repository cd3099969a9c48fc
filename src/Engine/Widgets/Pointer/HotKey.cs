namespace Engine;

/// <summary>Lets a key do what a finger would do on its object: only while the object could be touched, and nobody types.</summary>
[Element("HotKey")]
public sealed class HotKey : Component
{
    /// <summary>Seconds after which a key isn't still down by chance.</summary>
    const float Meant = 0.3f;

    /// <summary>Seconds for which a key that has closed something isn't meant for what lay below that.</summary>
    const float Aftermath = 0.4f;

    /// <summary>What a key has pressed last, from when until when. It doesn't keep a closed panel in memory.</summary>
    [ThreadStatic] static (Key Key, WeakReference<SceneObject>? Pressed, double Begun, double Time) last;

    bool isDown;
    double downSince;
    float heldTime;
    double shownSince;

    public Key Key { get; set; }

    /// <summary>The key opens a panel. While another lies open, that closes first.</summary>
    public bool OpensPanel { get; set; }

    /// <summary>A key that was held while something lay over the object presses it when that is gone.</summary>
    public bool Outlasts { get; set; }

    /// <summary>The object is there for its key alone, also when its panel has faded.</summary>
    public bool IsUnseen => Object.Get<Sprite>() is { Alpha: 0 };

    /// <summary>Whoever presses a key once too often to close a text means nothing below it.</summary>
    bool IsForWhatLayAbove => !Outlasts && last.Key == Key && shownSince < last.Begun && Time.Now - last.Time < Aftermath
        && !(last.Pressed?.TryGetTarget(out var pressed) == true && (pressed == Object || pressed.OrNull() is { ActiveInHierarchy: true }));

    [field: ThreadStatic] static List<HotKey> Running => field ??= [];

    /// <summary>Whether a key does something right now.</summary>
    internal static bool IsAnyInReach(Key key) => Running.Exists(other => other.Key == key && Pointer.Current.Reaches(other.Object));

    protected override void OnShown()
    {
        shownSince = Time.Now;
        Running.Add(this);
        PanelKeys.Current.Add(this);
    }

    protected override void OnFrame()
    {
        heldTime = Input.Current.IsHeld(Key) ? heldTime + Time.Delta : 0;
        if (isDown)
        {
            if (!Input.Current.IsHeld(Key))
                Press(false);
        }
        else if (((Input.Current.WentDown(Key) && !IsForWhatLayAbove) || (Outlasts && heldTime > Meant)) && !InputField.IsAnySelected
            && (Pointer.Current.Reaches(Object) || GivesWay.To(Object, Key)))
        {
            Press(true);
        }
    }

    protected override void OnHidden()
    {
        Running.Remove(this);
        heldTime = 0;
        if (isDown)
            Press(false);
    }

    protected override void OnDestroyed() => PanelKeys.Current.Remove(this);

    void Press(bool down)
    {
        isDown = down;
        if (down)
            downSince = Time.Now;
        else
            last = (Key, new(Object), downSince, Time.Now);
        Pointer.Current.Press(Object, down, IsRunning);
    }
}
