using Engine;

namespace Zell.UI;

/// <summary>Shows how far the way into a scene has got.</summary>
public sealed class NLoadingUI(SceneObject root)
{
    readonly Sprite? bar = root.FindDeep("PrograssBar")?.Get<Sprite>();
    readonly Label? text = root.FindDeep("ProgressStr")?.Get<Label>();

    public void OnPercent(float percent)
    {
        if (bar is not null)
            bar.Fill = percent / 100;
        if (text is not null)
            text.Text = $"{(int)percent}%";
    }

    public void OnDestroy()
    {
    }
}
