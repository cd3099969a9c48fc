/*
 * Caches the clan's donation requests in the page slots of PageCache, supplying the two steps
 * particular to them: building a page and asking the server for one. A changed request is passed
 * to the held pages, where the matching entry is updated in place.
 */
using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.GameData;

/// <summary>What the clan's members ask for, two pages at a time.</summary>
public sealed class ClanDonationPageCache(int curPage, int totalpage, List<ProtoGentesContributionDemand> lmembers)
    : PageCache<ProtoGentesContributionDemand>(curPage, totalpage, lmembers)
{
    public void ModifyDonateList(ProtoGentesContributionDemand demand)
    {
        // OfType also passes over empty slots, which are null.
        foreach (var page in mPageCaches.OfType<ClanDonationPage>())
            page.ModifyDonateList(demand);
    }

    /// <summary>Asks for the lower page again, and drops the other.</summary>
    public void RefreshCurPage()
    {
        // The second slot is emptied even when the first holds no page, in which case nothing is
        // requested.
        mPageCaches[1] = null;
        if (mPageCaches[0] is { } held)
            RequestPage(held.PageId);
    }

    protected override PageBase<ProtoGentesContributionDemand> CreatePage(int page, List<ProtoGentesContributionDemand> members) =>
        new ClanDonationPage(page, members);

    /// <summary>
    /// Without a LoginProxy no request goes out.
    /// </summary>
    protected override void RequestPage(int page) =>
        NetworkManager.Instance.LoginProxy?.ProtoGentesContributionDemandListRequest(new() { page = page });
}

/// <summary>One page of requests.</summary>
public sealed class ClanDonationPage(int id, List<ProtoGentesContributionDemand> lmembers)
    : PageBase<ProtoGentesContributionDemand>(id, lmembers)
{
    public void ModifyDonateList(ProtoGentesContributionDemand demand)
    {
        // Player and item together identify a request. One that this page doesn't hold is ignored,
        // not added.
        if (Members.Find(held => held.playerId == demand.playerId && held.itemId == demand.itemId) is not { } known)
            return;

        // The held object is changed, not replaced, so its place in the page stays the same.
        known.itemNum = demand.itemNum;
        known.contributeNum = demand.contributeNum;
        known.level = demand.level;
        known.roleId = demand.roleId;
        known.time = demand.time;
    }
}

/// <summary>One page of some list of the clan.</summary>
public sealed record ClansPageData(int mCurPage, int mMaxPage, object? mPageData);
