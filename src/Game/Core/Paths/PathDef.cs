/*
 * Holds the paths and names that stand outside the groups, as direct constants of the class that
 * the groups are nested in. Only this declaration carries public and static; the modifiers apply
 * to the whole partial class, so taking them away here would change it for every group. The
 * constants here are in no list and are asked for one by one.
 */
namespace Zell.Utils;

/// <summary>The resources that the code asks for by a fixed path, in groups. Names and paths are as they are, blanks included.</summary>
public static partial class PathDef
{
    /// <summary>
    /// Only the start of a name: the caller has to add the rest, as in "scene_" + "home", which
    /// gives "scene_home".
    /// </summary>
    public const string scene_bundle_prefix = "scene_";
    public const string UIAssetBundleCommonDependency = "uiAsset_bundle_common_dependency";
    public const string CsvBinaryPath = "LocalData/csvdata";
    public const string BaseAnimatorPath = "Animation/BaseController";
    public const string DummyCharacter = "Coder/dummy";
    public const string CharacterObstacleMat = "Coder/character_obstacle";
    public const string EnemyObstacleMat = "Coder/enemy_obstacle";
    public const string MapMoveWalkMat = "Coder/map_move_walk";
    public const string MapMoveRunMat = "Coder/map_move_run";
    public const string MapMoveHomeZombieMat = "Coder/map_move_homezombie";
    public const string GroundFocus = "Coder/ground_focus";
    public const string GroundEnemy = "Coder/ground_enemy";
    public const string GroundBorder = "Coder/ground_border";
    public const string RescureSign = "Coder/E_qipao_qiujiu_01";
    public const string BuildDamage = "Coder/build_damage";
    /// <summary>
    /// A bare name with no folder, like the other map icons and MiniIconBlackRoom below.
    /// HomeProtectIcon and HomeZombieIcon, by contrast, carry their whole folder, so the two forms
    /// can't be swapped for each other.
    /// </summary>
    public const string MiniMapIconEnemy = "zhujiemian_guai2";
    public const string MiniMapIconFriend = "zhujiemian_guai3";

    /// <summary>Of a player whom one knows; the one before is of everybody at peace.</summary>
    public const string MiniMapIconKnown = "map_friend";
    public const string MiniMapBuildFloor = "Minimap_Builder_Furniture_Back2x2";
    /// <summary>
    /// Differs from MainCity.MiniIconBlackRoom, which is a path under UI/MainCity.
    /// </summary>
    public const string MiniIconBlackRoom = "beibao_gezi";
    public const string MiniMapIconPre = "UI/MainCity/MiniMapIconPre";
    public const string FirstTimeChestNoti = "E_CJ_popikache_01";
    public const string HomeRoofPath = "HomeBuild/Eave";
    public const string HomeProtectIcon = "UI/Texture/MapIcon/ditu_fangzi_fanghu";
    public const string HomeZombieIcon = "UI/Texture/MapIcon/ditu_jiangshijia";
    public const string UnitedNationFlag = "UI/Texture/NationFlag/sanji_ditu_lianheguo";
    public const string TargetMovePosJianTou = "EPerfab/Scenes/E_scene_jiantou";
}
