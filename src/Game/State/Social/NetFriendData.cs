/*
 * Keeps three groups of players: friends, applicants and recommended strangers. Each group has a
 * list of ids that gives the order, while the entries lie in dictionaries. Friends and applicants
 * share _AllFriends, where IsApplay tells them apart, so a change to either list must keep that
 * dictionary in step. List and Keep refuse a duplicate and log it, so whoever wants to replace an
 * entry must remove it first. Marks for unread lines are kept apart, by friend id.
 */
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The player's friends, who wants to be one, and whom the server recommends.</summary>
public sealed class NetFriendData
{
    /// <summary>
    /// FriendProperty compares with both values, so a state of 2 would make a friend neither online
    /// nor offline.
    /// </summary>
    public const int OnlineState = 1;
    public const int OfflineState = 0;

    /// <summary>Friends and applicants.</summary>
    readonly Dictionary<long, FriendProperty> _AllFriends = [];
    readonly Dictionary<long, FriendProperty> _RecommendFriendsDict = [];

    public NetFriendData(List<ProtoFriend> friendList, List<ProtoFriendApplication> applayList, List<ProtoFriend> recommendList)
    {
        // Friends go in before applicants because the first entry wins: a player found in both
        // lists keeps the entry with IsApplay false, and IsFriend holds for him.
        foreach (var friend in friendList)
        {
            List(AllFriendsList, friend.playerId, "好友列表的OnlineFriends有重复playerId：");
            Keep(_AllFriends, Entry(friend, friend.state), "好友列表在_AllFriends中有重复playerId：");
        }
        foreach (var applicant in applayList)
        {
            List(ApplyFriends, applicant.playerId, "ApplyFriends有重复playerId：");
            Keep(_AllFriends, Entry(applicant), "好友申请在ApplyFriends中有重复playerId：");
        }
        foreach (var stranger in recommendList)
        {
            Keep(_RecommendFriendsDict, Entry(stranger, OnlineState), "_RecommendFriendsDict 有重复的 playerId ： ");
            List(_RecommendFriendsIdList, stranger.playerId, "_RecommendFriendsIdList 有重复的 playerId ： ");
        }
    }

    /// <summary>In the order of their arrival; an applicant who has changed arrives again.</summary>
    public List<long> AllFriendsList { get; } = [];

    public List<long> ApplyFriends { get; } = [];

    /// <summary>Friends whose lines are unread, the oldest mark first.</summary>
    public List<long> FriendsReceiveNewMsg { get; } = [];

    public List<long> _RecommendFriendsIdList { get; } = [];

    public bool HaveApplyMsg => ApplyFriends.Count > 0;

    /// <summary>
    /// Finds applicants too; ask IsFriend where only a friend will do.
    /// </summary>
    public FriendProperty? GetFriendProperty(long playerId) => _AllFriends.GetValueOrDefault(playerId);

    public FriendProperty? GetRecommendFriendData(long targetId) => _RecommendFriendsDict.GetValueOrDefault(targetId);

    public bool IsFriend(long targetId) => GetFriendProperty(targetId) is { IsApplay: false };

    /// <summary>Whether one of the player's friends is called so.</summary>
    public bool Knows(string name) => AllFriendsList.Exists(id => GetFriendProperty(id)?.PlayerName == name);

    public bool isHaveOnLineFriend() => AllFriendsList.Exists(id => GetFriendProperty(id) is { IsOnline: true });

    /// <summary>
    /// Somebody who applies twice keeps his first entry and his place, and the error is logged by
    /// both calls.
    /// </summary>
    public void AddApplayFriend(ProtoFriendApplication pbApply)
    {
        const string Duplicate = "AddApplayFriend时ApplyFriends中有重复playerId：";
        List(ApplyFriends, pbApply.playerId, Duplicate);
        Keep(_AllFriends, Entry(pbApply), Duplicate);
    }

    /// <summary>Takes a new friend, or the news of a known one.</summary>
    public void AddFriend(ProtoFriend pbFriend)
    {
        // The old entry has to go, or Keep would refuse the new one and the id would be missing
        // from AllFriendsList. News of a known friend moves him to the end: 7 in [5, 7, 9] gives
        // [5, 9, 7].
        if (AllFriendsList.Remove(pbFriend.playerId) || ApplyFriends.Remove(pbFriend.playerId))
            _AllFriends.Remove(pbFriend.playerId);
        if (Keep(_AllFriends, Entry(pbFriend, pbFriend.state), "AddFriend时_AllFriends中有重复playerId："))
            AllFriendsList.Add(pbFriend.playerId);
    }

    /// <summary>Somebody has come into the valley, and stands first among those whom the player can ask.</summary>
    public void AddStranger(ProtoFriend stranger)
    {
        // Replaces an entry without an error, unlike Keep. Removing the id before inserting it
        // keeps it single: 8 in [4, 6, 8] gives [8, 4, 6].
        _RecommendFriendsDict[stranger.playerId] = Entry(stranger, OnlineState);
        _RecommendFriendsIdList.Remove(stranger.playerId);
        _RecommendFriendsIdList.Insert(0, stranger.playerId);
    }

    public void DeleteFriend(long pbId)
    {
        // The id of a mere applicant isn't in this list, so his entry stays.
        if (AllFriendsList.Remove(pbId))
            _AllFriends.Remove(pbId);
    }

    /// <summary>An applicant who has become a friend meanwhile stays one.</summary>
    public void RemoveFriendApply(long playerId)
    {
        ApplyFriends.Remove(playerId);
        // AddFriend has by then put in an entry with IsApplay false, which is how a new friend is
        // told from an applicant.
        if (!IsFriend(playerId))
            _AllFriends.Remove(playerId);
    }

    public void AddReceiveMsgFlag(long friendId)
    {
        // One mark stands for any number of lines, and a further line doesn't move it, so the
        // order is that of the first unread line.
        if (!FriendsReceiveNewMsg.Contains(friendId))
            FriendsReceiveNewMsg.Add(friendId);
    }

    /// <summary>Drops the oldest marks.</summary>
    public void RemoveReceiveMsgFlag(int removeCount) =>
        FriendsReceiveNewMsg.RemoveRange(0, Math.Clamp(removeCount, 0, FriendsReceiveNewMsg.Count));

    public void RemoveReceiveMsgFlagById(long friendId) => FriendsReceiveNewMsg.Remove(friendId);

    /// <summary>
    /// The state is an argument because strangers are entered as online, whatever their message
    /// says.
    /// </summary>
    static FriendProperty Entry(ProtoFriend friend, int state) =>
        new(friend.playerId, friend.name, friend.level, friend.role, friend.contry, state, false) { IsBeset = friend.isBeset };

    static FriendProperty Entry(ProtoFriendApplication applicant) =>
        new(applicant.playerId, applicant.name, applicant.level, applicant.role, applicant.contry, OnlineState, true);

    static void List(List<long> ids, long id, string duplicate)
    {
        if (ids.Contains(id))
            MyLog.LogError(duplicate + id);
        else
            ids.Add(id);
    }

    /// <summary>
    /// Never replaces. The answer lets AddFriend list only an id whose entry was taken.
    /// </summary>
    static bool Keep(Dictionary<long, FriendProperty> entries, FriendProperty entry, string duplicate)
    {
        var isNew = entries.TryAdd(entry.PlayerId, entry);
        if (!isNew)
            MyLog.LogError(duplicate + entry.PlayerId);
        return isNew;
    }
}
