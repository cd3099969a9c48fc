/*
 * Keeps the clan's donation requests in a page cache, along with the player's own request and the
 * lists of gifts received and given. FirstGetDonateList drops the cache and asks for page 1, and
 * the next call of OnClanDonationPage builds a new cache that later pages feed. The gift lists are
 * replaced whole and sorted on arrival. NewDonate is worked out again whenever the received gifts
 * are set or one is marked as collected.
 */
using Game.ServerCore.pb;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>What the clan's members ask each other for, and what the player has given and got.</summary>
public sealed class ClansManager
{
    /// <summary>
    /// Every thread has its own instance, so state filled on one thread isn't seen on another. An
    /// initializer here would run for one thread only, which is why Instance creates it on first
    /// use.
    /// </summary>
    [ThreadStatic] static ClansManager? _Instance;

    ClanDonationPageCache? mDonaionPage;
    ProtoGentesContributionDemand? mMyDonation;

    public static ClansManager Instance => _Instance ??= new();

    /// <summary>A gift waits to be collected.</summary>
    public bool NewDonate { get; set; }

    /// <summary>Those that wait come first, and among them the newest.</summary>
    public List<ProtoGentesContributionReceiveRecord> DonateReceiveList { get; private set; } = [];

    /// <summary>The newest first.</summary>
    public List<ProtoGentesContributionRecord> DonateLogList { get; private set; } = [];

    /// <summary>
    /// Drops the calling thread's instance only; the next read of Instance there starts empty.
    /// </summary>
    public static void Clear() => _Instance = null;

    /// <summary>Whether a request of that time was made before today.</summary>
    public static bool HaveNewPublishDonateChance(long time) => GlobalDate.Now.Date > Tools.JavaTime2DateTime(time).Date;

    /// <summary>Begins the list anew.</summary>
    public void FirstGetDonateList()
    {
        mDonaionPage = null;
        NetworkManager.Instance.LoginProxy?.ProtoGentesContributionDemandListRequest(new() { page = 1 });
    }

    public void RefreshCurDonationPage() => mDonaionPage?.RefreshCurPage();

    public ProtoGentesContributionDemand? GetSelfPublishDonate() => mMyDonation;

    public void OnClanDonationPage(int curPage, int totalpage, List<ProtoGentesContributionDemand> lInfos)
    {
        // A page without the player's own request leaves the one found earlier in place, so paging
        // on doesn't lose it.
        mMyDonation = lInfos.Find(demand => demand.playerId == NetData.Instance.MainPlayerData?.PlayerId) ?? mMyDonation;
        // An existing cache is fed before a missing one is created. In the reverse order the first
        // page would be delivered twice.
        mDonaionPage?.OnNewPage(lInfos, curPage, totalpage);
        mDonaionPage ??= new ClanDonationPageCache(curPage, totalpage, lInfos);
    }

    public List<ProtoGentesContributionDemand> GetClanDonations() => mDonaionPage?.GetMembers() ?? [];

    public bool PrevDonationPage() => mDonaionPage?.PrevPage() ?? false;

    public bool NextDonationPage() => mDonaionPage?.NextPage() ?? false;

    public void ModifyDonateList(ProtoGentesContributionDemand demand) => mDonaionPage?.ModifyDonateList(demand);

    public void SetDonateReceives(List<ProtoGentesContributionReceiveRecord> records)
    {
        DonateReceiveList = records;
        // Sorts the caller's own list in place, as DonateReceiveList refers to the same object.
        records.Sort(SortDonateLog);
        CountWaiting();
    }

    public void SetDonateLogs(List<ProtoGentesContributionRecord> records)
    {
        DonateLogList = records;
        records.Sort(SortDonateLog);
    }

    public void ModifyDonateReceive(string conId)
    {
        // Only the state changes. The list isn't sorted again, so a collected gift keeps its row
        // until SetDonateReceives runs.
        foreach (var record in DonateReceiveList.Where(record => record.contributionId == conId))
            record.state = DonationData.DonateReceive_Obtain;
        CountWaiting();
    }

    /// <summary>
    /// The times are swapped between the tuples to make that part descend while state ascends. With
    /// equal states and times 5 and 9, (0, 9) compares above (0, 5), so the gift of time 5 goes
    /// after that of time 9.
    /// </summary>
    static int SortDonateLog(ProtoGentesContributionReceiveRecord a, ProtoGentesContributionReceiveRecord b) =>
        (a.state, b.time).CompareTo((b.state, a.time));

    static int SortDonateLog(ProtoGentesContributionRecord a, ProtoGentesContributionRecord b) => b.time.CompareTo(a.time);

    void CountWaiting() => NewDonate = DonateReceiveList.Exists(record => record.state == DonationData.DonateReceive_No_Obtain);
}
