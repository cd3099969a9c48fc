/*
 * Names the three resources for tasks of people at home and lists them in allPath. The folder is
 * spelled NPCTask, the class NPCtask.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Tasks of people at home.</summary>
    public static class NPCtask
    {
        public const string NPCtaskPanel = "UI/NPCTask/NPCtaskPanel";
        public const string NPCtaskItem = "UI/NPCTask/NPCtaskItem";
        public const string OldManNPCTaskWidget = "UI/NPCTask/OldManNPCTaskWidget";

        public static readonly IReadOnlyList<string> allPath =
        [
            NPCtaskPanel, NPCtaskItem, OldManNPCTaskWidget,
        ];
    }
}
