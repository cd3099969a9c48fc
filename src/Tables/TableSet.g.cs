// Made from tables.txt by Tables.Generator: change the list and run it again.
using System.Collections;

namespace CSV;

partial class TableSet
{
    public TableSet() => All =
    [
        CSVAchievement,
        CSVActionEffect,
        CSVActorEvent,
        CSVAnimConfig,
        CSVArsenalAward,
        CSVArsenalInfo,
        CSVAttrDefine,
        CSVBagpack,
        CSVBagpackConfig,
        CSVBattleNPCGenerator,
        CSVBodyColor,
        CSVBuff,
        CSVBuffConfig,
        CSVBuffEffect,
        CSVCarInfo,
        CSVCarPart,
        CSVCarSolt,
        CSVCashStore,
        CSVChainSignInAward,
        CSVCharacter,
        CSVClanActivity,
        CSVClanBuilding,
        CSVClanDepot,
        CSVClanDonation,
        CSVClanShop,
        CSVCompound,
        CSVDiaryChapter,
        CSVDiaryTask,
        CSVDogHouse,
        CSVDrawing,
        CSVDropGroup,
        CSVDropNumber,
        CSVEquipment,
        CSVEvtAnimation,
        CSVEvtBullet,
        CSVEvtCameraShake,
        CSVEvtEffect,
        CSVEvtLightEffect,
        CSVEvtMove,
        CSVEvtSound,
        CSVEvtWeaponAnim,
        CSVEvtWeaponChange,
        CSVFestivalSignIn,
        CSVFestivalWeapon,
        CSVFollowPoint,
        CSVFriendNPCGenerator,
        CSVGameGuide,
        CSVGarage,
        CSVGift,
        CSVGlobalMap,
        CSVGlobalParam,
        CSVHairColor,
        CSVHairStyle,
        CSVHeroAttr,
        CSVHeroInfo,
        CSVHeroTask,
        CSVHeroTaskPos,
        CSVHeroTeamPosUnlock,
        CSVHomeBuildModel,
        CSVHomeFixedFunc,
        CSVItemAll,
        CSVLangulageStandardConfig,
        CSVLevel,
        CSVLoadingTips,
        CSVLocalNPCGenerator,
        CSVMapCollectPoint,
        CSVMapConfig,
        CSVMapCopy,
        CSVMapEvt,
        CSVMapEvtConfig,
        CSVMapLimit,
        CSVMapProduct,
        CSVMapResourceConfig,
        CSVMaterialExchange,
        CSVModelConfig,
        CSVMonsterAI,
        CSVMonsterGenerator,
        CSVMonthCard,
        CSVMonthSignIn,
        CSVMount,
        CSVMusicInfo,
        CSVProductItem,
        CSVProductRecipe,
        CSVPuzzleGame,
        CSVPuzzleTask,
        CSVRandomName,
        CSVRecharge,
        CSVRechargeGift,
        CSVRechargeRebate,
        CSVRewardVideoAd,
        CSVRobHomeRefreshGold,
        CSVRobHomeSetting,
        CSVSceneEvent,
        CSVSceneSpawnMonster,
        CSVServerNotice,
        CSVSkill,
        CSVSkillMain,
        CSVSpawnMonster,
        CSVStoreGoods,
        CSVSupplyBox,
        CSVSupplyItem,
        CSVSyncMap,
        CSVTimeLimitActivity,
        CSVUIGuideAction,
        CSVUIGuideDesc,
        CSVWeapon,
        CSVWeekSignIn,
        CSVZombieWaveConfig,
        CSVZombieWaveParam,
        CSVsensitiveWord,
        CSVstringtable,
    ];

    /// <summary>The rows of every table, in the order of the tables.</summary>
    public IReadOnlyList<IList> All { get; }

