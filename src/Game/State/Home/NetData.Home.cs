using Game.ServerCore.pb;

namespace Zell.GameData;

partial class NetData
{
    /// <summary>The player's own home, wherever he is.</summary>
    [PlayersOwn]
    public MyNetHomeLand? MyHomeData { get; set; }

    /// <summary>The home that is shown; null outside.</summary>
    [PlayersOwn]
    public NetHomeLand? HomeData { get; set; }

    /// <summary>Null when nothing has happened at home since the player left it.</summary>
    [PlayersOwn]
    public NetHomeAttackRecords? HomeAttackRecords { get; set; }

    /// <summary>What has happened at home and the player hasn't read yet, the newest first; null for nothing.</summary>
    [PlayersOwn]
    public List<PbAttackHomeInfo>? UnreadVisits { get; set; }

    /// <summary>Null when there are none.</summary>
    [PlayersOwn]
    public WallGaps? WallGaps { get; set; }

    /// <summary>By type, the names of what can be built as the player has seen it listed.</summary>
    [PlayersOwn]
    public Dictionary<int, List<string>>? BuildCardOrders { get; set; }

    /// <summary>The kind of blueprints that the player looked at last.</summary>
    [PlayersOwn]
    public int BlueprintTab { get; set; }

    /// <summary>The blueprint that he looked at last.</summary>
    [PlayersOwn]
    public int LastBlueprint { get; set; }

    /// <summary>What his diary had him learn when the blueprints last opened with that.</summary>
    [PlayersOwn]
    public int LastLesson { get; set; }

    /// <summary>The blueprint of what he has worn out and was told to make anew, until he looks it up; 0 for none.</summary>
    [PlayersOwn]
    public int WornOut { get; set; }

    /// <summary>
    /// Seconds by which the sun is ahead of the device's clock where the player meets others; less than nothing when nobody has seen it there.
    /// </summary>
    [PlayersOwn]
    public int SharedSun { get; set; }

    public int GetAllBuildBoxUsableItemCount(int itemId) => HomeData?.GetAllUsableItemCount(itemId) ?? 0;

    /// <summary>How many of an item the player can build with: in his bags and, while he is at home, in its boxes.</summary>
    public int GetStockCount(int itemId) => (MainPlayerData?.Inventory?.Counts.Of(itemId) ?? 0) + GetAllBuildBoxUsableItemCount(itemId);

    /// <summary>Of some things a home takes only so many, and he has them all: there, in his crates or in his bags.</summary>
    public bool HasAllForHome(int itemId) => LocalData.Instance.HomeBuildModel.GetValueOrDefault(itemId) is { iMaxAmount: > 0 } model
        && MyHomeData is { } home && home.GetBuildCount(model) + GetStockCount(itemId) >= model.iMaxAmount;

    /// <summary>Whether there is enough of a material. One that no table knows is not asked for.</summary>
    public bool HasInStock(int itemId, int count) => GetStockCount(itemId) >= count || !LocalData.Instance.ItemAll.ContainsKey(itemId);
}
