using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.GameData;

/// <summary>The members of the player's clan, two pages at a time.</summary>
public sealed class MemberPageCache(int curPage, int totalpage, List<ProtoGentesMember> lmembers)
    : PageCache<ProtoGentesMember>(curPage, totalpage, lmembers)
{
    IEnumerable<ClanMemberPage> Pages => mPageCaches.OfType<ClanMemberPage>();

    public int GetPositionCount(int pos) => Pages.Sum(page => page.GetPositionCount(pos));

    /// <summary>Begins again with the first page. If that is held, it stays until the new one is there.</summary>
    public void RefreshPage()
    {
        if (mPageCaches[0] is not { PageId: 1 })
            Restart();
        mPageCaches[1] = null;
        RequestPage(1);
    }

    public bool KickoutMember(long memberId)
    {
        if (Pages.FirstOrDefault(page => page.Contains(memberId)) is not { } held)
            return false;

        RequestPage(held.PageId);
        return true;
    }

    /// <summary>Answers with the new leader's record; null when it isn't held.</summary>
    public ProtoGentesMember? TransforGentesPosition(long oldLeader, long memberId)
    {
        SetGentesPosition(oldLeader, NetClan.Member);
        SetGentesPosition(memberId, NetClan.Leader);
        return GetMembers().FindLast(member => member.playerId == memberId);
    }

    public void SetGentesPosition(long memberId, int pos)
    {
        foreach (var member in GetMembers().Where(member => member.playerId == memberId))
            member.position = pos;
    }

    protected override PageBase<ProtoGentesMember> CreatePage(int page, List<ProtoGentesMember> members) =>
        new ClanMemberPage(page, members);

    protected override void RequestPage(int page) => NetworkManager.Instance.LoginProxy?.ProtoGentesMembersRequest(new() { page = page });
}

/// <summary>One page of members.</summary>
public sealed class ClanMemberPage(int id, List<ProtoGentesMember> lmembers) : PageBase<ProtoGentesMember>(id, lmembers)
{
    public int GetPositionCount(int pos) => Members.Count(member => member.position == pos);

    public bool Contains(long memberId) => Members.Exists(member => member.playerId == memberId);
}
