/*
 * Keeps the player's team in a list for display order and a dictionary for lookup by player id,
 * both filled together through Add. A lobby record rebuilds the whole team by way of
 * ResetTeamData, while reports from the shared map only update members or append unknown ones. The
 * player's own looks go out through RequestChangeEquips, which a dirty flag holds back until
 * something has changed.
 */
using Game.ServerCore.pb;
using Zell.Network;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The player's team: up to three who go into a dungeon together.</summary>
public sealed class NetTeamData
{
    const int MostMembers = 3;

    readonly Dictionary<long, NetTeamMember> mDictMembers = [];
    /// <summary>
    /// Starts true so that the first request to pass its checks sends the looks even if nothing has
    /// been marked.
    /// </summary>
    bool mbAppearanceDirty = true;

    public NetTeamData(ProtoTeam data) => ResetTeamData(data);

    /// <summary>A team of which nothing else is known yet.</summary>
    public NetTeamData(long id) => TeamId = id;

    /// <summary>The members as they are shown, the leader first.</summary>
    public List<NetTeamMember> lMembers { get; } = [];

    public bool IsCaptain { get; private set; }

    public long TeamId { get; private set; }

    public long LeaderId { get; private set; }

    /// <summary>The dungeon.</summary>
    public int MapId { get; private set; }

    public bool mIsMemberFull => lMembers.Count >= MostMembers;

    /// <summary>
    /// Only members built from a lobby record carry Info, so a team started from its id and filled
    /// from the shared map fails this until ResetTeamData runs.
    /// </summary>
    bool IsKnownToLobby => lMembers is [{ Info: not null }, ..];

    public void SetMapId(int mapId) => MapId = mapId;

    public void ResetTeamData(ProtoTeam data)
    {
        lMembers.Clear();
        mDictMembers.Clear();
        IsCaptain = data.leaderId == NetData.Instance.MainPlayerData?.PlayerId;
        TeamId = data.teamId;
        LeaderId = data.leaderId;
        MapId = data.dungeonId;
        // False sorts before true and equal keys keep their order: with leader 7, members 5, 7, 9
        // become 7, 5, 9. LeaderId must be set before this loop.
        foreach (var record in data.members.OrderBy(member => member.playerId != LeaderId))
            Add(new NetTeamMember(record));
    }

    /// <summary>Takes how the members are doing on a shared map. A member who isn't known joins the end of the list.</summary>
    public void OnUdpTeamInfo(List<UdpMapTeamInfo> infos)
    {
        foreach (var info in infos)
        {
            if (GetMember(info.playerId) is { } member)
                member.UpdateState(info);
            else
                Add(new NetTeamMember(info));
        }
    }

    public void RefreshUdpTeamPos(List<UdpMapTeamPosInfo> pos)
    {
        foreach (var place in pos)
            GetMember(place.playerId)?.UpdatePos(place);
    }

    public UdpMapTeamInfo? GetUdpTeamInfo(long playerId) => GetMember(playerId)?.State;

    public NetTeamMember? GetMember(long playerId) => mDictMembers.GetValueOrDefault(playerId);

    public bool CheckIfHaveInSelfTeam(long targetId) => mDictMembers.ContainsKey(targetId);

    public void RefreshMemberEquips(long targetPlayerId, List<int> targetEquips)
    {
        if (GetMember(targetPlayerId) is { } member)
            member.RefreshEquips(targetEquips);
        else
            MyLog.LogError($"当前队伍中不包含这个成员id ： {targetPlayerId}");
    }

    public void MarkAppearanceDirty() => mbAppearanceDirty |= IsKnownToLobby;

    /// <summary>Tells the others what the player looks like, when that has changed.</summary>
    public void RequestChangeEquips()
    {
        // Leaving here keeps the flag set, so a later call tries again.
        if (!mbAppearanceDirty || !IsKnownToLobby || NetData.Instance.MainPlayerData is not { } player
            || GetMember(player.PlayerId)?.mNetTeamMemberEquips is null)
            return;

        var looks = NetData.Instance.mPlayerRoleHairBody;
        var request = new ProtoTeamMemberEquipChangeUpdateRequest { teamId = TeamId };
        // Nine values go out in the order that RefershEquips unpacks: three for hair and skin,
        // then six slots, with 0 for what is missing.
        request.equips.AddRange([looks?.mPlayerHairStyle ?? 0, looks?.mPlayerHairColorId ?? 0, looks?.mPlayerBodyColorId ?? 0]);
        request.equips.AddRange(NetTeamMemberEquips.Slots.Select(slot => player.GetEquipSlot(slot)?.WearingItem?.ItemID ?? 0));
        NetworkManager.Instance.LoginProxy?.ProtoTeamMemberEquipChangeUpdateRequest(request);
        mbAppearanceDirty = false;
    }

    void Add(NetTeamMember member)
    {
        // A repeated player id is kept out of both collections, so the first record wins.
        if (mDictMembers.TryAdd(member.PlayerId, member))
            lMembers.Add(member);
    }
}
