/*
 * Names three resources for choosing a role and lists them in allPath.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Choosing a role.</summary>
    public static class SelecteRole
    {
        public const string BodyColor = "UI/SelectRole/BodyColor";
        public const string RoleItemUnknown = "UI/SelectRole/RoleItemUnknown";
        /// <summary>
        /// The file name in the path begins with a small u, unlike the constant.
        /// </summary>
        public const string UnlockRoleItem = "UI/SelectRole/unlockRoleItem";

        public static readonly IReadOnlyList<string> allPath =
        [
            BodyColor, RoleItemUnknown, UnlockRoleItem,
        ];
    }
}
