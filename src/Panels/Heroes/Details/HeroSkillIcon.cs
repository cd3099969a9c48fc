using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A skill of a hero, or the stars that it still asks for.</summary>
public sealed class HeroSkillIcon
{
    const float NoteTime = 5;

    readonly SceneObject trans_my;
    SceneObject? mEffect;
    (string Name, string Text) note = ("", "");

    public HeroSkillIcon(SceneObject parent)
    {
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroSkillIcon, parent);
        trans_my.Find<Button>("").Clicked = OnBtnSkillClick;
    }

    /// <param name="hero">The hero whose skill it is.</param>
    /// <param name="index">Its number; the icon is hidden for a hero who has fewer.</param>
    /// <param name="hasRisen">The hero has just gained a star.</param>
    public void RefreshData(HeroProperty hero, int index, bool hasRisen)
    {
        trans_my.SetActive(index < hero.Data?.iListUICharacterSkillsStar.Count);
        if (!trans_my.ActiveSelf || hero.Data is not { } row)
            return;

        var needed = row.iListUICharacterSkillsStar[index];
        note = (Entry(row.sUICharacterSkillsName), Entry(row.sUICharacterSkillsDes));
        trans_my.Find("unlock")!.SetActive(hero.Level >= needed);
        trans_my.Find("lock")!.SetActive(hero.Level < needed);
        trans_my.Find<Label>("lock/text").Text = HeroTexts.Number(needed);
        trans_my.Find<Sprite>("icon/icon").Image = Entry(row.sUICharacterSkillsIcon);
        trans_my.Find<Label>("name").Text = note.Name;
        if (hasRisen && hero.Level == needed)
            HeroTexts.Play(ref mEffect, PathDef.UIEffectGroup.E_UI_skill_01, trans_my);

        string Entry(string list) => list.Split(';').ElementAtOrDefault(index) ?? "";
    }

    void OnBtnSkillClick() => HeroTexts.ShowNote(trans_my, note.Name, note.Text, NoteTime);
}
