/*
 * Brings three kinds of server record, a gift given, a gift received and a request, into one shape
 * for display. Each public constructor passes the shared fields to the private one, which also
 * looks up the item's icon and name, and then fills in what only its kind of record has. Fields
 * that a kind doesn't set keep their defaults, so a reader must know which kind the row came from.
 */
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A gift or a request, as a row shows it: who, what and how many.</summary>
public sealed class DonationData
{
    /// <summary>
    /// The sort in ClansManager relies on this being the lower value: it puts waiting gifts before
    /// collected ones.
    /// </summary>
    public const int DonateReceive_No_Obtain = 0;
    public const int DonateReceive_Obtain = 1;

    public DonationData(ProtoGentesContributionRecord given)
        : this(given.playerId, given.roleId, given.level, given.playerName, given.itemId, given.time)
    {
        mCurItemNum = given.itemNum;
        mContribute = given.contributionValue;
        mContributeId = given.contributionId;
    }

    public DonationData(ProtoGentesContributionReceiveRecord got)
        : this(got.playerId, got.roleId, got.level, got.playerName, got.itemId, got.time)
    {
        mCurItemNum = got.itemNum;
        ObtainState = got.state;
        mContributeId = got.contributionId;
    }

    public DonationData(ProtoGentesContributionDemand demand)
        : this(demand.playerId, demand.roleId, demand.level, demand.playerName, demand.itemId, demand.time)
    {
        // For a request this is what has been contributed so far, and mMaxItemNum is the goal: 3
        // of 10 gives 3 here and 10 there.
        mCurItemNum = demand.contributeNum;
        mMaxItemNum = demand.itemNum;
    }

    DonationData(long playerId, int role, int level, string name, int itemId, long time)
    {
        mRoleId = playerId;
        mRoleType = role;
        mRoleLv = level;
        mRoleName = name;
        mItemId = itemId;
        mCreateTime = time;
        // An item missing from the local table is logged, not thrown; the row still exists, with
        // empty icon and name.
        if (LocalData.Instance.ItemAll.TryGetValue(itemId, out var item))
        {
            mItemLogo = item.sIconPath;
            mItemName = item.sItemName;
        }
        else
            MyLog.LogError($"捐献返回的物品道具不存在{itemId}");
    }

    /// <summary>The player's id.</summary>
    public long mRoleId { get; }

    /// <summary>
    /// Filled from the record's roleId, whereas mRoleId holds the playerId.
    /// </summary>
    public int mRoleType { get; }

    public int mRoleLv { get; }

    public string mRoleName { get; }

    public int mItemId { get; }

    public string mItemLogo { get; } = "";

    public string mItemName { get; } = "";

    public int mCurItemNum { get; }

    /// <summary>What a request asks for.</summary>
    public int mMaxItemNum { get; }

    /// <summary>What the giver has earned.</summary>
    public int mContribute { get; }

    public string mContributeId { get; } = "";

    /// <summary>
    /// Set for received gifts only. Other rows read 0, which equals DonateReceive_No_Obtain, so
    /// don't test it on them.
    /// </summary>
    public int ObtainState { get; }

    public long mCreateTime { get; }
}
