/*
 * Joins the levels and states of the clan's buildings with the stock of its depot. The constructor
 * creates each building at level 0, applies the server's list, and then creates the depot items
 * and fills in their stock. This order matters because the items take their capacity from the
 * depot building's level. Later messages go through OnBuildingLevelUp, DepotContributed and
 * RefreshDepotItem, which update the same objects that the public lists show.
 */
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The clan's four buildings and what its depot holds.</summary>
public sealed partial class NetClanBuilds
{
    public const int Func_Main = 1;
    public const int Func_Weapon = 2;
    public const int Func_Equip = 3;
    public const int Func_Depot = 4;
    /// <summary>
    /// An exclusive bound, one above the last function; a new building needs it raised, or the
    /// constructor's loop won't reach it.
    /// </summary>
    public const int Func_Max = 5;

    /// <summary>
    /// Shares its objects with lBuilds: this is for lookup by function, the list for ordered
    /// display.
    /// </summary>
    readonly Dictionary<int, NetClanBuilding> mBuilds = [];
    readonly Dictionary<int, NetClanDepotItem> mDepotItem = [];

    public NetClanBuilds(ProtoGentesBuildingListResponse proto)
    {
        for (var funcId = Func_Main; funcId < Func_Max; funcId++)
        {
            // NetClanBuilding's constructor needs a level 0 row, so a function without one is
            // logged and left out; GetBuilding then answers null for it.
            if (LocalData.Instance.ClanBuilding.Contains(funcId, 0))
                lBuilds.Add(mBuilds[funcId] = new NetClanBuilding(funcId));
            else
                LogUnknown(funcId, 0);
        }

        RefreshBuilds(proto.building);
        // Must run before the stock is applied, since RefreshDepotItem only updates items that
        // exist.
        InitDepotItems();
        RefreshDepotItem(proto.depotItem);
    }

    /// <summary>In the order of their functions.</summary>
    public List<NetClanBuilding> lBuilds { get; } = [];

    public List<NetClanDepotItem> lDepotItems { get; } = [];

    /// <summary>The most that a member can earn by gifts in a day.</summary>
    public int MaxEarnContribution => GetBuilding(Func_Main)?.Data.iDonationMax ?? 0;

    /// <summary>How many stand and are whole.</summary>
    public int SoundCount => lBuilds.Count(building => building is { Data.iFuncLv: > 0, IsDamaged: false });

    /// <summary>
    /// The count check is needed because TrueForAll is true for an empty list.
    /// </summary>
    public bool IsAllBuildSetup => lBuilds.Count > 0 && lBuilds.TrueForAll(building => building.Data.iFuncLv > 0);

    /// <summary>
    /// Looks at damage only, so a building still at level 0 counts as valid, unlike in SoundCount.
    /// </summary>
    public bool IsAllBuildsValid => lBuilds.Count > 0 && !lBuilds.Exists(building => building.IsDamaged);

    /// <summary>
    /// Items copy this when they are created or refreshed; they don't follow it by themselves.
    /// </summary>
    int DepotRoom => GetBuilding(Func_Depot)?.MaxDonateCount ?? 0;

    public NetClanBuilding? GetBuilding(int funcId) => mBuilds.GetValueOrDefault(funcId);

    public int GetDepotItemCount(int itemId) => mDepotItem.GetValueOrDefault(itemId)?.DonatedNum ?? 0;

    /// <summary>The depot pays for a new level, or else for a repair that has begun or ended.</summary>
    public void OnBuildingLevelUp(ProtoGentesBuilding info)
    {
        if (GetBuilding(info.buidingId) is not { } building)
            return;

        // Compares the message with what is still held, so it has to come before Refresh, which
        // overwrites level and state and refills both price lists. Going from level 2 to 3 takes
        // the UpdateItems of level 2, even if the state changes too. The same level with a new
        // state takes RepairItems, and no change costs nothing.
        var price = info.level > building.Data.iFuncLv ? building.UpdateItems : info.state != building.State ? building.RepairItems : [];
        foreach (var item in price)
            mDepotItem.GetValueOrDefault(item.itemId)?.Consume(item.itemCount);
        building.Refresh(info);
    }

    public void DepotContributed(ProtoGentesDepotContributeResponse info)
    {
        // One response has two effects: the player's contribution grows by contributionAchive, and
        // the item's stock by itemNum. Without a clan only the stock changes.
        NetData.Instance.MyClan?.AddDepotContribution(info.contributionAchive);
        mDepotItem.GetValueOrDefault(info.itemId)?.UpdateItem(info);
    }

    public void RefreshDepotItem(List<ProtoGentesDepotItem> depotItem)
    {
        foreach (var stock in depotItem)
        {
            if (mDepotItem.TryGetValue(stock.itemId, out var item))
                item.Refresh(stock, DepotRoom);
            else
                MyLog.LogError($"仓库本地不存在 item id : {stock.itemId}");
        }
    }

    static void LogUnknown(int funcId, int level) => MyLog.LogError($"ClanBuilding 本地不存在 func id : {funcId}, func lv :{level}");

    void RefreshBuilds(List<ProtoGentesBuilding> building)
    {
        foreach (var info in building)
        {
            // A level without a local row is logged and the building keeps its former level and
            // state.
            if (GetBuilding(info.buidingId) is { } known && LocalData.Instance.ClanBuilding.Contains(info.buidingId, info.level))
                known.Refresh(info);
            else
                LogUnknown(info.buidingId, info.level);
        }
    }

    void InitDepotItems()
    {
        foreach (var itemId in LocalData.Instance.ClanDepot.Keys)
            lDepotItems.Add(mDepotItem[itemId] = new NetClanDepotItem(itemId, DepotRoom));
    }
}