    public List<CSVAchievement> CSVAchievement { get; } = [];
    public List<CSVActionEffect> CSVActionEffect { get; } = [];
    public List<CSVActorEvent> CSVActorEvent { get; } = [];
    public List<CSVAnimConfig> CSVAnimConfig { get; } = [];
    public List<CSVArsenalAward> CSVArsenalAward { get; } = [];
    public List<CSVArsenalInfo> CSVArsenalInfo { get; } = [];
    public List<CSVAttrDefine> CSVAttrDefine { get; } = [];
    public List<CSVBagpack> CSVBagpack { get; } = [];
    public List<CSVBagpackConfig> CSVBagpackConfig { get; } = [];
    public List<CSVBattleNPCGenerator> CSVBattleNPCGenerator { get; } = [];
    public List<CSVBodyColor> CSVBodyColor { get; } = [];
    public List<CSVBuff> CSVBuff { get; } = [];
    public List<CSVBuffConfig> CSVBuffConfig { get; } = [];
    public List<CSVBuffEffect> CSVBuffEffect { get; } = [];
    public List<CSVCarInfo> CSVCarInfo { get; } = [];
    public List<CSVCarPart> CSVCarPart { get; } = [];
    public List<CSVCarSolt> CSVCarSolt { get; } = [];
    public List<CSVCashStore> CSVCashStore { get; } = [];
    public List<CSVChainSignInAward> CSVChainSignInAward { get; } = [];
    public List<CSVCharacter> CSVCharacter { get; } = [];
    public List<CSVClanActivity> CSVClanActivity { get; } = [];
    public List<CSVClanBuilding> CSVClanBuilding { get; } = [];
    public List<CSVClanDepot> CSVClanDepot { get; } = [];
    public List<CSVClanDonation> CSVClanDonation { get; } = [];
    public List<CSVClanShop> CSVClanShop { get; } = [];
    public List<CSVCompound> CSVCompound { get; } = [];
    public List<CSVDiaryChapter> CSVDiaryChapter { get; } = [];
    public List<CSVDiaryTask> CSVDiaryTask { get; } = [];
    public List<CSVDogHouse> CSVDogHouse { get; } = [];
    public List<CSVDrawing> CSVDrawing { get; } = [];
    public List<CSVDropGroup> CSVDropGroup { get; } = [];
    public List<CSVDropNumber> CSVDropNumber { get; } = [];
    public List<CSVEquipment> CSVEquipment { get; } = [];
    public List<CSVEvtAnimation> CSVEvtAnimation { get; } = [];
    public List<CSVEvtBullet> CSVEvtBullet { get; } = [];
    public List<CSVEvtCameraShake> CSVEvtCameraShake { get; } = [];
    public List<CSVEvtEffect> CSVEvtEffect { get; } = [];
    public List<CSVEvtLightEffect> CSVEvtLightEffect { get; } = [];
    public List<CSVEvtMove> CSVEvtMove { get; } = [];
    public List<CSVEvtSound> CSVEvtSound { get; } = [];
    public List<CSVEvtWeaponAnim> CSVEvtWeaponAnim { get; } = [];
    public List<CSVEvtWeaponChange> CSVEvtWeaponChange { get; } = [];
    public List<CSVFestivalSignIn> CSVFestivalSignIn { get; } = [];
    public List<CSVFestivalWeapon> CSVFestivalWeapon { get; } = [];
    public List<CSVFollowPoint> CSVFollowPoint { get; } = [];
    public List<CSVFriendNPCGenerator> CSVFriendNPCGenerator { get; } = [];
    public List<CSVGameGuide> CSVGameGuide { get; } = [];
    public List<CSVGarage> CSVGarage { get; } = [];
    public List<CSVGift> CSVGift { get; } = [];
    public List<CSVGlobalMap> CSVGlobalMap { get; } = [];
    public List<CSVGlobalParam> CSVGlobalParam { get; } = [];
    public List<CSVHairColor> CSVHairColor { get; } = [];
    public List<CSVHairStyle> CSVHairStyle { get; } = [];
    public List<CSVHeroAttr> CSVHeroAttr { get; } = [];
    public List<CSVHeroInfo> CSVHeroInfo { get; } = [];
    public List<CSVHeroTask> CSVHeroTask { get; } = [];
    public List<CSVHeroTaskPos> CSVHeroTaskPos { get; } = [];
    public List<CSVHeroTeamPosUnlock> CSVHeroTeamPosUnlock { get; } = [];
    public List<CSVHomeBuildModel> CSVHomeBuildModel { get; } = [];
    public List<CSVHomeFixedFunc> CSVHomeFixedFunc { get; } = [];
    public List<CSVItemAll> CSVItemAll { get; } = [];
    public List<CSVLangulageStandardConfig> CSVLangulageStandardConfig { get; } = [];
    public List<CSVLevel> CSVLevel { get; } = [];
    public List<CSVLoadingTips> CSVLoadingTips { get; } = [];
    public List<CSVLocalNPCGenerator> CSVLocalNPCGenerator { get; } = [];
    public List<CSVMapCollectPoint> CSVMapCollectPoint { get; } = [];
    public List<CSVMapConfig> CSVMapConfig { get; } = [];
    public List<CSVMapCopy> CSVMapCopy { get; } = [];
    public List<CSVMapEvt> CSVMapEvt { get; } = [];
    public List<CSVMapEvtConfig> CSVMapEvtConfig { get; } = [];
    public List<CSVMapLimit> CSVMapLimit { get; } = [];
    public List<CSVMapProduct> CSVMapProduct { get; } = [];
    public List<CSVMapResourceConfig> CSVMapResourceConfig { get; } = [];
    public List<CSVMaterialExchange> CSVMaterialExchange { get; } = [];
    public List<CSVModelConfig> CSVModelConfig { get; } = [];
    public List<CSVMonsterAI> CSVMonsterAI { get; } = [];
    public List<CSVMonsterGenerator> CSVMonsterGenerator { get; } = [];
    public List<CSVMonthCard> CSVMonthCard { get; } = [];
    public List<CSVMonthSignIn> CSVMonthSignIn { get; } = [];
    public List<CSVMount> CSVMount { get; } = [];
    public List<CSVMusicInfo> CSVMusicInfo { get; } = [];
    public List<CSVProductItem> CSVProductItem { get; } = [];
    public List<CSVProductRecipe> CSVProductRecipe { get; } = [];
    public List<CSVPuzzleGame> CSVPuzzleGame { get; } = [];
    public List<CSVPuzzleTask> CSVPuzzleTask { get; } = [];
    public List<CSVRandomName> CSVRandomName { get; } = [];
    public List<CSVRecharge> CSVRecharge { get; } = [];
    public List<CSVRechargeGift> CSVRechargeGift { get; } = [];
    public List<CSVRechargeRebate> CSVRechargeRebate { get; } = [];
    public List<CSVRewardVideoAd> CSVRewardVideoAd { get; } = [];
    public List<CSVRobHomeRefreshGold> CSVRobHomeRefreshGold { get; } = [];
    public List<CSVRobHomeSetting> CSVRobHomeSetting { get; } = [];
    public List<CSVSceneEvent> CSVSceneEvent { get; } = [];
    public List<CSVSceneSpawnMonster> CSVSceneSpawnMonster { get; } = [];
    public List<CSVServerNotice> CSVServerNotice { get; } = [];
    public List<CSVSkill> CSVSkill { get; } = [];
    public List<CSVSkillMain> CSVSkillMain { get; } = [];
    public List<CSVSpawnMonster> CSVSpawnMonster { get; } = [];
    public List<CSVStoreGoods> CSVStoreGoods { get; } = [];
    public List<CSVSupplyBox> CSVSupplyBox { get; } = [];
    public List<CSVSupplyItem> CSVSupplyItem { get; } = [];
    public List<CSVSyncMap> CSVSyncMap { get; } = [];
    public List<CSVTimeLimitActivity> CSVTimeLimitActivity { get; } = [];
    public List<CSVUIGuideAction> CSVUIGuideAction { get; } = [];
    public List<CSVUIGuideDesc> CSVUIGuideDesc { get; } = [];
    public List<CSVWeapon> CSVWeapon { get; } = [];
    public List<CSVWeekSignIn> CSVWeekSignIn { get; } = [];
    public List<CSVZombieWaveConfig> CSVZombieWaveConfig { get; } = [];
    public List<CSVZombieWaveParam> CSVZombieWaveParam { get; } = [];
    public List<CSVsensitiveWord> CSVsensitiveWord { get; } = [];
    public List<CSVstringtable> CSVstringtable { get; } = [];
}
