using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.GameData;

/// <summary>Somebody's application to join the player's clan.</summary>
public sealed class ClanJoinApplyLogData(ProtoGentesJoinApplication proto)
{
    public const int ParamAgree = 1;
    public const int ParamDisagree = 2;

    public long mPlayerId { get; } = proto.playerId;

    public int mRoleId { get; } = proto.roleId;

    public int mPlayerLevel { get; } = proto.level;

    public string mPlayerName { get; } = proto.playerName;

    /// <summary>The decision; 0 until there is one.</summary>
    public int mParam { get; set; }

    public int mnCountry { get; } = proto.contry;

    public int mnState { get; } = proto.state;

    /// <summary>The member that the applicant would be.</summary>
    public ProtoGentesMember CreateMemberProto() => new()
    {
        playerId = mPlayerId,
        roleId = mRoleId,
        level = mPlayerLevel,
        playerName = mPlayerName,
        contry = mnCountry,
        state = mnState,
        position = NetClan.Member,
    };
}

/// <summary>What was decided about an application.</summary>
public sealed record ClansDealJoinApplyData(long mApplyId, int mDealType);

/// <summary>The applications to the player's clan, two pages at a time.</summary>
public sealed class ApplyPageCache(int curPage, int totalpage, List<ClanJoinApplyLogData> lmembers)
    : PageCache<ClanJoinApplyLogData>(curPage, totalpage, lmembers)
{
    public void DealJoinGentesApplication(long applyId, int dealType)
    {
        foreach (var page in mPageCaches)
            page?.Members.Find(application => application.mPlayerId == applyId)?.mParam = dealType;
    }

    protected override void RequestPage(int page) =>
        NetworkManager.Instance.LoginProxy?.ProtoJoinApplicationsListRequest(new() { page = page });
}
