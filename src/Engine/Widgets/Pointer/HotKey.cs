namespace Engine;

/// <summary>Lets a key do what a finger would do on its object: only while the object could be touched, and nobody types.</summary>
[Element("HotKey")]
public sealed class HotKey : Component
{
    bool isDown;

    public Key Key { get; set; }

    protected override void OnFrame()
    {
        if (isDown)
        {
            if (!Input.Current.IsHeld(Key))
                Press(false);
        }
        else if (Input.Current.WentDown(Key) && !InputField.IsAnySelected && (Pointer.Current.Reaches(Object) || GivesWay.To(Object)))
        {
            Press(true);
        }
    }

    protected override void OnHidden()
    {
        if (isDown)
            Press(false);
    }

    void Press(bool down)
    {
        isDown = down;
        Pointer.Current.Press(Object, down, IsRunning);
    }
}
