using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.GameData;

/// <summary>The clans that are offered for joining, or those that a search has found.</summary>
public sealed class NetOtherClans
{
    readonly ClanInfoPageCache mInfoPages;

    public NetOtherClans(List<ProtoBaseGentes> lInfos)
    {
        lInfos.Sort(SortMemberNum);
        mInfoPages = new ClanInfoPageCache(null, 1, 1, lInfos);
    }

    /// <summary>The largest first, and of equal ones the oldest.</summary>
    public static int SortMemberNum(ProtoBaseGentes a, ProtoBaseGentes b) =>
        (b.genMemberNum, a.genId).CompareTo((a.genMemberNum, b.genId));

    /// <summary>Begins a new list: nothing of the one before stays.</summary>
    public void SeachClan(string searchKey) => mInfoPages.Search(searchKey);

    public void OnClanInfoPage(int curPage, int totalpage, List<ProtoBaseGentes> lInfos) =>
        mInfoPages.OnNewPage(lInfos, curPage, totalpage);

    public List<ProtoBaseGentes> GetClanInfos() => mInfoPages.GetMembers();

    public int GetInfoCount() => mInfoPages.MemberCount;

    public bool PrevInfoPage() => mInfoPages.PrevPage();

    public bool NextInfoPage() => mInfoPages.NextPage();

    public void OnApplied(long clanId) => mInfoPages.SetApplied(clanId);
}

/// <summary>The clans that bear a name, two pages at a time.</summary>
public sealed class ClanInfoPageCache(string? searchKey, int curPage, int totalpage, List<ProtoBaseGentes> lmembers)
    : PageCache<ProtoBaseGentes>(curPage, totalpage, lmembers)
{
    string? mSearchKey = searchKey;

    public void Search(string name)
    {
        mSearchKey = name;
        Restart();
        RequestPage(1);
    }

    public void SetApplied(long genId)
    {
        foreach (var page in mPageCaches.OfType<ClanInfoPage>())
            page.SetApplied(genId);
    }

    protected override PageBase<ProtoBaseGentes> CreatePage(int page, List<ProtoBaseGentes> members) => new ClanInfoPage(page, members);

    protected override void RequestPage(int page)
    {
        if (!string.IsNullOrEmpty(mSearchKey))
            NetworkManager.Instance.LoginProxy?.ProtoSearchGentesRequest(new() { name = mSearchKey, page = page });
    }
}

/// <summary>One page of clans.</summary>
public sealed class ClanInfoPage(int id, List<ProtoBaseGentes> lmembers) : PageBase<ProtoBaseGentes>(id, lmembers)
{
    public void SetApplied(long genId) => Members.Find(clan => clan.genId == genId)?.applayState = 1;
}
