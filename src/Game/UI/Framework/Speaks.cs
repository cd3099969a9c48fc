using Engine;

namespace Zell.UI;

/// <summary>Lets whatever is less urgent than its object wait for as long as that is shown.</summary>
[Element("Speaks")]
public sealed class Speaks : Component
{
    Voice heard;

    public Voice As { get; set; }

    protected override void OnShown()
    {
        heard = As;
        Voices.Current.Add(heard, 1);
    }

    protected override void OnHidden() => Voices.Current.Add(heard, -1);
}
