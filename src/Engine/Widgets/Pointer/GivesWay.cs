namespace Engine;

/// <summary>
/// Marks a mask that lies over the game only until the player acts. A key whose button it covers first closes what lies open, and is then
/// obeyed.
/// </summary>
[Element("GivesWay")]
public sealed class GivesWay : Component
{
    /// <summary>Seconds in which a key was still meant for what the mask has just covered.</summary>
    const double Reaction = 0.7;

    double shownAt;

    /// <summary>The only keys that it gives way to; null for all.</summary>
    public IReadOnlyCollection<Key>? Keys { get; set; }

    /// <summary>The player walks on and looks around under it.</summary>
    public bool LetsWalk { get; set; }

    /// <summary>A press, too, takes it away and is meant for what lies under it.</summary>
    public bool LetsPress { get; set; }

    /// <summary>Such a press does no more than that where no button lies.</summary>
    public bool IsForButtons { get; set; }

    /// <summary>Takes the mask away. Without it the mask is clicked.</summary>
    public Action? Leave { get; set; }

    [field: ThreadStatic] static List<GivesWay> Shown => field ??= [];

    /// <summary>Clears the way to an object; false when something else covers it, or nothing.</summary>
    internal static bool To(SceneObject item, Key key)
    {
        if (Shown.FindLast(static mask => mask.Keys is not { Count: 0 }) is not { } top || !top.Heeds(key))
            return false;

        top.Go();
        return Pointer.Current.Reaches(item);
    }

    /// <summary>Clears the way for a press.</summary>
    /// <param name="pressed">What lies on top.</param>
    /// <param name="find">Finds what does so now.</param>
    /// <returns>What is meant.</returns>
    internal static SceneObject? ToPress(SceneObject? pressed, Func<SceneObject?> find)
    {
        if (pressed?.Get<GivesWay>() is not { LetsPress: true } mask)
            return pressed;

        mask.Go();
        var under = find();
        return mask.IsForButtons && under?.Get<Button>() is not { DoesSomething: true } ? null : under;
    }

    protected override void OnShown()
    {
        shownAt = Time.Real;
        Shown.Add(this);
    }

    protected override void OnHidden() => Shown.Remove(this);

    void Go() => (Leave ?? Object.Get<Button>()?.Clicked)?.Invoke();

    bool Heeds(Key key) => Keys is null || (Keys.Contains(key) && Input.Current.WentDown(key) && Time.Real - shownAt > Reaction);
}
