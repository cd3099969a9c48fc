namespace Zell.GameData;

partial class NetData
{
    readonly Dictionary<int, int> stock = [];
    (int Changes, NetInventory? Bags, MyNetHomeLand? Home) stockOf = (-1, null, null);

    /// <summary>The player's own home, wherever he is.</summary>
    [PlayersOwn]
    public MyNetHomeLand? MyHomeData { get; set; }

    /// <summary>The home that is shown; null outside.</summary>
    [PlayersOwn]
    public NetHomeLand? HomeData { get; set; }

    /// <summary>Null when nothing has happened at home since the player left it.</summary>
    [PlayersOwn]
    public NetHomeAttackRecords? HomeAttackRecords { get; set; }

    public int GetAllBuildBoxUsableItemCount(int itemId) => HomeData?.GetAllUsableItemCount(itemId) ?? 0;

    /// <summary>
    /// How many of an item the player can build with: in his bags and in the boxes at home. They are counted after a change.
    /// </summary>
    public int GetStockCount(int itemId)
    {
        var now = (NetInvenBox.Changes, Bags: MainPlayerData?.Inventory, MyHomeData);
        if (stockOf != now)
        {
            stockOf = now;
            stock.Clear();
            AddToStock(now.Bags?.Pocket);
            AddToStock(now.Bags?.ExtraBag);
            foreach (var build in MyHomeData?.lBuilds ?? [])
                AddToStock((build as NetHomeBuildBox)?.ItemBox);
        }
        return stock.GetValueOrDefault(itemId);
    }

    /// <summary>Whether there is enough of a material. One that no table knows is not asked for.</summary>
    public bool HasInStock(int itemId, int count) => GetStockCount(itemId) >= count || !LocalData.Instance.ItemAll.ContainsKey(itemId);

    void AddToStock(NetInvenBox? box)
    {
        for (var i = 0; i < box?.Items.Count; i++)
        {
            var item = box.Items[i];
            stock[item.csvData.iItemID] = stock.GetValueOrDefault(item.csvData.iItemID) + item.ItemCount;
        }
    }
}
