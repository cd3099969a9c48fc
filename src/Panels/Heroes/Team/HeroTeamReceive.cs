using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Lets the player call as many heroes as the team has free positions.</summary>
public sealed class HeroTeamReceive(SceneObject parent) : HeroChoice(parent, "召唤", UIMsg.MsgCode.CloseHeroTeamReceive)
{
    /// <summary>In the order in which they were chosen.</summary>
    readonly List<int> mSelectHeroQue = [];

    /// <summary>Whoever joins later has been asked over by the click that opened this window, and is meant.</summary>
    readonly List<HeroProperty> known = [.. Heroes?.GetUnlockHeros() ?? []];

    int mCurHeroPos = -1;

    /// <summary>Somebody at a bench or on an errand whom the player has clicked all the same. He comes alone, after a question. 0 for nobody.</summary>
    int busyHero;

    static IEnumerable<int> FreePositions =>
        Enumerable.Range(1, NetHeroData.GetPosCount()).Where(position => Heroes?.GetBattleHeroesDic().ContainsKey(position) != true);

    /// <summary>The one hero who is free, or else who isn't in the team yet, and who needn't be chosen; null when there are more, or none.</summary>
    static HeroProperty? Only
    {
        get
        {
            var others = Heroes?.GetUnlockHeros().FindAll(static hero => hero.State != HeroState.HERO_TEAM);
            var free = others?.FindAll(static hero => hero.State == HeroState.HEROE_IDLE);
            return free is [var first] ? first : others is [var only] ? only : null;
        }
    }

    HeroProperty? Meant => Heroes?.GetHeroWithId(busyHero) ?? Heroes?.GetUnlockHeros().Except(known).FirstOrDefault() ?? Only;

    public void OpenSelf(int heroPos)
    {
        mCurHeroPos = heroPos;
        RefreshIcon();
        FieldUIController.ShowingPanels.Add(NetGuideConst.HeroSummonPanel);
    }

    public void ClickBusyHero(int id)
    {
        mSelectHeroQue.Clear();
        busyHero = id;
        RefreshHighLightIcon();
    }

    public override void ClickHeroIcon(int id)
    {
        busyHero = 0;
        RefreshSelectList(id);
        RefreshHighLightIcon();
    }

    /// <summary>Once he has been called, or not, the player needn't read any more how it is done.</summary>
    public override void CloseSelf()
    {
        UIPopUpMessage.TakeBack(Root.GetAbove<UIRoot>()!.Object, LocalData.Instance.GetString("该英雄正在忙碌，无法召唤"));
        FieldUIController.ShowingPanels.Remove(NetGuideConst.HeroSummonPanel);
        base.CloseSelf();
    }

    protected override void RefreshHighLightIcon()
    {
        var meant = mSelectHeroQue.Count == 0 ? Meant?.Data?.iID : null;
        mHeroIconList.ForEach(cell => cell.SetSelect(cell.HeroId == meant || mSelectHeroQue.Contains(cell.HeroId), HeroDetailsIcon.ForTeam));
        Root.Find<Sprite>("SummonBtn").SetGrey(mSelectHeroQue.Count == 0 && meant is null);
    }

    protected override void OnBtnConfirmClick()
    {
        if (mSelectHeroQue.Count == 0 && Meant is { Data.iID: var id })
            mSelectHeroQue.Add(id);
        if (mSelectHeroQue.Count == 0)
        {
            var busy = Heroes?.GetHeroWithId(Heroes.OnlyHero);
            ShowTip(busy is null ? "未选择任何英雄" : HeroTexts.WhyBusy(busy)!);
            return;
        }

        // A question has to outlive this window.
        foreach (var (hero, position) in mSelectHeroQue.Zip(mSelectHeroQue.Count == 1 ? [mCurHeroPos] : FreePositions))
            Heroes?.CheckHeroInTeam(hero, position, Root.Parent!);
        Post(UIMsg.MsgCode.CloseHeroTeamReceive);
    }

    /// <summary>One too many takes the place of the first.</summary>
    void RefreshSelectList(int id)
    {
        if (!mSelectHeroQue.Remove(id))
            mSelectHeroQue.Add(id);
        if (mSelectHeroQue.Count > FreePositions.Count())
            mSelectHeroQue.RemoveAt(0);
    }
}
