using Engine;

namespace Zell.UI;

/// <summary>Lets whatever is less urgent than its object wait for as long as that is shown.</summary>
[Element("Speaks")]
public sealed class Speaks : Component
{
    Voice heard;
    SceneObject? news;

    public Voice As { get; set; }

    /// <summary>The part of the object that can be read while others speak; null for all of a note, and for nothing of what they wait for.</summary>
    public SceneObject? Words { get; set; }

    protected override void OnShown()
    {
        heard = As;
        Voices.Current.Add(heard, 1);
        news = Words ?? (heard is Voice.Note or Voice.Warning or Voice.Gain ? Object : null);
        if (news is not null)
            Voices.Current.News.Add(news);
    }

    protected override void OnHidden()
    {
        Voices.Current.Add(heard, -1);
        if (news is not null)
            Voices.Current.News.Remove(news);
    }
}
