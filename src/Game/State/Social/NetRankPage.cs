using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>The page of a ranking that came last.</summary>
public class NetRankPage
{
    public const int RankLuxury = 1;
    public const int RankClan = 2;

    /// <summary>From 1.</summary>
    public int CurPage { get; private set; }

    public int TotalPage { get; private set; }

    public int TotalRankMemberCount { get; private set; }

    /// <summary>The player's own row, as the first page told it.</summary>
    public NetRankItem? myItem { get; private set; }

    public List<NetRankItem> lItems { get; } = [];

    public void ResetPage(RankInfoResponse proto)
    {
        CurPage = proto.page;
        TotalPage = proto.totalPage;
        TotalRankMemberCount = proto.memberCount;
        if (proto is { page: 1, self: { } self })
            myItem = CreateItem(self);
        lItems.Clear();
        lItems.AddRange(proto.members.Select(CreateItem));
    }

    protected virtual NetRankItem CreateItem(RankMember proto) => new(proto);
}

/// <summary>A page of the players, by the comfort of their homes.</summary>
public sealed class NetLuxuryRankPage : NetRankPage
{
    public NetLuxuryRankPage(RankInfoResponse proto) => ResetPage(proto);

    protected override NetRankItem CreateItem(RankMember proto) => new NetLuxuryRankItem(proto);
}

/// <summary>A page of the clans.</summary>
public sealed class NetClanRankPage : NetRankPage
{
    public NetClanRankPage(RankInfoResponse proto) => ResetPage(proto);

    protected override NetRankItem CreateItem(RankMember proto) => new NetClanRankItem(proto);
}

partial class NetData
{
    [PlayersOwn] public NetRankPage? RankPage { get; set; }
}
