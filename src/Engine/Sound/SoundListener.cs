namespace Engine;

/// <summary>Hears the sounds in space from the place of its object. Without a running one the main camera hears them.</summary>
public sealed class SoundListener : Component
{
    protected override void OnShown() => World.Current.Get<SoundList>().Listener = this;

    protected override void OnHidden()
    {
        var list = World.Current.Get<SoundList>();
        if (list.Listener == this)
            list.Listener = null;
    }
}
