/*
 * Files the rows of tables that need just one dictionary from a number to the row. Each override
 * gets one row, picks the key column and the index in store, and passes the text that a
 * duplicate's key is appended to. The choice of helper decides what key 0 means: AddNumbered
 * passes such a row over, while Add stores it like any other. Swapping one for the other therefore
 * changes which rows the game can find.
 */
namespace CSV;

partial class GameCSVData
{
    /// <summary>
    /// Two achievements numbered 0 raise no warning, because AddNumbered leaves before the
    /// duplicate check.
    /// </summary>
    protected override void PostLoadCSVAchievement(CSVAchievement data) =>
        AddNumbered(store.Achievements, data.iID, data, "CSVAchievement表中有重复id : ");

    /// <summary>
    /// Here 0 is a key like any other: the first effect with it is stored, and a second one is
    /// logged as a duplicate.
    /// </summary>
    protected override void PostLoadCSVActionEffect(CSVActionEffect data) =>
        Add(store.ActionEffects, data.iAEffectID, data, "CSVActionEffect表中有重复iAEffectID : ");

    protected override void PostLoadCSVArsenalInfo(CSVArsenalInfo data) =>
        AddNumbered(store.ArsenalInfos, data.iID, data, "CSVArsenalInfo表中有重复id : ");

    /// <summary>
    /// The key is iBagpackCfgID, though the warning speaks of iItemID; look for the logged number
    /// in the former column.
    /// </summary>
    protected override void PostLoadCSVBagpackConfig(CSVBagpackConfig data) =>
        Add(store.BagpackConfig, data.iBagpackCfgID, data, "CSVBagpackConfig表中有重复iItemID : ");

    protected override void PostLoadCSVBattleNPCGenerator(CSVBattleNPCGenerator data) =>
        Add(store.BattleNPCGenerator, data.iID, data, "BattleNPCGenerator表中有重复id : ");

    protected override void PostLoadCSVBodyColor(CSVBodyColor data) =>
        Add(store.BodyColor, data.iBodyColorID, data, "CSVBodyColor表中有重复id : ");

    protected override void PostLoadCSVBuff(CSVBuff data) =>
        AddNumbered(store.Buffs, data.iBuffID, data, "Buff表中有重复id : ");

    /// <summary>
    /// Buffs and BuffConfigs are separate indexes, so the same buff number may stand in both
    /// without a clash.
    /// </summary>
    protected override void PostLoadCSVBuffConfig(CSVBuffConfig data) =>
        AddNumbered(store.BuffConfigs, data.iBuffId, data, "BuffConfig表中有重复id : ");

    /// <summary>
    /// The warning names the index and not the table; the rows to check are those of CSVCarInfo.
    /// </summary>
    protected override void PostLoadCSVCarInfo(CSVCarInfo data) =>
        Add(store.CarInfos, data.iID, data, "CarInfos表中有重复id : ");

    protected override void PostLoadCSVCarPart(CSVCarPart data) =>
        Add(store.CarParts, data.iID, data, "CSVCarPart表中有重复id : ");

    protected override void PostLoadCSVCarSolt(CSVCarSolt data) =>
        Add(store.CarSolts, data.iID, data, "CSVCarSolt表中有重复id : ");

    /// <summary>
    /// The gift pack is the key, so of two rows that sell the same pack only the first can be
    /// found.
    /// </summary>
    protected override void PostLoadCSVCashStore(CSVCashStore data) =>
        Add(store.CashStore, data.iGiftPackID, data, "CSVCashStore表中有重复id : ");

    /// <summary>
    /// SkillManagerPlayer looks a role up by this type to fill its skill groups. It falls back to
    /// type 0 when the owner has no properties, and as no row is stored here under 0, that lookup
    /// finds none from this table.
    /// </summary>
    protected override void PostLoadCSVCharacter(CSVCharacter data) =>
        AddNumbered(store.DefaultCharacters, data.iRoleType, data, "CSVCharacter表中有重复id : ");

    /// <summary>
    /// One row for each item: a second row for the same item is logged and dropped, whatever else
    /// it holds.
    /// </summary>
    protected override void PostLoadCSVClanDepot(CSVClanDepot data) =>
        Add(store.ClanDepot, data.iItemID, data, "CSVClanDepot表中有重复id : ");

