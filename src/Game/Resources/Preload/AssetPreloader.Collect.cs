/*
 * Turns a character, hero, map or home into load requests, in two ways. Models and equipment are
 * queued at once, while the effects, sounds and weapons that skills need are only gathered in the
 * caller's sets, so that what many skills share is asked for once. What is gathered gets loaded
 * only when the sets go to Load, as LoadSkillRes does. Skills are reached from a weapon or a
 * monster's AI through a skill group, and lead on to effects, bullets and weapon changes. Rows
 * missing from the tables are skipped without a message.
 */
using System.Globalization;
using CSV;
using Zell.GameData;
using Zell.Utils;

namespace Zell.AssetLoad;

partial class AssetPreloader
{
    /// <summary>
    /// Values of iType in CSVHomeFixedFunc: a HomePerson is found through iNPCID among the
    /// monsters, a HomeThing brings its own model path.
    /// </summary>
    const int HomePerson = 1;
    const int HomeThing = 3;

    /// <summary>Asks for a character's body, clothes and weapon, and notes what its weapon's skill needs.</summary>
    public static void CollectCharacterRes(NetCharacterInfo? info, ISet<string> effectSet, ISet<int> soundSet, ISet<string> weaponSet)
    {
        if (info is null)
            return;

        Queue(new CharacterLoadReq(info.ModelPath, info.AnimPath, 0));
        LoadEquipment(info.ClothePath);
        LoadEquipment(info.HeadPath);
        LoadEquipment(info.BeardPath);
        LoadEquipment(info.LegPath);
        LoadEquipment(info.FeetPath);
        LoadEquipment(info.EquipedBagpack?.GetModelPath(info.RoleType));
        // Body and clothes are queued before this check, so an unarmed character still gets them.
        if (info.EquipedWeapon is not { } weapon)
            return;

        CollectSkillRes(weapon.GetAtkSkillId(info.RoleType), effectSet, soundSet, weaponSet);
        // The weapon in hand is queued directly and not through weaponSet, so it is loaded even
        // when the caller never passes the sets to Load, as PreLoadMainMapRes does.
        Queue(new WeaponLoadReq(weapon.Raw.sWeaponModelPath, "", 0));
    }

    /// <summary>Also notes what the skills of every weapon need, for both kinds of players.</summary>
    public static void CollectAllCharacterRes(NetCharacterInfo? info, ISet<string> effectSet, ISet<int> soundSet, ISet<string> weaponSet)
    {
        if (info is null)
            return;

        CollectCharacterRes(info, effectSet, soundSet, weaponSet);
        // Role type 1 gives 2 and 2 gives 1; any other type gives 0. The result serves both as a
        // model configuration id for LoadModel and as a role type for GetAtkSkillId.
        var other = info.RoleType switch { 1 => 2, 2 => 1, _ => 0 };
        LoadModel(other);
        foreach (var weapon in Tables.lWeapons)
        {
            // Weapons may share skills; the sets absorb the repeats.
            CollectSkillRes(weapon.GetAtkSkillId(info.RoleType), effectSet, soundSet, weaponSet);
            CollectSkillRes(weapon.GetAtkSkillId(other), effectSet, soundSet, weaponSet);
        }
    }

    public static void CollectHeroRes(CSVHeroInfo? csvInfo)
    {
        // A hero without a model configuration is left out as a whole, his equipment included.
        if (csvInfo is null || !Tables.ModelConfigs.ContainsKey(csvInfo.iConfigID))
            return;

        LoadModel(csvInfo.iConfigID);
        foreach (var id in csvInfo.iListEquipID)
        {
            // A hero's equipment is asked for as a weapon, not as a worn piece the way
            // LoadEquipment would do it.
            if (Tables.Equipment.TryGetValue(id, out var equipment))
                Queue(new WeaponLoadReq(equipment.sEquipModelPath, "", 0));
        }
    }

