using System.Globalization;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Shows whose homes are the most comfortable, page by page.</summary>
sealed class Rankings : Feature
{
    const int ByComfort = 1;
    const int PageLength = 10;

    protected override void Listen() => OnLobby<RankInfoRequest>((player, request) =>
    {
        var ranked = request.rankId == ByComfort
            ? Server.Players.All.Where(other => ComfortOf(other) > 0).OrderByDescending(ComfortOf).ThenBy(other => other.Id).ToList()
            : [];
        var pages = Math.Max(1, (ranked.Count + PageLength - 1) / PageLength);
        var page = Math.Clamp(request.page, 1, pages);
        var answer = new RankInfoResponse { rankId = request.rankId, page = page, totalPage = pages, memberCount = ranked.Count };
        answer.members.AddRange(ranked.Skip((page - 1) * PageLength).Take(PageLength).Select(other => Describe(other, ranked)));
        if (request.rankId == ByComfort)
            answer.self = Describe(player, ranked);
        player.Lobby?.Send(answer);
    });

    int ComfortOf(Player player) => player.Get<HomeState>().Buildings.Sum(building =>
        Server.Tables.CSVHomeBuildModel.Find(row => row.iBuildID == building.buildId)?.iLuxury ?? 0);

    /// <summary>Place, id, name, comfort and clan. Who has no place is told so by -1.</summary>
    RankMember Describe(Player player, List<Player> ranked)
    {
        var member = new RankMember();
        var place = ranked.IndexOf(player);
        var name = player.Get<RoleState>().Name;
        member.rankParams.AddRange([Text(place < 0 ? -1 : place + 1), Text(player.Id), name, Text(ComfortOf(player)), ""]);
        return member;
    }

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
