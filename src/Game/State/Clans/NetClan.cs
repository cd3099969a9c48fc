/*
 * Holds the state of the clan the player belongs to and passes paged data to one cache each for
 * members, applications and log days. The member cache exists from construction, while the other
 * two are created by their first page and dropped by their Clear methods. The player's own record
 * and the leader's are kept beside the member pages, so that they stay readable when a page
 * without them arrives. Position, contribution and leader name are read from those two records and
 * fall back to defaults while they are unknown.
 */
using System.Globalization;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The player's own clan, with the pages of its members, its applications and its log.</summary>
public sealed class NetClan
{
    public const int Activity_NormalPvp = 1;
    public const int Activity_DefensePvp = 2;
    public const int Leader = 1;
    public const int ViceLeader = 2;
    public const int Member = 3;

    /// <summary>
    /// Part of a stored settings key; changing it makes marks already saved unreadable.
    /// </summary>
    const string mPrefs_RedPoint_Activity = "RedPoint_Activity";

    readonly MemberPageCache mMemberPages;
    ProtoGentesMember? mLeader;
    ProtoGentesMember? mMyInfo;
    ApplyPageCache? mApplyPage;
    ClanLogPageCache? mLogPage;

    public NetClan(ProtoGentes proto, int conToday, int memberCount, int maxMember, int curPage, int totalpage)
    {
        ClanId = proto.genId;
        Name = proto.genName;
        Notice = proto.genNotice;
        mLeader = proto.leader;
        MemberCount = memberCount;
        MaxMemberCount = maxMember;
        MyContributionToday = conToday;
        // Another first page is only logged; construction goes on with the page as given.
        if (curPage != 1)
            MyLog.LogError("NetClan 初始化时page id 不为1");
        mMemberPages = new MemberPageCache(curPage, totalpage, proto.members);
        // Stays null if the player isn't on this page, until OnNewMemberPage brings one that has
        // him.
        mMyInfo = proto.members.Find(IsMine);
    }

    public long ClanId { get; }

    public string Name { get; }

    public string Notice { get; private set; }

    public int MemberCount { get; private set; }

    public int MaxMemberCount { get; private set; }

    public long MyContributionToday { get; set; }

    /// <summary>How many take part in each activity; null until that was asked for.</summary>
    public List<ProtoGentesActivityState>? lActivities { get; set; }

    public string LeaderName => mLeader?.playerName ?? "";

    public bool IsLedByNeighbour => NetPawnProperty.HasSurname(LeaderName);

    /// <summary>
    /// 0 means unknown and matches none of Leader, ViceLeader and Member.
    /// </summary>
    public int MyPosition => mMyInfo?.position ?? 0;

    public long MyContribution => mMyInfo?.contributionValue ?? 0;

    /// <summary>
    /// An unknown join time reads as later than any real one, so a check for having been a member
    /// long enough fails.
    /// </summary>
    public long MyJoinTime => mMyInfo?.joinTime ?? long.MaxValue;

    /// <summary>The setting that is 1 once the player has seen today's activities.</summary>
    public string Prefs_RedPoint_Activity =>
        string.Create(CultureInfo.InvariantCulture, $"{RedPointPrefix}{World.Current.Clock.LocalNow:yyyy-MM-dd}");

    /// <summary>
    /// Needs both a mark of 0 for today and at least one configured activity that is open. The key
    /// contains the local date, so a mark from yesterday doesn't count today.
    /// </summary>
    public bool HasUnseenActivity =>
        Settings.Current.GetInt(Prefs_RedPoint_Activity) == 0 && LocalData.Instance.ClanActivityInfos.Exists(activity => activity.IsOpen());

    /// <summary>
    /// 0 while there is no main player, so callers needn't check for null.
    /// </summary>
    static long PlayerId => NetData.Instance.MainPlayerData?.PlayerId ?? 0;

    /// <summary>
    /// The id comes first, so removing by this prefix leaves other players' marks alone:
    /// 42RedPoint_Activity doesn't match a key that begins with 142RedPoint_Activity.
    /// </summary>
    static string RedPointPrefix => string.Create(CultureInfo.InvariantCulture, $"{PlayerId}{mPrefs_RedPoint_Activity}");

    /// <summary>Today's mark takes the place of those of earlier days.</summary>
    public void MarkActivitiesSeen()
    {
        // Must come before the new mark is set, because today's key starts with the same prefix
        // and would be removed too.
        Settings.Current.RemoveStartingWith(RedPointPrefix);
        Settings.Current.Set(Prefs_RedPoint_Activity, 1);
    }

    /// <param name="contribution">The new total.</param>
    /// <param name="deltaContribution">What it has grown by.</param>
    public void UpdateMyContribution(long contribution, out long deltaContribution)
    {
        // Computed before the stored total is overwritten. From 500 to 530 gives 30, from 500 to
        // 450 gives 0. With no own record the growth is 0 and the new total isn't stored.
        deltaContribution = mMyInfo is null ? 0 : Math.Max(0, contribution - mMyInfo.contributionValue);
        mMyInfo?.contributionValue = contribution;
    }

