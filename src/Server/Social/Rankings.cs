using System.Globalization;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Shows page by page whose homes are the most comfortable, and which clans have earned the most. Counted when asked.</summary>
sealed class Rankings : Feature
{
    const int ByComfort = 1;
    const int PageLength = 10;

    Clans Clans => Server.Feature<Clans>();

    protected override void Listen() => OnLobby<RankInfoRequest>((player, request) =>
    {
        var ranked = (request.rankId == ByComfort ? Homes() : Clans.All.Select(RowOf))
            .OrderByDescending(row => row.Points).ThenBy(row => row.Id).ToList();
        var pages = Math.Max(1, (ranked.Count + PageLength - 1) / PageLength);
        var page = Math.Clamp(request.page, 1, pages);
        var answer = new RankInfoResponse { rankId = request.rankId, page = page, totalPage = pages, memberCount = ranked.Count };
        answer.members.AddRange(ranked.Skip((page - 1) * PageLength).Take(PageLength).Select(row => Describe(row, ranked)));
        var own = request.rankId == ByComfort ? RowOf(player) : Clans.Of(player) is { } clan ? RowOf(clan) : null;
        answer.self = own is null ? null : Describe(own, ranked);
        player.Lobby?.Send(answer);
    });

    static Row RowOf(Clan clan) => new(clan.Id, clan.Name, clan.Earned, Text(clan.BestSeconds));

    /// <summary>The place comes first; a player who has none is told so by -1.</summary>
    static RankMember Describe(Row row, List<Row> ranked)
    {
        var place = ranked.IndexOf(row);
        return new RankMember { rankParams = { Text(place < 0 ? -1 : place + 1), Text(row.Id), row.Name, Text(row.Points), row.Remark } };
    }

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    IEnumerable<Row> Homes() => Server.Players.All.Select(RowOf).Where(row => row.Points > 0);

    Row RowOf(Player player) => new(
        player.Id, player.Name, player.Get<HomeState>().Buildings.Sum(building => Server.Tables.Building(building.buildId)?.iLuxury ?? 0),
        Clans.Of(player)?.Name ?? "");

    /// <summary>A home with its comfort and its owner's clan, or a clan with its contribution and its best seconds.</summary>
    sealed record Row(long Id, string Name, long Points, string Remark);
}
