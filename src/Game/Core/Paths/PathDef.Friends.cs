/*
 * Names the resources of the friends window, its cells and its chat entries as constants, and
 * repeats them in allPath. Both refer to the same strings, so a changed path is edited only at the
 * constant and the list follows.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Friends.</summary>
    public static class Friends
    {
        public const string ApplyFriendCell = "UI/Friends/ApplyFriendCell";
        public const string FriendCell = "UI/Friends/FriendCell";
        public const string FriendChatMySelf = "UI/Friends/FriendChatMySelf";
        public const string FriendChatReceiver = "UI/Friends/FriendChatReceiver";
        public const string FriendPanel = "UI/Friends/FriendPanel";
        public const string RecommendFriendCell = "UI/Friends/RecommendFriendCell";

        public static readonly IReadOnlyList<string> allPath =
        [
            ApplyFriendCell, FriendCell, FriendChatMySelf, FriendChatReceiver, FriendPanel, RecommendFriendCell,
        ];
    }
}