    /// <summary>Asks for the monsters, resources and boxes of a map and notes what the monsters' skills need.</summary>
    public static void CollectMonsterRes(int copyId, ISet<string> effectSet, ISet<int> soundSet, ISet<string> weaponSet)
    {
        if (Tables.MapResContainer.GetStage(copyId) is not { } stage)
            return;

        foreach (var id in stage.UniqueMobsKind)
        {
            if (!Tables.MonsterGenerator.TryGetValue(id, out var monster))
                continue;

            LoadModel(monster.iConfigID);
            CollectAISkills(monster.iMonsterAI, effectSet, soundSet, weaponSet);
        }

        // Resources and boxes are rows of the same table, so one loop serves both.
        foreach (var id in stage.UniqueResKind.Concat(stage.UniqueBoxKind))
        {
            if (Tables.MapCollectPoint.TryGetValue(id, out var point))
                Queue(new SceneItemLoadReq(point.sModelPath, 0));
        }
    }

    /// <summary>Asks for the people who may turn up on a map, armed as they are.</summary>
    public static void CollectRandomNPCRes(int copyId, ISet<string> effectSet, ISet<int> soundSet, ISet<string> weaponSet)
    {
        if (!Tables.MapCopy.TryGetValue(copyId, out var copy))
            return;

        foreach (var id in ReadIds(copy.sRandomNPC, $"CollectRandomNPCRes parse mapcopy random npc failed : {copyId}"))
        {
            // The id leads to a person, his role type to a default character, and that to a model
            // configuration. If one step fails, the person is passed over with his skills and
            // equipment.
            if (!Tables.BattleNPCGenerator.TryGetValue(id, out var person)
                || !Tables.DefaultCharacters.TryGetValue(person.iRoleType, out var character)
                || !Tables.ModelConfigs.ContainsKey(character.iConfigID))
                continue;

            LoadModel(character.iConfigID);
            CollectAISkills(person.iMonsterAI, effectSet, soundSet, weaponSet);
            // These ids may name equipment, weapons or bagpacks, which FindEquipment sorts out;
            // all of them are queued as worn pieces.
            foreach (var equipment in ReadIds(person.sWearEquips, $"CollectRandomNPCRes parse random npc equip failed : {id}"))
                LoadEquipment(FindEquipment(equipment, person.iRoleType));
        }
    }

    /// <summary>Notes the effects, sounds and weapons of a group of skills.</summary>
    public static void CollectSkillRes(int key, ISet<string> effectSet, ISet<int> soundSet, ISet<string> weaponSet)
    {
        // The key names a group, not a single skill: its iListSubSkills holds the rows of Skills
        // to follow.
        if (!Tables.SkillMains.TryGetValue(key, out var group))
            return;

        foreach (var id in group.iListSubSkills)
        {
            if (!Tables.Skills.TryGetValue(id, out var skill))
                continue;

            foreach (var effect in skill.iListEffects)
                AddEffect(effect, effectSet);
            soundSet.UnionWith(skill.iListSounds);
            foreach (var bullet in skill.iListBullets)
                AddBullet(bullet, effectSet, soundSet);
            foreach (var change in skill.iListWeaponChanges)
            {
                // A skill can swap the weapon model while it runs, so the models it may change to
                // have to be noted as well.
                if (Tables.EvtWeaponChange.TryGetValue(change, out var weapons))
                    weaponSet.UnionWith(weapons.sListWeaponModel);
            }
        }
    }

    /// <summary>Asks for the effects, sounds and weapons of a group of skills.</summary>
    public static void LoadSkillRes(int key)
    {
        var (effectSet, soundSet, weaponSet) = NewSets();
        CollectSkillRes(key, effectSet, soundSet, weaponSet);
        Load(effectSet, soundSet, weaponSet);
    }

