/*
 * Fills the game tables with one player, one weapon and a few skills, and checks which resources
 * the preloader gathers from them, first for one skill and then for a whole scene.
 */
using CSV;
using Zell.AssetLoad;
using Zell.GameData;

namespace Game.Tests.Resources;

public class PreloaderTests
{
    [GameFact]
    public void A_scene_asks_for_what_its_player_and_skills_need_and_passes_over_what_no_archive_lists()
    {
        using var game = new ResourceWorld();
        var tables = LocalData.Instance;
        // Skill 7 leads to 71 and 72, and these to effects 1 and 2, bullet 5 and weapon change 9,
        // whose entries name the paths.
        tables.SkillMains[7] = new() { iListSubSkills = [71, 72] };
        tables.Skills[71] = new() { iListEffects = [1], iListBullets = [5], iListWeaponChanges = [9] };
        tables.Skills[72] = new() { iListEffects = [1, 2] };
        tables.EvtSkillEffects[1] = new() { sResPath = "Char/Hero/E_Flame" };
        tables.EvtSkillEffects[2] = new() { sResPath = "Char/Hero/E_Nothing", sResPath01 = "Nowhere/E_Flame" };
        tables.EvtBullets[5] = new() { iEffects = 1, iBulletSound = 3 };
        tables.EvtWeaponChange[9] = new() { sListWeaponModel = ["Char/Hero/Heroine"] };
        tables.ModelConfigs[3] = new() { sModelPath = "Char/Hero/Hero01" };
        tables.DefaultCharacters[2] = new() { iRoleType = 2, iConfigID = 3 };
        tables.ItemAll[20] = new() { iItemID = 20 };
        // "2#7" gives role 2 the skill 7, which ties the player's weapon to the chain above.
        tables.Weapon[20] = new WeaponInfo(new CSVWeapon { sListSkillID = ["2#7"], sWeaponModelPath = "Char/Hero/Missing" });
        NetData.Instance.MainPlayerData = new MainPlayerInfo(2);
        NetData.Instance.MainPlayerData.WearEquip(new NetWeaponItem(20, NetEquipmentSlot.weapon));

        var effects = new HashSet<string>();
        var sounds = new HashSet<int>();
        AssetPreloader.CollectSkillRes(7, effects, sounds, new HashSet<string>());
        // Effect 1 gives its path and an empty second one; effect 2 gives two more. The bullet's
        // effect 1 adds nothing new to the set.
        Assert.Equal(["Char/Hero/E_Flame", "", "Char/Hero/E_Nothing", "Nowhere/E_Flame"], effects);
        Assert.Equal([3], sounds);

        // E_Nothing, Missing and Nowhere/E_Flame are in no archive, so they must not add requests.
        AssetPreloader.PreLoadFieldRes(1);
        // A body, an effect and a weapon; two boxes and a sound of the interface.
        Assert.Equal(3 + 3, ResourceWorld.Resources.CurReqCount);
        game.Settle();
        Assert.Equal(2, ResourceWorld.Resources.ResSceneContainer!.ChildCount);
    }
}
