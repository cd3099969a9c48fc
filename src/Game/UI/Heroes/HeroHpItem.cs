using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// A position of the team in the heads-up display: who stands there, how he is, and how long he will stay. Whoever needs a rest is shown in grey.
/// </summary>
public sealed class HeroHpItem
{
    const float TipTime = 3;

    /// <summary>The player has been told once how to dress a hero's wounds; of one with less than this part of his health at once.</summary>
    const string KnownKey = "HasDressedCompanions";
    const float Urgent = 0.4f;

    readonly int mPos;
    readonly SceneObject place;
    readonly Sprite mIcon;
    readonly Sprite img_time_bar;
    readonly Label lbl_time;
    readonly Sprite health;
    readonly SceneObject go_time_bar;
    readonly SceneObject go_summonicon;
    readonly SceneObject go_commonbg;
    readonly SceneObject go_tip;

    /// <summary>Shown while he is hurt and the player can dress his wounds. The key is for whoever needs it most.</summary>
    readonly SceneObject dressing;
    readonly SceneObject dressingKey;
    HeroProperty? mProperty;
    HeroProperty? resting;
    int? shownSeconds;

    /// <summary>What the player has been told about that, and with how much health; empty once he has heeded it.</summary>
    (string Text, float Health) advice = ("", 0);

    public HeroHpItem(SceneObject root, int position)
    {
        mPos = position;
        mIcon = root.Find<Sprite>("Icon");
        img_time_bar = root.Find<Sprite>("BarBg/Bar");
        lbl_time = root.Find<Label>("BarBg/Time");
        health = root.Find<Sprite>("Health/Fill");
        go_time_bar = root.Find("BarBg")!;
        go_summonicon = root.Find("SummonBg")!;
        place = root;
        go_commonbg = root.Find("Bg")!;
        go_tip = root.Find("tip")!;
        root.Find<Button>("").Clicked = OnClickIcon;
        root.Find<Button>("BarBg").Clicked = OnClickDes;
        dressing = root.Find("Dressing")!;
        dressingKey = dressing.Find("Key")!;
        dressing.Get<Button>()!.Clicked = Dress;
        root.SetActive(true);
    }

    /// <summary>
    /// Offers to send the hero at a position home, or to call one when it is free. While there is nobody to call it shows who would join, or
    /// where his letters are.
    /// </summary>
    public static void Choose(HeroProperty? hero, int position, SceneObject parent)
    {
        if (hero?.Data is { } row)
            AskToDismiss(hero, row, position, parent);
        else if (NetData.Instance.HeroData is { } heroes
            && heroes.GetHerosCount() > (heroes.FindWilling() is null ? 0 : heroes.GetBattleHeroesDic().Count))
            Post(UIMsg.MsgCode.ShowHeroTeamReceive, position, -1);
        else
            ShowCompanions();
        if (hero is null && NetData.Instance.HeroData is { } all && all.GetHerosCount() == 0 && all.FindWilling() is null)
            ShowTip("当前没有获得任何英雄");
    }

    /// <summary>
    /// Whoever has clicked a portrait in a fight hardly means that, so there the bright button keeps the companion. Nobody's time ends before the
    /// fight.
    /// </summary>
    static void AskToDismiss(HeroProperty hero, CSVHeroInfo row, int position, SceneObject parent)
    {
        var texts = LocalData.Instance;
        var question = SecondsLeft(hero) is > 0 and var seconds
            ? texts.Format("txt_hero_dismiss", row.sName, Tools.FormatTime_CN(seconds))
            : texts.Format("txt_hero_dismiss_late", row.sName);
        if (Danger.Current.IsOver && !Danger.IsFoeBeside())
            UIPopUpMessage.ShowMsgYesNo(parent, question, null, "txt_hero_dismiss_yes", Dismiss);
        else
            UIPopUpMessage.ShowChoice(parent, question, texts.GetString("txt_hero_dismiss_yes"), texts.GetString("txt_hero_dismiss_no"), Dismiss, static () => { });

        void Dismiss() => OnClickDismiss(row.iID, position);
    }

    static int SecondsLeft(HeroProperty hero) =>
        (int)Math.Max(0, ((hero.HeroBaseInfo?.leaveTeamTime ?? 0) - NetData.Instance.ServerNow) / TimeSpan.MillisecondsPerSecond);