    /// <summary>Asks for the buildings of the home, their roof and whoever lives there.</summary>
    public static void CollectHomeLandRes()
    {
        // Without home data there are no buildings to ask for, but the roof and the fixed places
        // below are still handled.
        foreach (var id in State.HomeData?.AllBuildKind ?? [])
        {
            if (Tables.HomeBuildModel.TryGetValue(id, out var building))
                Queue(new SceneItemLoadReq(building.sModelPath, 0));
        }

        Queue(new HomeRoofLoadReq(PathDef.HomeRoofPath));
        // Without player data the level counts as 0, which leaves only places with an iOpenLevel
        // of 0 or less.
        foreach (var place in CSVHomeFixedFunc.DataList.Where(place => place.iOpenLevel <= (State.MainPlayerData?.Level ?? 0)))
        {
            if (place.iType == HomePerson && Tables.MonsterGenerator.TryGetValue(place.iNPCID, out var person))
                LoadModel(person.iConfigID);
            else if (place.iType == HomeThing)
                Queue(new SceneItemLoadReq(place.sModelPath, 0));
        }
    }

    /// <summary>Asks for the people and houses of the shelter.</summary>
    public static void CollectBiNanSuoRes()
    {
        foreach (var id in shelterModels)
            LoadModel(id);
        foreach (var path in shelterItems)
            Queue(new SceneItemLoadReq(path, 0));
    }

    static void CollectAISkills(int ai, ISet<string> effectSet, ISet<int> soundSet, ISet<string> weaponSet)
    {
        if (!Tables.MonsterAI.TryGetValue(ai, out var behaviour))
            return;

        foreach (var skill in behaviour.iListSkills)
            CollectSkillRes(skill, effectSet, soundSet, weaponSet);
        // The skill used on death is held apart from iListSkills, so it has to be collected on its
        // own.
        CollectSkillRes(behaviour.iDeadSkill, effectSet, soundSet, weaponSet);
    }

    static void AddBullet(int id, ISet<string> effectSet, ISet<int> soundSet)
    {
        if (!Tables.EvtBullets.TryGetValue(id, out var bullet))
            return;

        AddEffect(bullet.iEffects, effectSet);
        AddEffect(bullet.iTargetEffect, effectSet);
        // Only ids from 1 up are noted; 0 and negative ids add no sound.
        if (bullet.iTargetSound >= 1)
            soundSet.Add(bullet.iTargetSound);
        if (bullet.iBulletSound >= 1)
            soundSet.Add(bullet.iBulletSound);
    }

    static void AddEffect(int id, ISet<string> effectSet)
    {
        if (!Tables.EvtSkillEffects.TryGetValue(id, out var effect))
            return;

        // Both paths go in unchecked; an empty one is dropped later, when Load passes it to Queue.
        effectSet.Add(effect.sResPath);
        effectSet.Add(effect.sResPath01);
    }

    /// <summary>
    /// The order decides when an id is in several tables: Equipment comes first, then Weapon, then
    /// Bagpack. The role type matters only for a bagpack. Null means that no table has the id, and
    /// LoadEquipment ignores it.
    /// </summary>
    static string? FindEquipment(int id, int roleType)
    {
        if (Tables.Equipment.TryGetValue(id, out var equipment))
            return equipment.sEquipModelPath;
        if (Tables.Weapon.TryGetValue(id, out var weapon))
            return weapon.Raw.sWeaponModelPath;
        return Tables.Bagpack.GetValueOrDefault(id)?.GetModelPath(roleType);
    }

    /// <summary>The numbers of a text, up to the first piece that is none.</summary>
    static List<int> ReadIds(string text, string failure)
    {
        var ids = new List<int>();
        // For example, "12;;7;x;9" gives 12 and 7: the empty piece is removed, "x" logs the
        // failure and ends the loop, and 9 is not read. An empty text gives an empty list.
        foreach (var piece in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id))
            {
                MyLog.LogError(failure);
                break;
            }

            ids.Add(id);
        }

        return ids;
    }
}
