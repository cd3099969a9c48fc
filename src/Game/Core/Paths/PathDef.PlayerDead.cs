/*
 * Names the panel and the item shown on the main player's death and lists both in allPath.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The main player's death.</summary>
    public static class PlayerDead
    {
        public const string DeathPanel = "UI/Death/DeathPanel";
        public const string DeathItem = "UI/Death/DeathItem";

        public static readonly IReadOnlyList<string> allPath =
        [
            DeathPanel, DeathItem,
        ];
    }
}
