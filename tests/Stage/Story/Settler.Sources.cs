using CSV;
using Server;
using Zell.GameData;

namespace Stage.Story;

/// <summary>What he knows of the valley: what grows, lies and is sold where.</summary>
partial class Settler
{
    const int GatheringMap = 2;

    /// <summary>Levels after which he is at home on a map.</summary>
    const int Learning = 3;

    TableSet Tables => play.Host.Tables;

    /// <summary>The maps to which he can walk.</summary>
    IEnumerable<int> OpenMaps => Tables.CSVMapConfig
        .Where(map => map is { iMapType: GatheringMap, sOpenCondition: "" } && map.iOpenLv <= Saved<RoleState>().Level)
        .Select(map => map.iMapID);

    /// <summary>A map is dangerous to a player for whom it has just opened, to one who has lost his coat, and where a boss walks.</summary>
    int DangerOf(int map)
    {
        var isBare = !Saved<Belongings>().Worn.ContainsKey(WornAt.Torso);
        var hasBoss = MonstersOf(map).Any(monster => monster?.iMaxHP >= BossHealth);
        return Math.Max(0, Tables.Map(map)!.iOpenLv + (isBare || hasBoss ? 3 : 1) * Learning - Saved<RoleState>().Level);
    }

    /// <summary>How much of a thing a visit to a map yields on average, when all is gathered and opened.</summary>
    double Harvest(int mapId, int id) => PointsWith(mapId, id).Sum(kind => kind.Harvest);

    /// <summary>The kinds of points, trees and chests on a map that give a thing, and how much of it each and all of them give.</summary>
    IEnumerable<(CSVMapCollectPoint Point, double Each, double Harvest)> PointsWith(int mapId, int id) =>
        from copy in Tables.CSVMapCopy
        where copy.iMapID == mapId
        from place in Tables.CSVMapResourceConfig
        where place.iMapCopyID == copy.iMapCopyID && place.iDataType is UnitKind.Point or UnitKind.Chest
        group place by place.iDataId into kind
        let point = Tables.CSVMapCollectPoint.Find(row => row.iCollectPointID == kind.Key && row.iCollectType != PointKind.Trader)
        where point is not null
        let each = UnitMaker.DropsOf(point).Sum(drop => Expected(drop, id))
        where each > 0
        select (point, each, each * kind.Count());

    /// <summary>How much of a thing those carry who walk about on a map.</summary>
    double Loot(int mapId, int id) => MonstersOf(mapId).Sum(monster => LootOf(monster, id));

    IEnumerable<CSVMonsterGenerator?> MonstersOf(int mapId) =>
        from copy in Tables.CSVMapCopy
        where copy.iMapID == mapId
        from place in Tables.CSVMapResourceConfig
        where place.iMapCopyID == copy.iMapCopyID && place.iDataType == UnitKind.Monster
        select Tables.Monster(place.iDataId);

    double LootOf(CSVMonsterGenerator? monster, int id) => monster?.iListDropId.Sum(drop => Expected(drop, id)) ?? 0;

    double Expected(int dropId, int id)
    {
        if (Tables.CSVDropNumber.Find(row => row.iDropID == dropId) is not { } drop)
            return 0;

        var groups = Tables.CSVDropGroup.FindAll(row => drop.iListDropGroupID.Contains(row.iDropGroupID));
        var draws = (drop.iDropLimit + drop.iDropCeiling) / 2.0;
        return groups.Where(group => group.iItemID == id).Sum(group =>
            Math.Min(1, draws * group.iRate / groups.Sum(other => other.iRate)) * (group.iDropLimit + group.iDropCeiling) / 2);
    }

    /// <summary>What the shop still sells him today; nothing before he knows of it.</summary>
    CSVStoreGoods? OfferOf(int id) => NetGuideInfo.HasShown(NetGuideConst.ShopBtn)
        ? Tables.CSVStoreGoods.Find(row => row.iItemId == id && Game.Server.Offers(Game.Player, row)
            && Saved<ShopState>().MayBuy(row.iID, row.iLimitedType, row.iLimitedNum))
        : null;
}
