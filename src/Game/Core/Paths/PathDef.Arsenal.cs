/*
 * Gives the two paths of the draw's screens, singly as constants and together in allPath for code
 * that walks them all.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The lucky draw.</summary>
    public static class Arsenal
    {
        public const string ArsenalPanel = "UI/Arsenal/ArsenalPanel";
        public const string Gold2SliverPopup = "UI/Arsenal/Gold2SliverPopup";

        public static readonly IReadOnlyList<string> allPath =
        [
            ArsenalPanel, Gold2SliverPopup,
        ];
    }
}
