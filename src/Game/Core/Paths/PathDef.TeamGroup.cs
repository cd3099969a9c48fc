/*
 * Names the resources for teams under UI/Team: panels, the items that fill them and the
 * invitations. Each constant also stands in allPath, which serves callers that treat the group as
 * a whole.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Teams.</summary>
    public static class TeamGroup
    {
        /// <summary>
        /// The ending Pre is part of the resource's name here and in several entries below, while
        /// TeamMemberItem has none. It must be kept exactly, as the string is the key by which the
        /// resource is found.
        /// </summary>
        public const string InviteFriendItemPre = "UI/Team/InviteFriendItemPre";
        public const string InviteSelfTeamToMapPre = "UI/Team/InviteSelfTeamToMapPre";
        public const string TeamInviteFriendPanel = "UI/Team/TeamInviteFriendPanel";
        public const string ShortTeamContainer = "UI/Team/ShortTeamContainer";
        public const string TeamAddItemPre = "UI/Team/TeamAddItemPre";
        public const string TeamHeadItemPre = "UI/Team/TeamHeadItemPre";
        public const string TeamMemberShortItemPre = "UI/Team/TeamMemberShortItemPre";
        public const string TeamPanel = "UI/Team/TeamPanel";
        public const string MyTeam = "UI/Team/MyTeam";
        public const string TeamMemberItem = "UI/Team/TeamMemberItem";
        public const string CreatTeamJurisdictionPanel = "UI/Team/CreatTeamJurisdictionPanel";
        public const string Lv = "UI/Team/Lv";

        public static readonly IReadOnlyList<string> allPath =
        [
            InviteFriendItemPre, InviteSelfTeamToMapPre, TeamInviteFriendPanel, ShortTeamContainer, TeamAddItemPre, TeamHeadItemPre,
            TeamMemberShortItemPre, TeamPanel, MyTeam, TeamMemberItem, CreatTeamJurisdictionPanel, Lv,
        ];
    }
}
