/*
 * Names pictures for the bag and the map and gathers them in texPath, which is this group's
 * counterpart to the allPath of others.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Pictures of the bag and the map.</summary>
    public static class TexGroup
    {
        public const string bagLockBg = "UI/Texture/bagLockBg";
        public const string bagUnLockBg = "UI/Texture/bagUnLockBg";
        public const string DefaultMovingIcon = "UI/Texture/ditu_wo";
        /// <summary>
        /// Comes from UI/Common, not UI/Texture as the others do.
        /// </summary>
        public const string GameSetting = "UI/Common/GameSetting";

        public static readonly IReadOnlyList<string> texPath =
        [
            bagLockBg, bagUnLockBg, DefaultMovingIcon, GameSetting,
        ];
    }
}
