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
        if (heard is Voice.Note or Voice.Warning or Voice.Gain)
            Voices.Current.News.Add(Object);
    }

    protected override void OnHidden()
    {
        Voices.Current.Add(heard, -1);
        Voices.Current.News.Remove(Object);
    }
}
