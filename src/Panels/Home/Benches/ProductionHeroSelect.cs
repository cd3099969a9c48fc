using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lets the player put one of his heroes to work at a bench, or take him away.</summary>
public sealed class ProductionHeroSelect
{
    const int Stops = 0;
    const int Begins = 1;

    readonly SceneObject trans_root;
    readonly List<HeroDetailsIcon> mHeroIconList = [];

    public ProductionHeroSelect(SceneObject parent)
    {
        trans_root = UIUtiliy.Make(PathDef.Hero.HeroTeamReceive, parent);
        foreach (var name in (string[])["Mask", "CloseBtn", "CancelBtn"])
            trans_root.Find<Button>(name).Clicked = CloseSelf;
        trans_root.Find<Button>("ConfirmBtn").Clicked = trans_root.Find<Button>("RemoveBtn").Clicked = OnBtnConfirmClick;
        trans_root.Find("SummonBtn")!.SetActive(false);
    }

    public long BuildSrl { get; init; }

    /// <summary>The row of the chosen hero; 0 for none.</summary>
    public int CurId { get; private set; }

    static NetHeroData? Heroes => NetData.Instance.HeroData;

    HeroProperty? CurHero => Heroes?.GetHeroWithId(CurId);

    HeroProperty? Helper => Heroes?.GetHeroInWorkWithBuildingId(BuildSrl);

    public void OpenSelf() => OnClickHeroIcon(Helper?.Data?.iID ?? Heroes?.OnlyHero ?? 0);

    public void OnClickHeroIcon(int heroId)
    {
        CurId = heroId;
        HeroDetailsIcon.Fill(mHeroIconList, trans_root.Find<Table>("ScrollView/Table"), Heroes?.GetUnlockHeros() ?? [], 0);

        // Whoever works here already doesn't lie in the shade.
        mHeroIconList.ForEach(cell => cell.SetSelect(
            cell.HeroId == CurId, cell.HeroId == Helper?.Data?.iID ? HeroDetailsIcon.ToLookAt : HeroDetailsIcon.ForBench));
        var worksHere = Helper is { } helper && helper == CurHero;
        var why = worksHere ? null : WhyNot(CurHero);
        trans_root.Find("RemoveBtn")!.SetActive(worksHere);
        trans_root.Find("ConfirmBtn")!.SetActive(!worksHere && why is null);
        trans_root.Find("Why")!.SetActive(why is not null);
        trans_root.Find<Label>("Why").Text = why is null ? "" : LocalData.Instance.GetString(why);
    }

    public void OnUpdate() => mHeroIconList.ForEach(static cell => cell.OnUpdate());

    public void CloseSelf()
    {
        Post(UIMsg.MsgCode.CloseHeroSelectWidget);
        trans_root.Destroy();
    }

    /// <summary>Whoever is with the player leaves him for the bench. The others have to be free.</summary>
    static string? WhyNot(HeroProperty? hero) => hero is null or { State: HeroState.HERO_TEAM } ? null : HeroTexts.WhyBusy(hero);

    void OnBtnConfirmClick()
    {
        var worksHere = CurHero is not null && CurHero == Helper;
        var refusal = CurHero switch
        {
            null => "未选择任何英雄",
            _ when worksHere => null,
            var hero => WhyNot(hero),
        };
        if (refusal is not null)
        {
            ShowTip(refusal);
            return;
        }

        if (CurHero is { State: HeroState.HERO_TEAM, HeroActionInfo.teamIndex: var position })
            Heroes!.SendDismissHero(CurId, position);
        NetworkManager.Instance.MapProxy?.C2SHeroWork(
            new() { heroId = CurHero!.NetSrl, buildingSrlId = BuildSrl, type = worksHere ? Stops : Begins });
        CloseSelf();
    }
}
