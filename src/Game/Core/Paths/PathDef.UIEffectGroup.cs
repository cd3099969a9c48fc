/*
 * Names effects of the interface, each constant called like the last part of its path, and lists
 * them in allPath. Endings such as _01 and _02 tell apart separate resources.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Effects of the interface.</summary>
    public static class UIEffectGroup
    {
        public const string E_UI_shu_danye_01 = "EPerfab/UI/E_UI_shu_danye_01";
        public const string E_UI_shu_danye_02 = "EPerfab/UI/E_UI_shu_danye_02";
        public const string E_UI_shu_guan_01 = "EPerfab/UI/E_UI_shu_guan_01";
        public const string E_UI_shu_kai_01 = "EPerfab/UI/E_UI_shu_kai_01";
        public const string E_UI_libao_01 = "EPerfab/UI/E_UI_libao_01";
        public const string E_UI_libaojiaqian_01 = "EPerfab/UI/E_UI_libaojiaqian_01";
        public const string E_UI_kaixiang_01 = "EPerfab/UI/E_UI_kaixiang_01";
        public const string E_UI_attak_01 = "EPerfab/UI/E_UI_attak_01";
        public const string E_UI_box_02 = "EPerfab/UI/E_UI_box_02";
        public const string E_UI_make_01 = "EPerfab/UI/E_UI_make_01";
        public const string E_UI_skill_01 = "EPerfab/UI/E_UI_skill_01";
        public const string E_UI_starup_01 = "EPerfab/UI/E_UI_starup_01";
        public const string E_UI_starup_02 = "EPerfab/UI/E_UI_starup_02";
        /// <summary>
        /// The only entry without the folder EPerfab/UI in front: the value is the bare name. Code
        /// that cuts a path at its last slash finds none here, where LastIndexOf gives -1, and code
        /// that loads by folder gets none from this string.
        /// </summary>
        public const string E_UI_tap_01 = "E_UI_tap_01";

        public static readonly IReadOnlyList<string> allPath =
        [
            E_UI_shu_danye_01, E_UI_shu_danye_02, E_UI_shu_guan_01, E_UI_shu_kai_01, E_UI_libao_01, E_UI_libaojiaqian_01,
            E_UI_kaixiang_01, E_UI_attak_01, E_UI_box_02, E_UI_make_01, E_UI_skill_01, E_UI_starup_01, E_UI_starup_02, E_UI_tap_01,
        ];
    }
}
