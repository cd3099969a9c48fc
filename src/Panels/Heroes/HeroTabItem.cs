using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A tab of the heroes' panel, with a red sign while something waits on it.</summary>
public sealed class HeroTabItem : INUICtrlMsg
{
    static readonly string[] captions = ["小队", "任务", "英雄"];

    readonly SceneObject trans_my;
    readonly EHeroPanelType mCurIndex;
    bool mIsSelected;

    public HeroTabItem(SceneObject parent, EHeroPanelType index)
    {
        mCurIndex = index;
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroTab, parent);
        trans_my.Name = $"HeroTab{(int)index + 1}";
        trans_my.Find<Label>("TabLabel").Text = captions[(int)index];
        trans_my.Find<Button>("").Clicked = OnTabClick;
        ShowRedSign();
    }

    public void ChangeTabState(EHeroPanelType target)
    {
        mIsSelected = target == mCurIndex;
        trans_my.Find("NormalBg")!.SetActive(!mIsSelected);
        trans_my.Find("SelectBg")!.SetActive(mIsSelected);
        trans_my.Find<Label>("TabLabel").Color = TabInk.Of(mIsSelected);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshHeroPanelRed)
            ShowRedSign();
    }

    public void OnUpdate()
    {
    }

    void ShowRedSign() => trans_my.Find("RedSign")!.SetActive(NetData.Instance.HeroData?.ShowTabRed(mCurIndex) == true);

    void OnTabClick()
    {
        if (!mIsSelected)
            Post(UIMsg.MsgCode.RefreshHeroTabState, mCurIndex);
    }
}
