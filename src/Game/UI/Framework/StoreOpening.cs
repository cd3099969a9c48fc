using Zell.GameData;

namespace Zell.UI;

/// <summary>The way into the store: it opens as soon as the server has told counts and prices.</summary>
public static class StoreOpening
{
    /// <summary>Opens it where the packs are. Where nobody can pay they stand among the goods.</summary>
    public static void AskForPacks(int subTab = 0)
    {
        if (GameDefine.IsBlockedPay)
            Ask(NetStoreTabs.TabMarket);
        else
            Ask(NetStoreTabs.TabSpecial, subTab);
    }

    public static void Ask(int tab, int subTab = 0)
    {
        if (NetData.Instance.NetStoreData is { } store)
        {
            store.StoreTabType = tab;
            store.StoreSubTabType = subTab;
        }
        CharacterGoldCtrl.AwakeRequestGoods();
    }
}