    /// <summary>
    /// Adds an increase, unlike UpdateMyContribution, which takes a total. Without an own record
    /// today's figure stays unchanged as well.
    /// </summary>
    public void AddDepotContribution(long contribution)
    {
        if (mMyInfo is null)
            return;

        mMyInfo.contributionValue += contribution;
        MyContributionToday += contribution;
    }

    /// <summary>
    /// Lowers the total only; MyContributionToday still counts what was earned.
    /// </summary>
    public void UseMyContribution(int contribution) => mMyInfo?.contributionValue -= contribution;

    public void ModifyNotice(string notice) => Notice = notice;

    public List<ProtoGentesMember> GetMembers() => mMemberPages.GetMembers();

    public bool PrevMemberPage() => mMemberPages.PrevPage();

    public bool NextMemberPage() => mMemberPages.NextPage();

    /// <summary>The player's own record and the leader's follow the page, since ranks may have changed.</summary>
    public void OnNewMemberPage(List<ProtoGentesMember> members, int memberCount, int maxMember, int curPage, int totalpage)
    {
        MemberCount = memberCount;
        MaxMemberCount = maxMember;
        mMemberPages.OnNewPage(members, curPage, totalpage);
        // Most pages may lack the player or the leader, so a miss keeps the earlier record instead
        // of clearing it.
        mMyInfo = members.Find(IsMine) ?? mMyInfo;
        mLeader = members.Find(member => member.position == Leader) ?? mLeader;
    }

    public int GetPositionCount(int pos) => mMemberPages.GetPositionCount(pos);

    /// <summary>Answers whether the page that held him is asked for again.</summary>
    public bool KickoutMember(long kickOutMemberId) => mMemberPages.KickoutMember(kickOutMemberId);

    /// <summary>
    /// Demotes the old leader to Member and promotes the new one in the held pages. If the new
    /// leader isn't on a held page, mLeader keeps the old record until a member page with the
    /// leader arrives. Naming the current leader changes nothing.
    /// </summary>
    public void TransforGentesPosition(long memberId)
    {
        if (mLeader is null)
            MyLog.LogError("TransforGentesPosition 时会长的数据镜像为空");
        else if (memberId != mLeader.playerId)
            mLeader = mMemberPages.TransforGentesPosition(mLeader.playerId, memberId) ?? mLeader;
    }

    public void SetGentesPosition(long memberId, int pos)
    {
        // Leadership has to go through TransforGentesPosition, which also demotes the old leader
        // and updates mLeader; setting the rank here would leave two leaders.
        if (pos == Leader)
            MyLog.LogError("SetGentesPosition 试图赋予会长权限");
        else
            mMemberPages.SetGentesPosition(memberId, pos);
    }

    public void OnApplicationPage(int curPage, int totalpage, List<ClanJoinApplyLogData> lmembers)
    {
        mApplyPage?.OnNewPage(lmembers, curPage, totalpage);
        mApplyPage ??= new ApplyPageCache(curPage, totalpage, lmembers);
    }

    public void DealJoinGentesApplication(long applyId, int dealType)
    {
        // With no applications held, nothing is marked and the members aren't asked for again.
        if (mApplyPage is null)
            return;

        mApplyPage.DealJoinGentesApplication(applyId, dealType);
        // An accepted applicant changes the membership, so the member list starts over from page
        // 1. A refusal only marks the application.
        if (dealType == ClanJoinApplyLogData.ParamAgree)
            mMemberPages.RefreshPage();
    }

    public List<ClanJoinApplyLogData> GetlApplys() => mApplyPage?.GetMembers() ?? [];

    public bool PrevApplyPage() => mApplyPage?.PrevPage() ?? false;

    public bool NextApplyPage() => mApplyPage?.NextPage() ?? false;

    public void ClearApplyPage() => mApplyPage = null;

    public void OnClanLogPage(int curPage, int totalpage, List<ProtoGentesLog> logs)
    {
        var days = new List<NetClanDayLog>();
        // Groups lines by their date text, with days in order of first appearance: dates A, A, B
        // give day A with two lines and day B with one. Grouping covers this page only, so a day
        // that runs over a page boundary gets an entry in both pages.
        foreach (var line in logs.Select(log => new NetClanLogItem(log)))
        {
            if (days.Find(day => day.Date == line.Date) is { } known)
                known.lLogs.Add(line);
            else
                days.Add(new NetClanDayLog(line));
        }

        mLogPage?.OnNewPage(days, curPage, totalpage);
        mLogPage ??= new ClanLogPageCache(curPage, totalpage, days);
    }

    public List<NetClanDayLog> GetLogs() => mLogPage?.GetMembers() ?? [];

    public bool PrevLogPage() => mLogPage?.PrevPage() ?? false;

    public bool NextLogPage() => mLogPage?.NextPage() ?? false;

    public void ClearLogPage() => mLogPage = null;

    static bool IsMine(ProtoGentesMember member) => member.playerId == PlayerId;
}
