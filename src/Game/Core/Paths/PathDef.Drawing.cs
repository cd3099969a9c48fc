/*
 * Names four blueprint resources under UI/Drawing and lists them in allPath for callers that want
 * the whole group.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Blueprints.</summary>
    public static class Drawing
    {
        public const string DrawingPanel = "UI/Drawing/DrawingPanel";
        public const string DrawingItem = "UI/Drawing/DrawingItem";
        /// <summary>
        /// The words are turned round in the path: DrawingReceive asks for ReceiveDrawing.
        /// </summary>
        public const string DrawingReceive = "UI/Drawing/ReceiveDrawing";
        public const string DrawingNoti = "UI/Drawing/DrawingNoti";

        public static readonly IReadOnlyList<string> allPath =
        [
            DrawingPanel, DrawingItem, DrawingReceive, DrawingNoti,
        ];
    }
}