    protected override void PostLoadCSVCompound(CSVCompound data) =>
        Add(store.Compounds, data.iID, data, "CSVCompound表中有重复id : ");

    /// <summary>
    /// The building's number is the key, so a building gets one row here and further rows for it
    /// are dropped.
    /// </summary>
    protected override void PostLoadCSVDogHouse(CSVDogHouse data) =>
        AddNumbered(store.HomeBuildDogHouse, data.iBuildID, data, "dogHouse表中有重复id : ");

    /// <summary>
    /// Rows aren't gathered by group: a second row with the same group number counts as a duplicate
    /// and isn't added to the first.
    /// </summary>
    protected override void PostLoadCSVDropGroup(CSVDropGroup data) =>
        AddNumbered(store.DropGroup, data.iDropGroupID, data, "CSVDropGroup表中有重复id : ");

    protected override void PostLoadCSVDropNumber(CSVDropNumber data) =>
        AddNumbered(store.DropNumber, data.iDropID, data, "CSVDropNumber表中有重复id : ");

    /// <summary>
    /// The number in the warning is an iEquipID, although the text calls it iItemID.
    /// </summary>
    protected override void PostLoadCSVEquipment(CSVEquipment data) =>
        AddNumbered(store.Equipment, data.iEquipID, data, "CSVEquipment表中有重复iItemID : ");

    protected override void PostLoadCSVEvtAnimation(CSVEvtAnimation data) =>
        AddNumbered(store.EvtAnimations, data.iAnimID, data, "EvtAnimation表中有重复id : ");

    /// <summary>
    /// SkillMgrAILocal looks up a skill's first bullet here to see whether it is meant for a
    /// friend. If the bullet isn't found, the skill goes to the unit's ordinary target.
    /// </summary>
    protected override void PostLoadCSVEvtBullet(CSVEvtBullet data) =>
        AddNumbered(store.EvtBullets, data.iBulletID, data, "EvtBullet表中有重复id : ");

    protected override void PostLoadCSVEvtCameraShake(CSVEvtCameraShake data) =>
        AddNumbered(store.EvtCameraShake, data.iCameraShakeID, data, "EvtCameraShake表中有重复id : ");

    protected override void PostLoadCSVEvtEffect(CSVEvtEffect data) =>
        AddNumbered(store.EvtSkillEffects, data.iEffectID, data, "evteffects表中有重复id : ");

    protected override void PostLoadCSVEvtLightEffect(CSVEvtLightEffect data) =>
        Add(store.EvtLightEffect, data.iLightEffectID, data, "EvtLightEffect表中有重复iLightEffectID : ");

    protected override void PostLoadCSVEvtMove(CSVEvtMove data) =>
        AddNumbered(store.EvtSkillMoves, data.iMoveID, data, "EvtMove表中有重复id : ");

    protected override void PostLoadCSVEvtSound(CSVEvtSound data) =>
        AddNumbered(store.EvtSounds, data.iSoundID, data, "EvtSound表中有重复id : ");

    /// <summary>
    /// Its key column has the same name as that of CSVEvtAnimation, but the index is another, so
    /// one number may mean a row in each.
    /// </summary>
    protected override void PostLoadCSVEvtWeaponAnim(CSVEvtWeaponAnim data) =>
        AddNumbered(store.EvtWeaponAnim, data.iAnimID, data, "EvtWeaponAnim表中有重复id : ");

    protected override void PostLoadCSVEvtWeaponChange(CSVEvtWeaponChange data) =>
        AddNumbered(store.EvtWeaponChange, data.iWeaponChangeID, data, "CSVEvtWeaponChange表中有重复id : ");

    protected override void PostLoadCSVFestivalWeapon(CSVFestivalWeapon data) =>
        AddNumbered(store.FestivalWeapons, data.iID, data, "CSVFestivalWeapon表中有重复id : ");

    /// <summary>
    /// The stored row is also where FollowPlaces notes who holds the place, through SetUser and
    /// ClearUser. If a drawn place is missing here, GetFollowPoint gives up and returns a zero
    /// offset.
    /// </summary>
    protected override void PostLoadCSVFollowPoint(CSVFollowPoint data) =>
        Add(store.FollowPoints, data.iID, data, "CSVFollowPoint表中有重复id : ");

