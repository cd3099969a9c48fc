using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A hero in a list: his face, what he is doing, and his energy with what the choice would make of it.</summary>
public sealed class HeroDetailsIcon
{
    /// <summary>What a hero is chosen for.</summary>
    public const int ToLookAt = 0, ForErrand = 1, ForTeam = 2, ForItem = 3, ForBench = 4;

    readonly SceneObject trans_my;
    readonly Sprite img_blue;
    readonly Sprite img_green;
    readonly Sprite img_red;
    readonly Sprite img_select_energy;
    readonly Sprite img_select_energy1;
    readonly SceneObject go_summon_CD;
    readonly bool mCancelSelect;
    HeroProperty? mCurHero;
    bool mIsSelect;
    bool mInteractive;
    bool mShowRed;
    int mSelectType;
    int mTaskId;
    int mItemId;
    (string? Reason, int Seconds) shownPause = ("", 0);

    /// <param name="parent">The list.</param>
    /// <param name="cancelSelect">1 passes a click on the chosen cell on, too.</param>
    public HeroDetailsIcon(SceneObject parent, int cancelSelect)
    {
        mCancelSelect = cancelSelect == 1;
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroDetailsIcon, parent);
        img_blue = trans_my.Find<Sprite>("Energy/StripBlue");
        img_green = trans_my.Find<Sprite>("Energy/StripGreen");
        img_red = trans_my.Find<Sprite>("Energy/StripRed");
        img_select_energy = trans_my.Find<Sprite>("Energy/StripEnergy");
        img_select_energy1 = trans_my.Find<Sprite>("Energy/StripEnergy1");
        go_summon_CD = trans_my.Find("Mask")!;
        trans_my.Find<Button>("btn").Clicked = OnIconClick;
    }

    /// <summary>The hero's row.</summary>
    public int HeroId { get; private set; }

    /// <summary>Makes a list hold one cell for each of some heroes.</summary>
    public static void Fill(List<HeroDetailsIcon> cells, Table table, List<HeroProperty> heroes, int cancelSelect, bool showRed = false)
    {
        while (cells.Count < heroes.Count)
            cells.Add(new HeroDetailsIcon(table.Object, cancelSelect));
        for (; cells.Count > heroes.Count; cells.RemoveAt(cells.Count - 1))
            cells[^1].Close();
        foreach (var (cell, hero) in cells.Zip(heroes))
        {
            cell.ShowRedPoint(showRed);
            cell.RefreshData(hero, true);
        }

        table.Reposition();
    }

    public void RefreshData(HeroProperty? hero, bool interactive)
    {
        if (hero?.Data is not { } row)
            return;

        mCurHero = hero;
        mInteractive = interactive;
        HeroId = row.iID;
        var heroes = NetData.Instance.HeroData;
        var isOwned = hero.HeroBaseInfo is not null;
        trans_my.Find<Sprite>("icon/tex").Image = row.sHeadIconPath;
        trans_my.Find<Sprite>("icon/tex").SetGrey(!isOwned);
        trans_my.Find<Label>("name").Text = row.sName;
        trans_my.Find<Label>("chip/text").Text =
            HeroTexts.OutOf(heroes?.GetHeroChipCount(row.iFragmentItemID) ?? 0, row.iListRequiredFragments.FirstOrDefault());
        Show("btn", interactive);
        Show("state/state1", hero.State == HeroState.HERO_SENDING);
        Show("state/state2", hero.State == HeroState.HERO_TEAM);
        Show("state/state3", hero.State == HeroState.HERO_WORK);
        Show("Energy", isOwned);
        Show("bg1", isOwned);
        Show("chip", !isOwned);
        Show("bg2", !isOwned);
        Show("redpoint", mShowRed && heroes?.CheckHeroUpgrade(HeroId) == true);
        shownPause = ("", 0);
        OnUpdate();
    }

    public void SetSelect(bool select, int type)
    {
        mIsSelect = select;
        mSelectType = type;
        Show("highlight", select);
    }

    public void SetTaskId(int id) => mTaskId = id != 0 ? id : mTaskId;

    public void SetUseItemId(int id) => mItemId = id != 0 ? id : mItemId;

    public void ShowRedPoint(bool show) => mShowRed = show;

    /// <summary>Numbers the cell, so that the guide can point at it.</summary>
    public void ModifyName(int index) => trans_my.Name = $"{trans_my.Name.Split('_')[0]}_{index}";

    public void OnUpdate()
    {
        if (mCurHero is not { HeroBaseInfo: { } info } hero)
            return;

        var isIdle = hero.State == HeroState.HEROE_IDLE;
        var needsRest = isIdle && mSelectType is not (ForBench or ForErrand);
        ShowPause(hero, needsRest ? (int)Math.Max(0, (info.cdEndTime - NetData.Instance.ServerNow) / TimeSpan.MillisecondsPerSecond) : 0);
        var change = mIsSelect ? ChangeOf(hero) : null;
        var isFull = hero.Energy >= hero.MostEnergy;
        ShowStrip(img_blue, change is null && isIdle && isFull, 0);
        ShowStrip(img_red, change is null && !isIdle, 0);
        ShowStrip(img_green, change is not null || (isIdle && !isFull), Math.Min(change ?? 0, 0));
        ShowStrip(img_select_energy, change is not null && mSelectType != ForItem, 0);
        ShowStrip(img_select_energy1, change is not null && mSelectType == ForItem && !isFull, change ?? 0);

        void ShowStrip(Sprite strip, bool isShown, int more)
        {
            strip.Object.SetActive(isShown);
            strip.Fill = hero.MostEnergy > 0 ? (hero.Energy + more) / hero.MostEnergy : 0;
        }
    }

    public void Close() => trans_my.Destroy();

    /// <summary>What the choice would do to his energy; null when there is nothing to show.</summary>
    int? ChangeOf(HeroProperty hero) => mSelectType switch
    {
        ForErrand => -LocalData.Instance.HeroTasks.GetValueOrDefault(mTaskId)?.ienergyCost,
        ForTeam => -hero.Data?.iSummonEnergyCost,
        ForItem => LocalData.Instance.ItemAll.GetValueOrDefault(mItemId)?.iParamValue ?? 0,
        _ => null,
    };

    /// <summary>Whoever can't be had now lies in the shade, with the reason and the time until he is free, if anybody knows it.</summary>
    /// <param name="hero">Whom the cell shows.</param>
    /// <param name="seconds">How long he still rests.</param>
    void ShowPause(HeroProperty hero, int seconds)
    {
        var reason = mSelectType is ForErrand or ForTeam || (mSelectType == ForBench && hero.State != HeroState.HERO_TEAM)
            ? HeroTexts.WhereNow(hero)
            : null;
        if (reason is not null)
            seconds = Math.Max(0, NetHeroData.GetHeroSendTime(hero.HeroActionInfo));
        if ((reason, seconds) == shownPause)
            return;

        shownPause = (reason, seconds);
        go_summon_CD.SetActive(reason is not null || seconds > 0);
        var detail = reason is null ? Tools.FormatTime_hms(seconds) : HeroTexts.BenchOf(hero) ?? Tools.FormatTime_CN(seconds);
        go_summon_CD.Find<Label>("Time").Text = $"{LocalData.Instance.GetString(reason ?? "txt_hero_is_resting")}\n{detail}".TrimEnd();
        trans_my.Find<Sprite>("icon/tex").SetGrey(reason is not null || seconds > 0);
    }

    void Show(string path, bool isShown) => trans_my.Find(path)!.SetActive(isShown);

    void OnIconClick()
    {
        if (mInteractive && (!mIsSelect || mCancelSelect))
            Post(UIMsg.MsgCode.OnClickHeroIcon, HeroId);
    }
}
