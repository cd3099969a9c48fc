using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Shows the team in the field: a bar over each hero, and the row of their faces in the heads-up display.</summary>
public sealed class HeroHpController : INUICtrl
{
    const int HeroesChanged = (int)UIMsg.MsgCode.OnGetHeroInfos;

    /// <summary>By the serials of the scene.</summary>
    readonly Dictionary<int, HeroHpState> mDic = [];

    readonly List<HeroHpItem> mItemLst = [];
    SceneObject? mUITransform;
    SceneObject? trans_HeroItem;
    Camera? mCamera;

    public static HeroHpController Instance => World.Current.Get<HeroHpController>();

    public void Init(SceneObject uiRoot)
    {
        if (mUITransform is null)
            Messenger.AddListener(HeroesChanged, Refresh);
        mUITransform = uiRoot;
        mCamera = uiRoot.GetBelow<Camera>();
    }

    public void InitMain(SceneObject row)
    {
        trans_HeroItem = row;
        mItemLst.Clear();
        LevelUpUpdate();
    }

    public void SetActive(bool show) => trans_HeroItem?.SetActive(show);

    /// <summary>Adds the positions that the player's level has opened.</summary>
    public void LevelUpUpdate()
    {
        while (trans_HeroItem is { } row && mItemLst.Count < Math.Min(NetHeroData.GetPosCount(), row.ChildCount))
            mItemLst.Add(new HeroHpItem(row[mItemLst.Count], mItemLst.Count + 1));
        Refresh();
    }

    public void Add(int unitSrl)
    {
        if (mUITransform.Missing() || mDic.ContainsKey(unitSrl))
            return;

        var bar = mDic[unitSrl] = ReferencePool.Acquire<HeroHpState>();
        bar.Init(mUITransform, mCamera);
        bar.ResetMonsterInfo(unitSrl);
        Refresh();
    }

    public void Remove(int unitSrl)
    {
        if (mDic.Remove(unitSrl, out var bar))
            ReferencePool.Release(bar);
    }

    public void SetActive(int unitSrl, bool allowed) => mDic.GetValueOrDefault(unitSrl)?.SetActive(allowed);

    public void OnUpdate()
    {
        foreach (var bar in mDic.Values)
            bar.OnUpdate();
        foreach (var position in mItemLst)
            position.Refresh();
    }

    public void Clear()
    {
        if (mUITransform is not null)
            Messenger.RemoveListener(HeroesChanged, Refresh);
        mDic.Clear();
        mItemLst.Clear();
        mUITransform = null;
        trans_HeroItem = null;
        mCamera = null;
    }

    void Refresh()
    {
        for (var i = 0; i < mItemLst.Count; i++)
            mItemLst[i].SetHero(NetData.Instance.HeroData?.GetBattleHeroesDic().GetValueOrDefault(i + 1)?.UnitSrl ?? 0);
    }
}