    protected override void PostLoadCSVFriendNPCGenerator(CSVFriendNPCGenerator data) =>
        Add(store.FriendNPC, data.iID, data, "FriendNPC表中有重复id : ");

    protected override void PostLoadCSVGameGuide(CSVGameGuide data) =>
        Add(store.GameGuide, data.iGameGuideID, data, "CSVGameGuide表中有重复id : ");

    protected override void PostLoadCSVGarage(CSVGarage data) =>
        Add(store.Garages, data.iID, data, "CSVGarage表中有重复id : ");

    /// <summary>
    /// Keyed by nation, so a nation has a single row; one with nation 0 can't be found through this
    /// index.
    /// </summary>
    protected override void PostLoadCSVGlobalMap(CSVGlobalMap data) =>
        AddNumbered(store.GlobalMap, data.iNationID, data, "GlobalMap表中有重复id : ");

    protected override void PostLoadCSVHairColor(CSVHairColor data) =>
        Add(store.HairColor, data.iHairColorID, data, "CSVHairColor表中有重复id : ");

    protected override void PostLoadCSVHairStyle(CSVHairStyle data) =>
        Add(store.HairStyle, data.iHairID, data, "CSVHairStyle表中有重复id : ");

    protected override void PostLoadCSVHeroAttr(CSVHeroAttr data) =>
        Add(store.HeroAttr, data.iID, data, "CSVHeroAttr表中有重复id : ");

    protected override void PostLoadCSVHeroInfo(CSVHeroInfo data) =>
        Add(store.HeroInfos, data.iID, data, "CSVHeroInfo表中有重复id : ");

    protected override void PostLoadCSVHeroTask(CSVHeroTask data) =>
        Add(store.HeroTasks, data.iID, data, "CSVHeroTask表中有重复id : ");

    protected override void PostLoadCSVHeroTaskPos(CSVHeroTaskPos data) =>
        Add(store.HeroTaskPos, data.iID, data, "CSVHeroTaskPos表中有重复id : ");

    protected override void PostLoadCSVHeroTeamPosUnlock(CSVHeroTeamPosUnlock data) =>
        Add(store.HeroTeamPosUnlock, data.iID, data, "CSVHeroTeamPosUnlock表中有重复id : ");

    protected override void PostLoadCSVItemAll(CSVItemAll data) =>
        AddNumbered(store.ItemAll, data.iItemID, data, "CSVItemAll表中有重复iItemID : ");

    protected override void PostLoadCSVLocalNPCGenerator(CSVLocalNPCGenerator data) =>
        Add(store.LocalNPCGenerators, data.iID, data, "CSVLocalNPCGenerator表中有重复iID : ");

    protected override void PostLoadCSVMapCollectPoint(CSVMapCollectPoint data) =>
        AddNumbered(store.MapCollectPoint, data.iCollectPointID, data, "MapCollectPoint表中有重复id : ");

    protected override void PostLoadCSVMapCopy(CSVMapCopy data) =>
        AddNumbered(store.MapCopy, data.iMapCopyID, data, "MapCopy表中有重复id : ");

    /// <summary>
    /// A repeated event number is a duplicate here, unlike in PostLoadCSVMapEvtConfig, where rows
    /// with the same iMapEvtID are joined.
    /// </summary>
    protected override void PostLoadCSVMapEvt(CSVMapEvt data) =>
        Add(store.MapEvent, data.iMapEvtID, data, "CSVMapEvt表中有重复id : ");

    /// <summary>
    /// The key is the map and not a number of the limit itself, so a map can have one row of
    /// limits; a second is dropped with a warning.
    /// </summary>
    protected override void PostLoadCSVMapLimit(CSVMapLimit data) =>
        AddNumbered(store.MapLimit, data.iMapID, data, "MapLimit表中有重复id : ");

    /// <summary>
    /// The logged number is an iProductDescID, so that is the column in which to look for the
    /// repeated row.
    /// </summary>
    protected override void PostLoadCSVMapProduct(CSVMapProduct data) =>
        AddNumbered(store.MapProduct, data.iProductDescID, data, "MapProduct表中有重复id : ");

    protected override void PostLoadCSVModelConfig(CSVModelConfig data) =>
        AddNumbered(store.ModelConfigs, data.iConfigID, data, "CSVModelConfig表中有重复id : ");

