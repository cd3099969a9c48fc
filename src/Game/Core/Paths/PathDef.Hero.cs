/*
 * Names the hero resources under UI/Hero as constants. Unlike groups with an allPath list, this
 * one offers only preloadpath, a short choice of two panels. A caller that needs a tab, an icon or
 * an item asks for it by its constant.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Heroes.</summary>
    public static class Hero
    {
        public const string HeroPanel = "UI/Hero/HeroPanel";
        public const string HeroTab = "UI/Hero/HeroTab";
        public const string HeroDetailsPanel = "UI/Hero/HeroDetailsPanel";
        public const string HeroDetailsIcon = "UI/Hero/HeroDetailsIcon";
        public const string HeroCharacter = "UI/Hero/HeroCharacter";
        public const string HeroAttrib = "UI/Hero/HeroAttrib";
        public const string HeroTaskWidget = "UI/Hero/HeroTaskWidget";
        public const string HeroTaskItem = "UI/Hero/HeroTaskItem";
        public const string HeroTeamWidget = "UI/Hero/HeroTeamWidget";
        public const string HeroTeamCharacter = "UI/Hero/HeroTeamCharacter";
        public const string HeroTeamReceive = "UI/Hero/HeroTeamReceive";
        public const string TeamTactics = "UI/Hero/TeamTactics";
        public const string HeroSkillIcon = "UI/Hero/HeroSkillIcon";
        public const string HeroDescribe = "UI/Hero/HeroDescribe";
        public const string LetterTab = "UI/Hero/LetterTab";
        public const string LetterSign = "UI/Hero/LetterSign";
        public const string HeroTeamItem = "UI/Hero/HeroTeamItem";
        public const string HeroTeamItemBox = "UI/Hero/HeroTeamItemBox";
        public const string HeroTaskReceive = "UI/Hero/HeroTaskReceive";
        public const string HeroTaskReceiveItem = "UI/Hero/HeroTaskReceiveItem";
        public const string HeroEnergyReceive = "UI/Hero/HeroEnergyReceive";

        /// <summary>
        /// Holds only the list panel and the details panel. Code that walks this list does not
        /// reach the other constants of the group, so a new resource that has to be in the preload
        /// choice must be entered here too. The name is written with a small second p, which a
        /// caller has to match.
        /// </summary>
        public static readonly IReadOnlyList<string> preloadpath =
        [
            HeroPanel, HeroDetailsPanel,
        ];
    }
}
