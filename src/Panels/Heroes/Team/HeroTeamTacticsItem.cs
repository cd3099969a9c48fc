using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>One of the choices of a tactic. Only the chosen one explains itself.</summary>
public sealed class HeroTeamTacticsItem
{
    readonly SceneObject mTag;
    readonly SceneObject mDes;
    readonly int mState;
    readonly int mCurrIndex;
    readonly Action<int> ClickEvt;

    /// <param name="root">The entry.</param>
    /// <param name="group">Which tactic it belongs to.</param>
    /// <param name="index">The value that it stands for.</param>
    /// <param name="clickEvt">Hears that value.</param>
    public HeroTeamTacticsItem(SceneObject root, int group, int index, Action<int> clickEvt)
    {
        mTag = root.Find("ok")!;
        mDes = root.Find("Des")!;
        mState = group;
        mCurrIndex = index;
        ClickEvt = clickEvt;
        root.Find<Button>("Bg").Clicked = OnBtnClickHandler;
    }

    public void Check(int index)
    {
        mTag.SetActive(index == mCurrIndex);
        mDes.SetActive(index == mCurrIndex);
    }

    void OnBtnClickHandler()
    {
        ClickEvt(mCurrIndex);
        NetData.Instance.HeroData?.SetAtkState(mState, mCurrIndex);
    }
}