    protected override void PostLoadCSVMonsterAI(CSVMonsterAI data) =>
        AddNumbered(store.MonsterAI, data.iAIID, data, "CSVMonsterAI表中有重复id : ");

    protected override void PostLoadCSVMonsterGenerator(CSVMonsterGenerator data) =>
        AddNumbered(store.MonsterGenerator, data.iID, data, "CSVMonsterGenerator表中有重复id : ");

    protected override void PostLoadCSVMonthCard(CSVMonthCard data) =>
        AddNumbered(store.MonthCards, data.iID, data, "CSVMonthCard表中有重复id : ");

    /// <summary>
    /// The warning names the table in Chinese only, so a search of the log for CSVMount doesn't
    /// find it.
    /// </summary>
    protected override void PostLoadCSVMount(CSVMount data) =>
        AddNumbered(store.Mounts, data.iID, data, "载具表中有重复id : ");

    /// <summary>
    /// The warning carries the name of the index; the repeated row is in CSVProductRecipe.
    /// </summary>
    protected override void PostLoadCSVProductRecipe(CSVProductRecipe data) =>
        AddNumbered(store.HomeBuildRecipe, data.iRecipeID, data, "HomeBuildRecipe表中有重复id : ");

    protected override void PostLoadCSVPuzzleTask(CSVPuzzleTask data) =>
        AddNumbered(store.PuzzleTasks, data.iID, data, "CSVPuzzleTask表中有重复id : ");

    /// <summary>
    /// Here too the text names the index, while the row comes from CSVRecharge.
    /// </summary>
    protected override void PostLoadCSVRecharge(CSVRecharge data) =>
        AddNumbered(store.StoreRecharge, data.iRechargeID, data, "StoreRecharge表中有重复id : ");

    protected override void PostLoadCSVRewardVideoAd(CSVRewardVideoAd data) =>
        Add(store.CRewardVideoAd, data.iID, data, "CSVRewardVideoAd表中有重复id : ");

    protected override void PostLoadCSVRobHomeRefreshGold(CSVRobHomeRefreshGold data) =>
        Add(store.HomeRobRefreshGold, data.iConfigID, data, "CSVRobHomeRefreshGold表中有重复id : ");

    protected override void PostLoadCSVSceneEvent(CSVSceneEvent data) =>
        Add(store.SceneTriggerEvent, data.iID, data, "CSVSceneEvent表中有重复id : ");

    protected override void PostLoadCSVSkill(CSVSkill data) =>
        AddNumbered(store.Skills, data.iSkillID, data, "Skill表中有重复id : ");

    /// <summary>
    /// The key column is called iSkillID as in CSVSkill, but these rows describe whole groups:
    /// SkillMgrAI makes a SkillGroup of each one it uses. An id that is missing here is logged by
    /// AddGroup and left out of the unit's skills.
    /// </summary>
    protected override void PostLoadCSVSkillMain(CSVSkillMain data) =>
        AddNumbered(store.SkillMains, data.iSkillID, data, "SkillMains表中有重复id : ");

    protected override void PostLoadCSVSupplyItem(CSVSupplyItem data) =>
        Add(store.Supply, data.iSupplyID, data, "CSVSupplyItem表中有重复id : ");

    protected override void PostLoadCSVUIGuideAction(CSVUIGuideAction data) =>
        Add(store.UIGuideAction, data.iActionID, data, "CSVUIGuideAction表中有重复id : ");

    /// <summary>
    /// Descriptions and actions of the guide are numbered apart, so description 5 doesn't clash
    /// with action 5.
    /// </summary>
    protected override void PostLoadCSVUIGuideDesc(CSVUIGuideDesc data) =>
        Add(store.UIGuideDesc, data.iDescID, data, "CSVUIGuideDesc表中有重复id : ");

    /// <summary>
    /// Only the configurations are indexed by number here; the rows of CSVZombieWaveParam go to
    /// ZWaveParam through its own Append.
    /// </summary>
    protected override void PostLoadCSVZombieWaveConfig(CSVZombieWaveConfig data) =>
        AddNumbered(store.ZombieWaveConfig, data.iConfigID, data, "CSVZombieWaveConfig表中有重复id : ");
}
