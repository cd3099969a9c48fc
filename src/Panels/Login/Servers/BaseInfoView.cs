/*
 * Shows a scrolling list through a stock of entries that is reused from one filling to the next.
 * Fill binds the data to entries and makes new ones when the stock runs out; Refresh scrolls back
 * to the start and selects the first. Subclasses supply the entries through MakeNode.
 */
using System.Numerics;
using Engine;
using NetFileUtils;

namespace Zell.UI;

/// <summary>One of the two lists on the right: the servers of a region, or the player's roles.</summary>
public abstract class BaseInfoView
{
    const float ReturnStrength = 10;

    readonly SceneObject mUIRoot;
    readonly SceneObject mInfoRes;
    readonly ScrollView mScrollView;
    readonly Table mInfoTable;
    readonly Vector2 startPos;
    readonly List<IInfoNode> mInfoNodes = [];

    private protected BaseInfoView(SceneObject root)
    {
        mUIRoot = root;
        mScrollView = root.Find<ScrollView>("");
        mInfoTable = root.Find<Table>("Table");
        // The table needs at least one child: the first is the pattern that Fill passes on for
        // entries.
        mInfoRes = mInfoTable.Object[0];
        mInfoRes.SetActive(false);
        startPos = new(root.Transform.LocalPosition.X, root.Transform.LocalPosition.Y);
        mScrollView.DragFinished = OnDragFinished;
    }

    private protected bool IsShown => mUIRoot.ActiveSelf;

    public virtual void SetActive(bool isActive) => mUIRoot.SetActive(isActive);

    public virtual void Refresh()
    {
        if (mInfoNodes.Count > 0)
        {
            mScrollView.SpringTo(startPos, ReturnStrength);
            // More than a highlight: an entry built on InfoNode also makes its server the chosen
            // one.
            mInfoNodes[0].Select(true);
        }

        mInfoTable.Reposition();
    }

    public virtual void Refresh(int selectIndex) => Refresh();

    /// <summary>
    /// Handed to each entry as its preClick, so the old highlight is gone before the clicked entry
    /// lights up.
    /// </summary>
    public void OnNodeClick()
    {
        foreach (var node in mInfoNodes)
            node.Select(false);
    }

    public void OnDragFinished() => ListScroll.Settle(mScrollView, startPos);

    /// <summary>Puts the entry of a server before all others.</summary>
    private protected static void ResortServerList<T>(List<T> list, int serverId, Func<T, int> idOf)
    {
        var index = serverId == 0 ? -1 : list.FindIndex(item => idOf(item) == serverId);
        // Covers not found (-1) and already first (0). Otherwise the rest keep their order: 5, 7,
        // 9 with 9 wanted becomes 9, 5, 7.
        if (index <= 0)
            return;

        var first = list[index];
        list.RemoveAt(index);
        list.Insert(0, first);
    }

    private protected abstract IInfoNode MakeNode(SceneObject root);

    /// <summary>Shows what the list has now; entries beyond it stay hidden.</summary>
    private protected void Fill(IReadOnlyList<IInfoData> list)
    {
        // SetData shows an entry again, so with five entries and three items the last two stay
        // hidden.
        HideAllNode();
        for (var i = 0; i < list.Count; i++)
        {
            if (i == mInfoNodes.Count)
                mInfoNodes.Add(MakeNode(ListScroll.Entry(mInfoTable.Object, i, mInfoRes)));
            mInfoNodes[i].SetData(list[i], OnNodeClick);
        }
    }

    void HideAllNode()
    {
        foreach (var node in mInfoNodes)
            node.SetActive(false);
    }
}
