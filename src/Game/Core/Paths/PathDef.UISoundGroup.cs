/*
 * Names the sound clips of the interface, all under Sound, and lists them in allPath. The
 * constants are named after the occasion, such as a new level or a page turned, so that the clip
 * behind one can be changed here without touching its callers.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Sounds of the interface.</summary>
    public static class UISoundGroup
    {
        public const string UISoundClipPath_Click = "Sound/UI_click";
        public const string UISoundClipPath_Build = "Sound/UI_build";
        public const string UISoundClipPath_Open = "Sound/UI_open";
        public const string UISoundClipPath_Eat = "Sound/UI_eat";
        public const string UISoundClipPath_Drink = "Sound/UI_drink";
        public const string UISoundClipPath_Dismantling = "Sound/UI_Dismantling";
        public const string UISoundClipPath_LvUp = "Sound/UI_lvup";
        public const string UISoundClipPath_Paging = "Sound/UI_Paging";
        /// <summary>
        /// From here on the file names begin with a small ui, where those above have UI_. C#
        /// compares strings by exact case, so "Sound/ui_new" and "Sound/UI_new" would be two
        /// different keys in a dictionary.
        /// </summary>
        public const string UISoundClipPath_DrawingUnlock = "Sound/ui_new";
        public const string UISoundClipPath_HeroSendTask = "Sound/ui_task";
        public const string UISoundClipPath_HeroStarUp = "Sound/ui_hero_up";

        public static readonly IReadOnlyList<string> allPath =
        [
            UISoundClipPath_Click, UISoundClipPath_Build, UISoundClipPath_Open, UISoundClipPath_Eat, UISoundClipPath_Drink,
            UISoundClipPath_Dismantling, UISoundClipPath_LvUp, UISoundClipPath_Paging, UISoundClipPath_DrawingUnlock,
            UISoundClipPath_HeroSendTask, UISoundClipPath_HeroStarUp,
        ];
    }
}
