/*
 * Holds three fixed resource paths as constants and gathers them in allPath, so that a caller can
 * go through them without naming each one.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Single things that the code loads itself.</summary>
    public static class CoderGroup
    {
        public const string Cell = "Coder/home_cell";
        public const string greyscal_ramp = "Coder/Shader/greyscal_ramp";
        public const string damage_float_mat = "Coder/FloatText/Material";

        public static readonly IReadOnlyList<string> allPath =
        [
            Cell, greyscal_ramp, damage_float_mat,
        ];
    }
}
