using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>A list of things that go over the counter for copper, one of which is chosen.</summary>
public abstract class StoreChangeBaseView
{
    readonly SceneObject mMyRoot;
    readonly Table mUITable;
    readonly List<ExchangeItemBase> mItems = [];
    readonly int CurSubType;

    private protected StoreChangeBaseView(SceneObject root, int subType)
    {
        mMyRoot = root;
        CurSubType = subType;
        mUITable = root.Find<Table>("ScrollView/Table");
        mUITable.Object[0].SetActive(false);
    }

    /// <summary>The answer to the last swap is on its way.</summary>
    private protected static bool IsSwapping => NetworkManager.Instance.Awaits<S2CConversion>();

    private protected ExchangeItemBase? mCurrItem { get; private set; }

    /// <summary>The template of the cells, of which the table holds the first.</summary>
    private protected abstract string CellTemplate { get; }

    public void SetActive(bool active)
    {
        mMyRoot.SetActive(active);
        Refresh();
    }

    public void Refresh()
    {
        if (!mMyRoot.ActiveInHierarchy || NetData.Instance.NetStoreData?.GetConversionData(CurSubType) is not { } swaps)
            return;

        for (var i = 0; i < swaps.Count; i++)
        {
            if (i == mItems.Count)
                mItems.Add(MakeCell(i == 0 ? mUITable.Object[0] : UIUtiliy.Make(CellTemplate, mUITable.Object)));
            mItems[i].SetData(swaps[i], OnItemClick);
        }

        if ((mCurrItem ?? mItems.FirstOrDefault()) is { } chosen)
            OnItemClick(chosen);
        mUITable.Reposition();
    }

    public virtual void OnItemClick(ExchangeItemBase item)
    {
        mCurrItem?.Select(false);
        mCurrItem = item;
        item.Select(true);
    }

    private protected abstract ExchangeItemBase MakeCell(SceneObject root);

    /// <summary>One swap at a time. The answer doesn't tell how many are left, so that is asked after it.</summary>
    private protected static void Swap(int kind, NetConversionData swap, int count)
    {
        var network = NetworkManager.Instance;
        if (!IsSwapping)
        {
            network.Ask<S2CConversion>(
                new AnswerCallback(() => network.MapProxy?.GetShopInfoRequest(new())),
                server => server.C2SConversion(new() { type = kind, shopId = swap.Data.iID, num = count }));
        }
    }
}