    static void ShowCompanions()
    {
        if (!FieldUIController.ShowingPanels.Contains(NetGuideConst.HeroPanel))
            Post(UIMsg.MsgCode.OpenHeroPanel);
        Post(UIMsg.MsgCode.RefreshHeroTabState, EHeroPanelType.Hero);
    }

    /// <param name="unitSrl">A position whose hero isn't in the scene looks free.</param>
    public void SetHero(int unitSrl)
    {
        mProperty = SceneUnitContainer.GetUnit<HeroComponent>(unitSrl)?.Property;
        resting = mProperty is null ? NetData.Instance.HeroData?.FindResting(mPos) : null;
        Show(mProperty ?? resting);
        Refresh();
    }

    void Show(HeroProperty? hero)
    {
        go_summonicon.SetActive(hero is null);
        mIcon.Object.SetActive(hero is not null);
        mIcon.Image = hero?.Data?.sHeadIconPath ?? "";
        var isResting = hero is not null && hero == resting;
        mIcon.SetGrey(isResting);
        health.Fill = 0;
        go_time_bar.SetActive(hero is not null);
        go_commonbg.SetActive(false);
        go_tip.SetActive(false);
        lbl_time.Text = isResting ? "txt_hero_rests" : "";
        shownSeconds = null;
        img_time_bar.Fill = 0;
    }

    public void Refresh()
    {
        if (mProperty is null)
            ShowRest();
        ShowDressing();
        if (mProperty is not { HeroBaseInfo: not null, Data: { } row })
            return;

        health.Fill = mProperty.CurHP / Math.Max(1, mProperty.Attr.MaxHP);
        var seconds = SecondsLeft(mProperty);
        if (seconds == shownSeconds)
            return;

        shownSeconds = seconds;
        lbl_time.Text = Tools.FormatTime(seconds, true);
        img_time_bar.Fill = (float)seconds / Math.Max(1, row.iSummonBattleDuration);
        var isShort = seconds < LocalData.Instance.Globals.HeroStaminaTipValue;
        go_tip.SetActive(isShort);
        go_commonbg.SetActive(!isShort);
    }

    void ShowDressing()
    {
        dressing.SetActive(HeroDressing.IsAskedFor(mProperty));
        if (mProperty?.HealthInSight <= advice.Health)
        {
            advice.Health = mProperty.HealthInSight;
        }
        else if (advice.Text.Length > 0)
        {
            UIPopUpMessage.TakeBack(place.GetAbove<UIRoot>()!.Object, advice.Text);
            advice = ("", 0);
        }

        if (!dressing.ActiveSelf)
            return;

        var isWorst = HeroDressing.FindWorst() == mProperty;
        dressing.Get<HotKey>()!.Enabled = isWorst;
        dressingKey.SetActive(isWorst);
        if (!(Danger.Current.HasPassed || mProperty!.HealthInSight < Urgent) || Settings.Current.GetInt(KnownKey) != 0)
            return;

        Settings.Current.Set(KnownKey, 1);
        advice = (LocalData.Instance.Format("txt_hero_dress", mProperty!.Name), mProperty.HealthInSight);
        Post(UIMsg.MsgCode.ShowTipMsg, advice.Text);
    }

    void Dress()
    {
        if (mProperty is null)
            return;

        Settings.Current.Set(KnownKey, 1);
        HeroDressing.Dress(mProperty);
    }

    void ShowRest()
    {
        var now = NetData.Instance.HeroData?.FindResting(mPos);
        if (now != resting)
        {
            resting = now;
            Show(now);
        }
    }

    void OnClickIcon() => Choose(mProperty, mPos, UIManager.Instance.Root!);

    void OnClickDes()
    {
        if (mProperty is null)
        {
            OnClickIcon();
            return;
        }

        var texts = LocalData.Instance;
        var condition = mProperty.Energy switch
        {
            <= 0 => "状况不佳！战力受损",
            var energy when energy < texts.Globals.HeroEquipmentTipValue => "状况下降",
            _ => "状况良好",
        };
        UIItemToolTipManager.ReCreatUIToolTip(
            UIItemToolTipManager.Join(texts.GetString(condition), texts.GetString("休息可以补充精力值")), TooltipPlace.Beside(go_time_bar),
            PathDef.CommonGroup.UIItemTip, 0, true, TipTime);
    }

    static void OnClickDismiss(int heroId, int position) => NetData.Instance.HeroData?.SendDismissHero(heroId, position);
}
