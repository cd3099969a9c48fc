using System.Globalization;
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>How the heroes' panels write numbers and notes.</summary>
static class HeroTexts
{
    public static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);

    public static string OutOf(float have, float most) => $"{Number((int)have)} / {Number((int)most)}";

    public static string WithBreaks(string text) => text.Replace("[换行]", "\n", StringComparison.Ordinal);

    /// <summary>Why a hero can't be given anything to do just now; null when he is free.</summary>
    public static string? WhyBusy(HeroProperty hero) => hero.State switch
    {
        HeroState.HERO_SENDING => "该英雄已经派遣中，请选择其他英雄",
        HeroState.HERO_WORK => "该英雄已经在任务中，请选择其他英雄",
        HeroState.HERO_TEAM => "该英雄已经在小队中，请选择其他英雄",
        _ => null,
    };

    /// <summary>What keeps a hero from being called or sent; null when nothing does but his rest.</summary>
    public static string? WhereNow(HeroProperty hero) => hero.State switch
    {
        HeroState.HERO_SENDING when NetHeroData.GetHeroSendTime(hero.HeroActionInfo) <= 0 => "txt_hero_is_back",
        HeroState.HERO_SENDING => "txt_hero_is_out",
        HeroState.HERO_WORK => "txt_hero_is_at_work",
        HeroState.HERO_TEAM => "txt_hero_is_here",
        _ => null,
    };

    /// <summary>What a hero works at; null when he doesn't.</summary>
    public static string? BenchOf(HeroProperty hero) =>
        hero is { State: HeroState.HERO_WORK, HeroActionInfo.workBuildSrlId: var serial }
        && NetData.Instance.MyHomeData?.GetBuilding<NetHomeBuild>(serial) is { BuildID: var bench }
            ? LocalData.Instance.ItemName(bench)
            : null;

    /// <summary>Fills a bar with its "fill" and its "num".</summary>
    public static void ShowBar(SceneObject bar, float have, float most)
    {
        bar.Find<Sprite>("fill").Fill = most > 0 ? have / most : 0;
        bar.Find<Label>("num").Text = OutOf(have, most);
    }

    public static void ShowNote(SceneObject beside, string name, string text, float seconds, int itemId = 0) =>
        UIItemToolTipManager.ReCreatUIToolTip(
            UIItemToolTipManager.Join(name, WithBreaks(text)), TooltipPlace.Beside(beside),
            PathDef.CommonGroup.UIItemTip, itemId, true, seconds);

    /// <summary>Lets an effect play on a widget; it is made the first time.</summary>
    public static void Play(ref SceneObject? effect, string path, SceneObject widget)
    {
        effect ??= UIUtiliy.Make(path, widget);
        effect.SetActive(false);
        effect.SetActive(true);
    }
}
