namespace Engine;

/// <summary>
/// Marks a mask that lies over the game only until the player acts. A key whose button it covers first clicks the mask, which closes what
/// lies open, and is then obeyed.
/// </summary>
[Element("GivesWay")]
public sealed class GivesWay : Component
{
    [field: ThreadStatic] static List<GivesWay> Shown => field ??= [];

    /// <summary>Clears the way to an object; false when something else covers it, or nothing.</summary>
    internal static bool To(SceneObject item)
    {
        if (Shown.Count == 0)
            return false;

        Shown[^1].Object.Get<Button>()?.Clicked?.Invoke();
        return Pointer.Current.Reaches(item);
    }

    protected override void OnShown() => Shown.Add(this);

    protected override void OnHidden() => Shown.Remove(this);
}
