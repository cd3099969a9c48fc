using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>One of the choices of a tactic. Only the chosen one explains itself.</summary>
public sealed class HeroTeamTacticsItem
{
    readonly SceneObject mTag;
    readonly SceneObject mDes;
    readonly int mCurrIndex;

    /// <param name="root">The entry.</param>
    /// <param name="group">Which tactic it belongs to.</param>
    /// <param name="index">The value that it stands for.</param>
    /// <param name="clickEvt">Hears that value.</param>
    public HeroTeamTacticsItem(SceneObject root, int group, int index, Action<int> clickEvt)
    {
        (mTag, mDes, mCurrIndex) = (root.Find("ok")!, root.Find("Des")!, index);
        root.Find<Button>("Bg").Clicked = () =>
        {
            clickEvt(index);
            NetData.Instance.HeroData?.SetAtkState(group, index);
        };
    }

    public void Check(int index)
    {
        mTag.SetActive(index == mCurrIndex);
        mDes.SetActive(index == mCurrIndex);
    }
}
