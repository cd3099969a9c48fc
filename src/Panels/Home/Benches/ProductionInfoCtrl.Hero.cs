using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Zell.UI;

partial class ProductionInfoCtrl
{
    /// <summary>The hero who helps at the bench; null for nobody.</summary>
    HeroProperty? mCurHero;
    HeroDetailsIcon? mCurIcon;

    /// <summary>Null while it is closed.</summary>
    ProductionHeroSelect? mHeroSelect;

    float Ability => mCurHero?.Attr[EAttrType.HeroSkillAbility] ?? 0;

    static NetHeroData? Heroes => NetData.Instance.HeroData;

    void InitHeroIcon()
    {
        var slot = _SelfTran.Find("Hero")!;
        slot.SetActive(IsMyHome);
        mCurHero = IsMyHome ? Heroes?.GetHeroInWorkWithBuildingId(_BuildProduct.BuildSrl) : null;
        slot.Find("add")!.SetActive(mCurHero is null);
        slot.Find("timebg")!.SetActive(mCurHero is not null);
        slot.Find<Label>("timebg/time").Text = $"-{(int)BenchRules.Saving(Ability)}%";
        mCurIcon?.Close();
        mCurIcon = mCurHero is null ? null : new HeroDetailsIcon(slot, 0);
        mCurIcon?.RefreshData(mCurHero, false);
        CheckGoldMakeCost();
    }

    void OnAddHeroClick()
    {
        if (!(Heroes?.GetHerosCount() > 0))
        {
            if (Heroes?.FindWilling() is { } friend)
                ShowTip("txt_bench_hero_willing", friend.sName);
            else
                ShowTip("txt_bench_no_hero");
            return;
        }

        // Over the bags too.
        mHeroSelect = new ProductionHeroSelect(_SelfTran.Parent!) { BuildSrl = _BuildProduct.BuildSrl };
        mHeroSelect.OpenSelf();
    }

    /// <summary>The one who works here can be chosen again, to be taken away, and one who is with the player, to leave him for the bench.</summary>
    void OnClickHeroIcon(ProductionHeroSelect choice, int heroId)
    {
        if (Heroes?.GetHeroWithId(heroId) is { } hero
            && (hero.State is HeroState.HEROE_IDLE or HeroState.HERO_TEAM || hero == mCurHero))
            choice.OnClickHeroIcon(heroId);
        else
            ShowTip("该英雄正在忙碌，无法生产");
    }
}
