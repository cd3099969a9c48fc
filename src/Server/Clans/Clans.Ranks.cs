using Game.ServerCore.pb;

namespace Server;

partial class Clans
{
    // The stages of an impeachment, as the log tells them.
    const int Impeached = 1;
    const int LeaderCame = 2;
    const int LeaderStayedAway = 3;
    const int Inherited = 4;

    protected internal override void OnSecond()
    {
        foreach (var clan in All.Where(clan => clan.Impeacher != 0 && clan.ImpeachmentEnds <= Now))
        {
            var heir = clan.Impeacher;
            Note(clan, Entry.Impeachment, NameOf(clan.Head().Id), LeaderStayedAway);
            Note(clan, Entry.Impeachment, NameOf(heir), Inherited);
            Crown(clan, clan.Member(heir)!);
            ShowMembers(clan);
        }
    }

    static void Crown(Clan clan, ClanMember heir)
    {
        clan.Head().Rank = Clan.Ordinary;
        heir.Rank = Clan.Leader;
        clan.Impeacher = 0;
    }

    string? Appoint(Player player, Clan clan, ProtoSetGentesPositionRequest request)
    {
        if (clan.RankOf(player) != Clan.Leader)
            return "txt_ClanBuild_NeedLead";
        if (clan.Member(request.memberId) is not { Rank: not Clan.Leader } member || request.position is not (Clan.Vice or Clan.Ordinary))
            return "txt_server_clan_no_member";

        if (member.Rank != request.position)
        {
            var vices = clan.Members.Count(other => other.Rank == Clan.Vice);
            if (request.position == Clan.Vice && vices >= Server.Tables.Global("ClanViceLeaderMaxNum", 4))
                return "txt_clan_reach_viceleadermax";

            member.Rank = request.position;
            Note(clan, member.Rank == Clan.Vice ? Entry.Promoted : Entry.Demoted, NameOf(member.Id));
            ShowMembers(clan, player);
        }
        player.Lobby?.Send(new ProtoSetGentesPositionResponse { memberId = member.Id, position = member.Rank });
        return null;
    }

    string? HandOver(Player player, Clan clan, long memberId)
    {
        if (clan.RankOf(player) != Clan.Leader)
            return "txt_ClanBuild_NeedLead";
        if (clan.Member(memberId) is not { Rank: not Clan.Leader } heir)
            return "txt_server_clan_no_member";
        if (!clan.IsLasting && Server.Players.Find(memberId) is { IsNeighbour: true })
            return "txt_server_clan_wont_lead";

        Crown(clan, heir);
        Note(clan, Entry.Impeachment, NameOf(memberId), Inherited);
        ShowMembers(clan, player);
        player.Lobby?.Send(new ProtoTransforGentesPositionResponse { memberId = memberId });
        return null;
    }

    string? Impeach(Player player, Clan clan)
    {
        if (clan.Impeacher != 0)
            return "txt_impeach_leader_tip";
        if (Now - LastSeen(Server.Players.Find(clan.Head().Id)!) < Server.Tables.Global("NotLoggedTime", 7) * Day)
            return "txt_server_clan_leader_here";

        var hours = Server.Tables.Global("ImpeachTime", 24);
        clan.Impeacher = player.Id;
        clan.ImpeachmentEnds = Now + hours * Hour;
        Note(clan, Entry.Impeachment, player.Name, Impeached);
        ShowMembers(clan);
        player.Tell("txt_server_clan_impeached", hours);
        return null;
    }

    long LastSeen(Player player) =>
        player.IsOnline ? Now : Neighbour.Find(player.Id) is { } away ? Now - away.DaysAway * Day : player.Get<ClanState>().LastSeen;

    string NameOf(long id) => Server.Players.Find(id)?.Name ?? "";
}
