using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A window with a hero's whole story.</summary>
public sealed class HeroBgDescribe
{
    readonly SceneObject root;

    public HeroBgDescribe(SceneObject parent, HeroProperty hero)
    {
        root = UIUtiliy.Make(PathDef.Hero.HeroDescribe, parent);
        root.Find<Label>("text").Text = HeroTexts.WithBreaks(hero.Data?.sDesc ?? "");
        root.Find<Button>("close").Clicked = root.Find<Button>("mask").Clicked = Close;
    }

    public void Close() => root.Destroy();
}
