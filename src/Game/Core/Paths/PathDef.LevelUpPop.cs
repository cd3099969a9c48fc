/*
 * Names the one panel that announces a new level and wraps it in allPath, a list of one.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The notice of a new level.</summary>
    public static class LevelUpPop
    {
        public const string PlayerLevelUpPopPanel = "UI/PlayerLevelUpPop/PlayerLevelUpPopPanel";

        public static readonly IReadOnlyList<string> allPath =
        [
            PlayerLevelUpPopPanel,
        ];
    }
}
