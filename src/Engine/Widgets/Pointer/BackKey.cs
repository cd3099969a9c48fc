namespace Engine;

/// <summary>Clicks its object's button when the player goes back with Escape. Only the one that was shown last does.</summary>
[Element("BackKey")]
public sealed class BackKey : Component
{
    protected override void OnShown() => World.Current.Get<BackKeys>().Add(this);

    protected override void OnHidden() => World.Current.Get<BackKeys>().Remove(this);
}
