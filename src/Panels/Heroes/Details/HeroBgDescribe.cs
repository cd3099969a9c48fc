using System.Text;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A window with a hero's story, and with what stands in those letters that the player has found.</summary>
public sealed class HeroBgDescribe
{
    /// <summary>So many bring a hero, and each says something else.</summary>
    const int Letters = 10;

    const int OnOnePage = 5;

    readonly SceneObject root;

    public HeroBgDescribe(SceneObject parent, HeroProperty hero)
    {
        root = UIUtiliy.Make(PathDef.Hero.HeroDescribe, parent);
        root.Find<Label>("Headline/Title").Text = hero.Name;
        root.Find<Label>("text").Text = HeroTexts.WithBreaks(hero.Data?.sDesc ?? "");
        root.Find<Button>("close").Clicked = root.Find<Button>("mask").Clicked = Close;
        if (hero.Data is { } row)
            ShowLetters(row);
    }

    public bool IsOpen => root.OrNull() is not null;

    public void Close() => root.Destroy();

    void ShowLetters(CSVHeroInfo row)
    {
        // They are spent when he joins and gains stars.
        var heroes = NetData.Instance.HeroData;
        var hasJoined = heroes?.GetHeroWithId(row.iID) is not null;
        var found = hasJoined ? Letters : Math.Min(Letters, heroes?.GetHeroChipCount(row.iFragmentItemID) ?? 0);
        root.Find<Label>("Left").Text = Page(row.iFragmentItemID, 1, Math.Min(found, OnOnePage));
        root.Find<Label>("Right").Text = Page(row.iFragmentItemID, OnOnePage + 1, found);
        root.Find<Label>("Count").Text = LocalData.Instance.Format(
            hasJoined ? "txt_letters_friend" : found == Letters ? "txt_letters_enough" : "txt_letters_found", found);
    }

    static string Page(int letter, int first, int last)
    {
        var text = new StringBuilder();
        for (var i = first; i <= last; i++)
            text.Append(LocalData.Instance.GetString($"txt_letter_{letter}_{i}")).Append("\n\n");
        return text.ToString().TrimEnd();
    }
}
