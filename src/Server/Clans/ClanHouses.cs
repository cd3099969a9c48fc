using System.Globalization;
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>The four buildings of each clan: fills the depot, raises and mends them from it, and sells from the two shops.</summary>
public sealed class ClanHouses : ClanFeature
{
    const int MendedInAStep = 50;
    const int Repairing = 1;
    const int WaitingForGoods = 2;
    const int DoubleContribution = 1;

    /// <summary>Milliseconds in which nobody else can have seen that a building has risen.</summary>
    const int NewsTime = 3000;

    int StepSeconds => Server.Tables.Global("BuildingRepairTime", 60);

    /// <summary>Reads a text like "1100#40;1105#30".</summary>
    internal static List<(int ItemId, int Count)> Costs(string text) =>
    [
        .. text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(piece => piece.Split('#'))
            .Select(parts => (int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture))),
    ];

    /// <summary>Until it is whole. Each is paid for.</summary>
    internal static int StepsLeft(ClanBuilding building) => (ClanBuilding.Whole - building.Intact + MendedInAStep - 1) / MendedInAStep;

    /// <summary>The contribution for one item that is given to the depot. At times an activity multiplies it.</summary>
    internal int WorthOf(int itemId)
    {
        var bonus = Server.Tables.CSVTimeLimitActivity.Find(row => row.iID == DoubleContribution && Server.IsInSeason(row.sActDuration));
        var rate = int.TryParse(bonus?.sActParameter, CultureInfo.InvariantCulture, out var times) ? times : 1;
        return (Server.Tables.CSVClanDepot.Find(row => row.iItemID == itemId)?.iContribution ?? 0) * rate;
    }

    internal string? Contribute(Player player, Clan clan, int itemId, int count)
    {
        if (Server.Tables.CSVClanDepot.Find(row => row.iItemID == itemId) is not { } row || count <= 0
            || row.iClanContributeLimit > clan.Buildings[ClanBuilding.Storehouse].Level)
            return "txt_server_clan_not_wanted";
        if (Now - clan.Member(player.Id)!.Joined < Server.Tables.Global("ClanContributeTimeLimit", 60) * Second)
            return "txt_server_clan_new";
        if (count > RoomOf(clan, ClanBuilding.Storehouse) - clan.Depot.GetValueOrDefault(itemId))
            return "txt_Clan_Build_DonateOverMax";

        var earned = count * WorthOf(itemId);
        if (TakeGift(player, clan, itemId, count, earned) is { } reason)
            return reason;

        clan.Depot[itemId] = clan.Depot.GetValueOrDefault(itemId) + count;
        Note(clan, Entry.GaveToDepot, player.Name, itemId, count, earned);
        player.Lobby?.Send(new ProtoGentesDepotContributeResponse { itemId = itemId, itemNum = count, contributionAchive = earned });
        foreach (var other in Others(clan, player))
            ShowDepot(other, clan);
        return null;
    }

    static void ShowDepot(Player player, Clan clan)
    {
        var answer = new ProtoGentesDepotInfoResponse { depotLevel = clan.Buildings[ClanBuilding.Storehouse].Level };
        answer.depotItems.AddRange(Stock(clan));
        player.Lobby?.Send(answer);
    }

    void ShowBuildings(Player player, Clan clan)
    {
        Mend(clan);
        var answer = new ProtoGentesBuildingListResponse();
        answer.building.AddRange(clan.Buildings.Select(entry => Describe(entry.Key, entry.Value)));
        answer.depotItem.AddRange(Stock(clan));
        player.Lobby?.Send(answer);
    }

    protected internal override void OnSecond()
    {
        foreach (var clan in All)
            Mend(clan);
    }

    protected override void Listen()
    {
        OnQuestion<ProtoGentesBuildingListRequest>((player, clan, _) => ShowBuildings(player, clan));
        OnQuestion<ProtoGentesDepotInfoRequest>((player, clan, _) => ShowDepot(player, clan));
        OnMember<ProtoGentesDepotContributeRequest>((player, clan, request) => Contribute(player, clan, request.itemId, request.itemNum));
        OnMember<ProtoGentesBuildingLevelUpRequest>((player, clan, request) => Raise(player, clan, request.buildingId));
        OnMember<ProtoGentesShopInfoRequest>((player, clan, request) => ShowShop(player, clan, request.shopId));
        OnMember<ProtoGentesShopItemExchangeRequest>(Sell);

        // depot:ITEM:COUNT sets the stock; clanBuilding:FUNCTION:LEVEL[:INTACT] a building.
        OnWord("depot", (player, words) => OwnClan(player).Depot[words.Int(0)] = words.Int(1));
        OnWord("clanBuilding", (player, words) => OwnClan(player).Buildings[words.Int(0)] = RowOf(words.Int(0), words.Int(1)) is null
            ? throw new GmException("there is no such building")
            : new ClanBuilding { Level = words.Int(1), Intact = words.Int(2, ClanBuilding.Whole) });
    }

    static IEnumerable<ProtoGentesDepotItem> Stock(Clan clan) =>
        clan.Depot.Select(entry => new ProtoGentesDepotItem { itemId = entry.Key, contributeNum = entry.Value });

    /// <summary>Takes all from the depot, or nothing.</summary>
    static bool Pay(Clan clan, string price)
    {
        var costs = Costs(price);
        if (costs.Exists(cost => clan.Depot.GetValueOrDefault(cost.ItemId) < cost.Count))
            return false;

        foreach (var (itemId, count) in costs)
            clan.Depot[itemId] -= count;
        return true;
    }

    /// <summary>A leader who asks while another's step is still news to him means that same step, and not the next.</summary>
    internal string? Raise(Player player, Clan clan, int function)
    {
        if (!clan.IsRunBy(player))
            return "txt_ClanBuild_NeedLead";
        if (!clan.Buildings.TryGetValue(function, out var building) || RowOf(function, building.Level + 1) is null)
            return "txt_ClanBuild_ReachMaxLv";
        if (building.RaisedBy != player.Id && Now < building.RaisedAt + NewsTime)
            return "txt_ClanBuild_RaisedAlready";
        if (function != ClanBuilding.CommandPost && building.Level >= clan.Buildings[ClanBuilding.CommandPost].Level)
            return "txt_ClanBuild_OverMainLv";
        if (building.Intact < ClanBuilding.Whole)
            return "txt_ClansActivity_BuildNeedRepair";
        if (!Pay(clan, RowOf(clan, function).sUpgradeItems))
            return "txt_ClanBuild_LvUpNoResource";

        Note(clan, Entry.Raised, function, ++building.Level);
        building.RaisedBy = player.Id;
        building.RaisedAt = Now;
        var news = new ProtoGentesBuildingLevelUpResponse { building = Describe(function, building) };
        player.Lobby?.Send(news);
        foreach (var other in Others(clan, player))
        {
            other.Lobby?.Send(news);
            other.News("txt_server_clan_raised", player.Name, RowOf(clan, function).sName, building.Level);
        }

        return null;
    }

    void Mend(Clan clan)
    {
        foreach (var (function, building) in clan.Buildings)
        {
            while (building.Intact < ClanBuilding.Whole && building.StepEnds <= Now)
            {
                var start = building.StepEnds == 0 ? Now : building.StepEnds;
                if (building.StepEnds != 0)
                    building.Intact = Math.Min(ClanBuilding.Whole, building.Intact + MendedInAStep);
                building.StepEnds = 0;
                if (building.Intact == ClanBuilding.Whole || !Pay(clan, RowOf(clan, function).sRepairItems))
                    break;
                building.StepEnds = start + StepSeconds * Second;
            }
        }
    }

    ProtoGentesBuilding Describe(int function, ClanBuilding building)
    {
        var steps = StepsLeft(building);
        var isPaid = building.StepEnds != 0;
        return new ProtoGentesBuilding
        {
            buidingId = function,
            level = building.Level,
            broken = building.Intact,
            state = steps == 0 ? 0 : isPaid ? Repairing : WaitingForGoods,
            lastTime = isPaid ? (int)((building.StepEnds - Now + Second - 1) / Second) + (steps - 1) * StepSeconds : steps * StepSeconds,
        };
    }

    string? ShowShop(Player player, Clan clan, int shop)
    {
        if (shop is not (ClanBuilding.Armoury or ClanBuilding.Wardrobe))
            return "txt_server_clan_not_sold";

        var level = clan.Buildings[shop].Level;
        var answer = new ProtoGentesShopInfoResponse { shopId = shop, shopLevel = level };
        answer.exchangeItems.AddRange(DayOf(player).Bought.Where(entry => Goods(shop, level, entry.Key) is not null)
            .Select(entry => new ProtoGentesShopExchangeItem { itemId = entry.Key, exchangeNum = entry.Value }));
        player.Lobby?.Send(answer);
        return null;
    }

    string? Sell(Player player, Clan clan, ProtoGentesShopItemExchangeRequest request)
    {
        var shop = request.shopId;
        var itemId = request.itemId;
        if (!clan.Buildings.TryGetValue(shop, out var building) || Goods(shop, building.Level, itemId) is not { } goods)
            return "txt_server_clan_not_sold";

        var member = clan.Member(player.Id)!;
        var bought = DayOf(player).Bought;
        var bags = new Bags(Server, player);
        if (member.Contribution < goods.iPrice)
            return "txt_Clan_Build_ContributionNotEnough";
        if (bought.GetValueOrDefault(itemId) >= goods.iMaxNum)
            return "txt_Clan_Build_ShopItemNotEnough";
        if (!bags.GiveAll([new() { itemId = itemId, itemCount = 1 }]))
            return "txt_server_bags_full";

        member.Contribution -= goods.iPrice;
        bought[itemId] = bought.GetValueOrDefault(itemId) + 1;
        bags.Tell();
        Server.SaveSoon();
        player.Lobby?.Send(
            new ProtoGentesShopItemExchangeResponse { shopId = shop, itemId = itemId, itemNum = 1, contributionCost = goods.iPrice });
        return null;
    }

    CSVClanShop? Goods(int shop, int level, int itemId) =>
        Server.Tables.CSVClanShop.Find(row => row.iNeedFunc == shop && row.iNeedFuncLv == level && row.iItemID == itemId);
}
