using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The chosen hero's name, stars, values and skills, and the button that spends his letters.</summary>
public sealed class HeroDetailsShowAttribute : INUICtrl
{
    /// <summary>Seconds that a new star flies before it shines.</summary>
    const float StarFlight = 0.4f;

    const float NoteTime = 10;

    static readonly EAttrType[] values = [EAttrType.HpMAx, EAttrType.Atk, EAttrType.Def, EAttrType.HeroSkillAbility];

    readonly SceneObject window;
    readonly SceneObject trans_my;
    readonly List<HeroSkillIcon> mSkillList = [];
    HeroProperty? mCurHero;
    SceneObject? go_make_effect;
    int mLastStarLevel;

    /// <summary>
    /// Nobody is given a star while he is out with the player. So he goes home for it, and then comes along again to this place; 0 for nobody.
    /// </summary>
    int placeKept;

    /// <summary>He has got home, and the star has been asked for.</summary>
    bool isHome;

    /// <summary>When the flying star set out; null while none flies.</summary>
    double? mStarUpEffectTime;

    public HeroDetailsShowAttribute(SceneObject parent)
    {
        window = parent;
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroAttrib, parent);
        trans_my.Find<Button>("btn").Clicked = OnBtnUpgradeClick;
        trans_my.Find<Button>("title/des").Clicked =
            OnBtnDescribeClick;
        trans_my.Find<Button>("chip/Read").Clicked = OnReadClick;
    }

    public void RefreshData(HeroProperty hero)
    {
        if (hero.Data is not { } row)
            return;

        var hasRisen = row == mCurHero?.Data && mLastStarLevel > 0 && hero.Level > mLastStarLevel;
        if (row != mCurHero?.Data)
        {
            mStarUpEffectTime = null;
            placeKept = 0;
        }

        mCurHero = hero;
        mLastStarLevel = hero.Level;
        if (hasRisen)
            LetStarFly(hero.Level - 1);
        trans_my.Find<Label>("title/name").Text = row.sName;
        foreach (var (index, kind) in values.Index())
            trans_my.Find<Label>($"table/attribnum{index + 1}/text1").Text = HeroTexts.Number(hero.Attr[kind]);
        RefreshStar();
        ShowPrice(hero, row);
        InitSkillIcon(hero, row.iListUICharacterSkillsStar.Count, hasRisen);
        if (placeKept != 0 && hero.State == HeroState.HEROE_IDLE)
            FetchStar(row, hasRisen);
    }

    void FetchStar(CSVHeroInfo row, bool hasRisen)
    {
        if (hasRisen)
        {
            NetData.Instance.HeroData?.CheckHeroInTeam(row.iID, placeKept, window);
            placeKept = 0;
        }
        else if (!isHome)
        {
            isHome = true;
            OnBtnUpgradeClick();
        }
    }

    public void OnUpdate()
    {
        if (!(Time.Now - mStarUpEffectTime > StarFlight))
            return;

        mStarUpEffectTime = null;
        RefreshStar();
    }

    void LetStarFly(int index)
    {
        mStarUpEffectTime = Time.Now;
        if (trans_my.Find("title/StarEffect")!.Children.ElementAtOrDefault(index) is not { } star)
            return;

        star.SetActive(true);
        star.Find<TweenPosition>("").ResetToBeginning();
        star.Find<TweenPosition>("").PlayForward();
    }

    /// <summary>A hero who hasn't joined yet shows the star with which he would.</summary>
    void RefreshStar()
    {
        trans_my.Find<Label>("title/Knows").Text = LocalData.Instance.GetString($"txt_hero_knows_{mLastStarLevel}");
        var lit = Math.Max(1, mLastStarLevel) - (mStarUpEffectTime is null ? 0 : 1);
        foreach (var (index, star) in trans_my.Find("title/StarFill")!.Children.Index())
            star.SetActive(index < lit);
        if (mStarUpEffectTime is not null)
            return;

        foreach (var flying in trans_my.Find("title/StarEffect")!.Children)
            flying.SetActive(false);
    }

    void ShowPrice(HeroProperty hero, CSVHeroInfo row)
    {
        var heroes = NetData.Instance.HeroData;
        var needed = heroes?.GetChipsNeeded(row.iID);
        var canRise = heroes?.CheckHeroUpgrade(row.iID) == true;
        trans_my.Find("chip")!.SetActive(needed is not null);
        trans_my.Find<Sprite>("chip/icon").Image = LocalData.Instance.ItemAll.GetValueOrDefault(row.iFragmentItemID)?.sIconPath ?? "";
        trans_my.Find<Label>("chip/name").Text = LocalData.Instance.ItemName(row.iFragmentItemID);
        trans_my.Find<Label>("chip/text").Text = HeroTexts.OutOf(heroes?.GetHeroChipCount(row.iFragmentItemID) ?? 0, needed ?? 0);
        trans_my.Find("btn/bg1")!.SetActive(canRise);
        trans_my.Find("btn/bg2")!.SetActive(!canRise && needed is not null);
        trans_my.Find("btn/RedSign")!.SetActive(canRise);
        var caption = trans_my.Find<Label>("btn/text");
        caption.Text = needed is null ? "已满星" : hero.Level > 0 ? "升星" : "合成";
        caption.Color = canRise ? Color.FromBytes(0x1e, 0x16, 0x0a) : Color.FromBytes(0xe8, 0xdf, 0xc8).WithAlpha(0.6f);
    }

    void InitSkillIcon(HeroProperty hero, int count, bool hasRisen)
    {
        var grid = trans_my.Find<Grid>("table/skill/grid");
        while (mSkillList.Count < count)
            mSkillList.Add(new HeroSkillIcon(grid.Object));
        foreach (var (index, icon) in mSkillList.Index())
            icon.RefreshData(hero, index, hasRisen);
        grid.Reposition();
    }

    void OnBtnUpgradeClick()
    {
        if (mStarUpEffectTime is not null || mCurHero?.Data is not { } row || NetData.Instance.HeroData is not { } heroes)
            return;

        if (mCurHero is { State: HeroState.HERO_TEAM, HeroActionInfo.teamIndex: var position } && heroes.CheckHeroUpgrade(row.iID))
        {
            placeKept = position;
            isHome = false;
            heroes.SendDismissHero(row.iID, position);
            return;
        }

        if (heroes.GetChipsNeeded(row.iID) - heroes.GetHeroChipCount(row.iFragmentItemID) is > 0 and var lacking)
            ShowTip("txt_drawingStuff_not_enough", LocalData.Instance.ListItems([(row.iFragmentItemID, lacking)]));
        if (!heroes.CheckHeroUpgradeAndSendMsg(row.iID))
            return;

        HeroTexts.Play(ref go_make_effect, PathDef.UIEffectGroup.E_UI_starup_01, trans_my.Find("btn")!);
    }

    void OnReadClick()
    {
        if (mCurHero is not null)
            _ = new HeroBgDescribe(window, mCurHero);
    }

    void OnBtnDescribeClick() =>
        HeroTexts.ShowNote(trans_my.Find("title/des")!, mCurHero?.Name ?? "", mCurHero?.Data?.sDesc ?? "", NoteTime);
}
