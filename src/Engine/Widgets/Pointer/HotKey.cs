namespace Engine;

/// <summary>Lets a key do what a finger would do on its object: only while the object could be touched, and nobody types.</summary>
[Element("HotKey")]
public sealed class HotKey : Component
{
    /// <summary>Seconds after which a key isn't still down by chance.</summary>
    const float Meant = 0.3f;

    bool isDown;
    float heldTime;

    public Key Key { get; set; }

    /// <summary>A key that was held while something lay over the object presses it when that is gone.</summary>
    public bool Outlasts { get; set; }

    protected override void OnFrame()
    {
        heldTime = Input.Current.IsHeld(Key) ? heldTime + Time.Delta : 0;
        if (isDown)
        {
            if (!Input.Current.IsHeld(Key))
                Press(false);
        }
        else if ((Input.Current.WentDown(Key) || (Outlasts && heldTime > Meant)) && !InputField.IsAnySelected
            && (Pointer.Current.Reaches(Object) || GivesWay.To(Object, Key)))
        {
            Press(true);
        }
    }

    protected override void OnHidden()
    {
        heldTime = 0;
        if (isDown)
            Press(false);
    }

    void Press(bool down)
    {
        isDown = down;
        Pointer.Current.Press(Object, down, IsRunning);
    }
}
