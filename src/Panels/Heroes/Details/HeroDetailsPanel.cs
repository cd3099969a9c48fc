using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The tab with all heroes, owned or not, and everything about the chosen one.</summary>
public sealed class HeroDetailsPanel : NUISubController, IFullScreenPanel
{
    const int PictureSize = 1024;
    const int Minute = 60;

    readonly SceneObject trans_my;
    readonly List<HeroDetailsIcon> mUnlockList = [];
    readonly List<HeroDetailsIcon> mLockList = [];
    readonly Camera_3DUICtrl mRole3D = new();
    readonly PanelLights lights = new();
    readonly HeroShowModelInfo mModelInfo;
    readonly HeroDetailsShowAttribute mAttrib;

    /// <summary>Those who have joined, as far as the panel knows.</summary>
    readonly HashSet<int> joined = [];
    readonly Action leave;
    int mCurId;

    /// <param name="parent">Where the tab stands.</param>
    /// <param name="leave">Closes everything, so that one sees who comes. While somebody else would join it stays open.</param>
    public HeroDetailsPanel(SceneObject parent, Action leave)
    {
        this.leave = leave;
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroDetailsPanel, parent);
        AddCtrl(mModelInfo = new HeroShowModelInfo(trans_my));
        AddCtrl(mAttrib = new HeroDetailsShowAttribute(trans_my));
        AddCtrl(mRole3D);
    }

    static NetHeroData? Heroes => NetData.Instance.HeroData;

    static IEnumerable<int> Owned => Heroes?.GetUnlockHeros().Select(hero => hero.Data?.iID ?? 0) ?? [];

    /// <summary>Somebody who would join comes first: he may be why the player looks.</summary>
    public void OpenSelf()
    {
        trans_my.SetActive(true);
        joined.UnionWith(Owned);
        mRole3D.OpenSelf(0, PictureSize, PictureSize);
        mModelInfo.SetTexture(mRole3D.RenderResult);
        RefreshIcon();
        Choose(Heroes?.FindWilling()?.iID ?? mUnlockList.Concat(mLockList).FirstOrDefault()?.HeroId ?? 0);
        lights.SwitchModelDirectLight();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        if (msg.Code == UIMsg.MsgCode.OnClickHeroIcon)
        {
            Choose((int)msg.Data!);
        }
        else if (msg.Code is UIMsg.MsgCode.OnGetHeroInfos or UIMsg.MsgCode.UpdateHeroInfoResult)
        {
            RefreshIcon();
            RefreshHeroDetails();
            foreach (var newcomer in Owned.Where(joined.Add).ToList())
                OfferToCall(newcomer);
        }
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        mUnlockList.ForEach(static cell => cell.OnUpdate());
    }

    public void AppQuit()
    {
    }

    public void CloseSelf()
    {
        lights.Restore();
        trans_my.SetActive(false);
        mRole3D.DestroyCamera();
    }

    /// <summary>Whoever has just joined can come along at once, if there is room in the team. Otherwise he says his first words here.</summary>
    void OfferToCall(int id)
    {
        if (Heroes is not { } heroes || heroes.GetHeroWithId(id) is not { Data: { } row } hero)
            return;

        var free = Enumerable.Range(1, NetHeroData.GetPosCount()).FirstOrDefault(place => !heroes.GetBattleHeroesDic().ContainsKey(place));
        if (free == 0)
        {
            ShowTip("txt_hero_meets_full_team", hero.Name, hero.Introduction);
            return;
        }

        hero.IsNew = true;
        var texts = LocalData.Instance;
        UIPopUpMessage.ShowOffer(
            trans_my, texts.Format("txt_hero_come_along", hero.Name, row.iSummonBattleDuration / Minute, row.iSummonEnergyCost),
            texts.GetString("txt_hero_come_later"), texts.GetString("txt_hero_come_now"), () =>
            {
                heroes.CheckHeroInTeam(id, free, trans_my);
                if (heroes.FindWilling() is { } next)
                    Choose(next.iID);
                else
                    leave();
            });
    }

    void RefreshIcon()
    {
        HeroDetailsIcon.Fill(mUnlockList, trans_my.Find<Table>("ScrollView/unlock"), Heroes?.GetUnlockHeros() ?? [], 0, showRed: true);
        HeroDetailsIcon.Fill(mLockList, trans_my.Find<Table>("ScrollView/lock"), Heroes?.GetLockHeros() ?? [], 0, showRed: true);
        foreach (var (index, cell) in mLockList.Index())
            cell.ModifyName(index);
        trans_my.Find<Table>("ScrollView").Reposition();
    }

    void Choose(int id)
    {
        mCurId = id;
        mRole3D.ResetPlayer(RefreshHeroDetails());
    }

    HeroProperty? RefreshHeroDetails()
    {
        foreach (var cell in mUnlockList.Concat(mLockList))
            cell.SetSelect(cell.HeroId == mCurId, HeroDetailsIcon.ToLookAt);
        if ((Heroes?.GetHeroWithId(mCurId) ?? new HeroProperty(mCurId)) is not { Data: not null } hero)
            return null;

        mModelInfo.RefreshData(hero);
        mAttrib.RefreshData(hero);
        return hero;
    }
}
