// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

partial class CSVData
{
    protected virtual void PostLoadCSVAchievement(CSVAchievement data) { }
    protected virtual void PostLoadCSVActionEffect(CSVActionEffect data) { }
    protected virtual void PostLoadCSVActorEvent(CSVActorEvent data) { }
    protected virtual void PostLoadCSVAnimConfig(CSVAnimConfig data) { }
    protected virtual void PostLoadCSVArsenalAward(CSVArsenalAward data) { }
    protected virtual void PostLoadCSVArsenalInfo(CSVArsenalInfo data) { }
    protected virtual void PostLoadCSVAttrDefine(CSVAttrDefine data) { }
    protected virtual void PostLoadCSVBagpack(CSVBagpack data) { }
    protected virtual void PostLoadCSVBagpackConfig(CSVBagpackConfig data) { }
    protected virtual void PostLoadCSVBattleNPCGenerator(CSVBattleNPCGenerator data) { }
    protected virtual void PostLoadCSVBodyColor(CSVBodyColor data) { }
    protected virtual void PostLoadCSVBuff(CSVBuff data) { }
    protected virtual void PostLoadCSVBuffConfig(CSVBuffConfig data) { }
    protected virtual void PostLoadCSVBuffEffect(CSVBuffEffect data) { }
    protected virtual void PostLoadCSVCarInfo(CSVCarInfo data) { }
    protected virtual void PostLoadCSVCarPart(CSVCarPart data) { }
    protected virtual void PostLoadCSVCarSolt(CSVCarSolt data) { }
    protected virtual void PostLoadCSVCashStore(CSVCashStore data) { }
    protected virtual void PostLoadCSVChainSignInAward(CSVChainSignInAward data) { }
    protected virtual void PostLoadCSVCharacter(CSVCharacter data) { }
    protected virtual void PostLoadCSVClanActivity(CSVClanActivity data) { }
    protected virtual void PostLoadCSVClanBuilding(CSVClanBuilding data) { }
    protected virtual void PostLoadCSVClanDepot(CSVClanDepot data) { }
    protected virtual void PostLoadCSVClanDonation(CSVClanDonation data) { }
    protected virtual void PostLoadCSVClanShop(CSVClanShop data) { }
    protected virtual void PostLoadCSVCompound(CSVCompound data) { }
    protected virtual void PostLoadCSVDiaryChapter(CSVDiaryChapter data) { }
    protected virtual void PostLoadCSVDiaryTask(CSVDiaryTask data) { }
    protected virtual void PostLoadCSVDogHouse(CSVDogHouse data) { }
    protected virtual void PostLoadCSVDrawing(CSVDrawing data) { }
    protected virtual void PostLoadCSVDropGroup(CSVDropGroup data) { }
    protected virtual void PostLoadCSVDropNumber(CSVDropNumber data) { }
    protected virtual void PostLoadCSVEquipment(CSVEquipment data) { }
    protected virtual void PostLoadCSVEvtAnimation(CSVEvtAnimation data) { }
    protected virtual void PostLoadCSVEvtBullet(CSVEvtBullet data) { }
    protected virtual void PostLoadCSVEvtCameraShake(CSVEvtCameraShake data) { }
    protected virtual void PostLoadCSVEvtEffect(CSVEvtEffect data) { }
    protected virtual void PostLoadCSVEvtLightEffect(CSVEvtLightEffect data) { }
    protected virtual void PostLoadCSVEvtMove(CSVEvtMove data) { }
    protected virtual void PostLoadCSVEvtSound(CSVEvtSound data) { }
    protected virtual void PostLoadCSVEvtWeaponAnim(CSVEvtWeaponAnim data) { }
    protected virtual void PostLoadCSVEvtWeaponChange(CSVEvtWeaponChange data) { }
    protected virtual void PostLoadCSVFestivalSignIn(CSVFestivalSignIn data) { }
    protected virtual void PostLoadCSVFestivalWeapon(CSVFestivalWeapon data) { }
    protected virtual void PostLoadCSVFollowPoint(CSVFollowPoint data) { }
    protected virtual void PostLoadCSVFriendNPCGenerator(CSVFriendNPCGenerator data) { }
    protected virtual void PostLoadCSVGameGuide(CSVGameGuide data) { }
    protected virtual void PostLoadCSVGarage(CSVGarage data) { }
    protected virtual void PostLoadCSVGift(CSVGift data) { }
    protected virtual void PostLoadCSVGlobalMap(CSVGlobalMap data) { }
    protected virtual void PostLoadCSVGlobalParam(CSVGlobalParam data) { }
    protected virtual void PostLoadCSVHairColor(CSVHairColor data) { }
    protected virtual void PostLoadCSVHairStyle(CSVHairStyle data) { }
    protected virtual void PostLoadCSVHeroAttr(CSVHeroAttr data) { }
    protected virtual void PostLoadCSVHeroInfo(CSVHeroInfo data) { }
    protected virtual void PostLoadCSVHeroTask(CSVHeroTask data) { }
    protected virtual void PostLoadCSVHeroTaskPos(CSVHeroTaskPos data) { }
    protected virtual void PostLoadCSVHeroTeamPosUnlock(CSVHeroTeamPosUnlock data) { }
    protected virtual void PostLoadCSVHomeBuildModel(CSVHomeBuildModel data) { }
    protected virtual void PostLoadCSVHomeFixedFunc(CSVHomeFixedFunc data) { }
    protected virtual void PostLoadCSVItemAll(CSVItemAll data) { }
    protected virtual void PostLoadCSVLangulageStandardConfig(CSVLangulageStandardConfig data) { }
    protected virtual void PostLoadCSVLevel(CSVLevel data) { }
    protected virtual void PostLoadCSVLoadingTips(CSVLoadingTips data) { }
    protected virtual void PostLoadCSVLocalNPCGenerator(CSVLocalNPCGenerator data) { }
    protected virtual void PostLoadCSVMapCollectPoint(CSVMapCollectPoint data) { }
    protected virtual void PostLoadCSVMapConfig(CSVMapConfig data) { }
    protected virtual void PostLoadCSVMapCopy(CSVMapCopy data) { }
    protected virtual void PostLoadCSVMapEvt(CSVMapEvt data) { }
    protected virtual void PostLoadCSVMapEvtConfig(CSVMapEvtConfig data) { }
    protected virtual void PostLoadCSVMapLimit(CSVMapLimit data) { }
    protected virtual void PostLoadCSVMapProduct(CSVMapProduct data) { }
    protected virtual void PostLoadCSVMapResourceConfig(CSVMapResourceConfig data) { }
    protected virtual void PostLoadCSVMaterialExchange(CSVMaterialExchange data) { }
    protected virtual void PostLoadCSVModelConfig(CSVModelConfig data) { }
    protected virtual void PostLoadCSVMonsterAI(CSVMonsterAI data) { }
    protected virtual void PostLoadCSVMonsterGenerator(CSVMonsterGenerator data) { }
    protected virtual void PostLoadCSVMonthCard(CSVMonthCard data) { }
    protected virtual void PostLoadCSVMonthSignIn(CSVMonthSignIn data) { }
    protected virtual void PostLoadCSVMount(CSVMount data) { }
    protected virtual void PostLoadCSVMusicInfo(CSVMusicInfo data) { }
    protected virtual void PostLoadCSVProductItem(CSVProductItem data) { }
    protected virtual void PostLoadCSVProductRecipe(CSVProductRecipe data) { }
    protected virtual void PostLoadCSVPuzzleGame(CSVPuzzleGame data) { }
    protected virtual void PostLoadCSVPuzzleTask(CSVPuzzleTask data) { }
    protected virtual void PostLoadCSVRandomName(CSVRandomName data) { }
    protected virtual void PostLoadCSVRecharge(CSVRecharge data) { }
    protected virtual void PostLoadCSVRechargeGift(CSVRechargeGift data) { }
    protected virtual void PostLoadCSVRechargeRebate(CSVRechargeRebate data) { }
    protected virtual void PostLoadCSVRewardVideoAd(CSVRewardVideoAd data) { }
    protected virtual void PostLoadCSVRobHomeRefreshGold(CSVRobHomeRefreshGold data) { }
    protected virtual void PostLoadCSVRobHomeSetting(CSVRobHomeSetting data) { }
    protected virtual void PostLoadCSVSceneEvent(CSVSceneEvent data) { }
    protected virtual void PostLoadCSVSceneSpawnMonster(CSVSceneSpawnMonster data) { }
    protected virtual void PostLoadCSVServerNotice(CSVServerNotice data) { }
    protected virtual void PostLoadCSVSkill(CSVSkill data) { }
    protected virtual void PostLoadCSVSkillMain(CSVSkillMain data) { }
    protected virtual void PostLoadCSVSpawnMonster(CSVSpawnMonster data) { }
    protected virtual void PostLoadCSVStoreGoods(CSVStoreGoods data) { }
    protected virtual void PostLoadCSVSupplyBox(CSVSupplyBox data) { }
    protected virtual void PostLoadCSVSupplyItem(CSVSupplyItem data) { }
    protected virtual void PostLoadCSVSyncMap(CSVSyncMap data) { }
    protected virtual void PostLoadCSVTimeLimitActivity(CSVTimeLimitActivity data) { }
    protected virtual void PostLoadCSVUIGuideAction(CSVUIGuideAction data) { }
    protected virtual void PostLoadCSVUIGuideDesc(CSVUIGuideDesc data) { }
    protected virtual void PostLoadCSVWeapon(CSVWeapon data) { }
    protected virtual void PostLoadCSVWeekSignIn(CSVWeekSignIn data) { }
    protected virtual void PostLoadCSVZombieWaveConfig(CSVZombieWaveConfig data) { }
    protected virtual void PostLoadCSVZombieWaveParam(CSVZombieWaveParam data) { }
    protected virtual void PostLoadCSVsensitiveWord(CSVsensitiveWord data) { }
    protected virtual void PostLoadCSVstringtable(CSVstringtable data) { }

    void ReadTable(int index, int count)
    {
        switch (index)
        {
            case 0: ReadRows(count, tables.CSVAchievement, PostLoadCSVAchievement); break;
            case 1: ReadRows(count, tables.CSVActionEffect, PostLoadCSVActionEffect); break;
            case 2: ReadRows(count, tables.CSVActorEvent, PostLoadCSVActorEvent); break;
            case 3: ReadRows(count, tables.CSVAnimConfig, PostLoadCSVAnimConfig); break;
            case 4: ReadRows(count, tables.CSVArsenalAward, PostLoadCSVArsenalAward); break;
            case 5: ReadRows(count, tables.CSVArsenalInfo, PostLoadCSVArsenalInfo); break;
            case 6: ReadRows(count, tables.CSVAttrDefine, PostLoadCSVAttrDefine); break;
            case 7: ReadRows(count, tables.CSVBagpack, PostLoadCSVBagpack); break;
            case 8: ReadRows(count, tables.CSVBagpackConfig, PostLoadCSVBagpackConfig); break;
            case 9: ReadRows(count, tables.CSVBattleNPCGenerator, PostLoadCSVBattleNPCGenerator); break;
            case 10: ReadRows(count, tables.CSVBodyColor, PostLoadCSVBodyColor); break;
            case 11: ReadRows(count, tables.CSVBuff, PostLoadCSVBuff); break;
            case 12: ReadRows(count, tables.CSVBuffConfig, PostLoadCSVBuffConfig); break;
            case 13: ReadRows(count, tables.CSVBuffEffect, PostLoadCSVBuffEffect); break;
            case 14: ReadRows(count, tables.CSVCarInfo, PostLoadCSVCarInfo); break;
            case 15: ReadRows(count, tables.CSVCarPart, PostLoadCSVCarPart); break;
            case 16: ReadRows(count, tables.CSVCarSolt, PostLoadCSVCarSolt); break;
            case 17: ReadRows(count, tables.CSVCashStore, PostLoadCSVCashStore); break;
            case 18: ReadRows(count, tables.CSVChainSignInAward, PostLoadCSVChainSignInAward); break;
            case 19: ReadRows(count, tables.CSVCharacter, PostLoadCSVCharacter); break;
            case 20: ReadRows(count, tables.CSVClanActivity, PostLoadCSVClanActivity); break;
            case 21: ReadRows(count, tables.CSVClanBuilding, PostLoadCSVClanBuilding); break;
            case 22: ReadRows(count, tables.CSVClanDepot, PostLoadCSVClanDepot); break;
            case 23: ReadRows(count, tables.CSVClanDonation, PostLoadCSVClanDonation); break;
            case 24: ReadRows(count, tables.CSVClanShop, PostLoadCSVClanShop); break;
            case 25: ReadRows(count, tables.CSVCompound, PostLoadCSVCompound); break;
            case 26: ReadRows(count, tables.CSVDiaryChapter, PostLoadCSVDiaryChapter); break;
            case 27: ReadRows(count, tables.CSVDiaryTask, PostLoadCSVDiaryTask); break;
            case 28: ReadRows(count, tables.CSVDogHouse, PostLoadCSVDogHouse); break;
            case 29: ReadRows(count, tables.CSVDrawing, PostLoadCSVDrawing); break;
            case 30: ReadRows(count, tables.CSVDropGroup, PostLoadCSVDropGroup); break;
            case 31: ReadRows(count, tables.CSVDropNumber, PostLoadCSVDropNumber); break;
            case 32: ReadRows(count, tables.CSVEquipment, PostLoadCSVEquipment); break;
            case 33: ReadRows(count, tables.CSVEvtAnimation, PostLoadCSVEvtAnimation); break;
            case 34: ReadRows(count, tables.CSVEvtBullet, PostLoadCSVEvtBullet); break;
            case 35: ReadRows(count, tables.CSVEvtCameraShake, PostLoadCSVEvtCameraShake); break;
            case 36: ReadRows(count, tables.CSVEvtEffect, PostLoadCSVEvtEffect); break;
            case 37: ReadRows(count, tables.CSVEvtLightEffect, PostLoadCSVEvtLightEffect); break;
            case 38: ReadRows(count, tables.CSVEvtMove, PostLoadCSVEvtMove); break;
            case 39: ReadRows(count, tables.CSVEvtSound, PostLoadCSVEvtSound); break;
            case 40: ReadRows(count, tables.CSVEvtWeaponAnim, PostLoadCSVEvtWeaponAnim); break;
            case 41: ReadRows(count, tables.CSVEvtWeaponChange, PostLoadCSVEvtWeaponChange); break;
            case 42: ReadRows(count, tables.CSVFestivalSignIn, PostLoadCSVFestivalSignIn); break;
            case 43: ReadRows(count, tables.CSVFestivalWeapon, PostLoadCSVFestivalWeapon); break;
            case 44: ReadRows(count, tables.CSVFollowPoint, PostLoadCSVFollowPoint); break;
            case 45: ReadRows(count, tables.CSVFriendNPCGenerator, PostLoadCSVFriendNPCGenerator); break;
            case 46: ReadRows(count, tables.CSVGameGuide, PostLoadCSVGameGuide); break;
            case 47: ReadRows(count, tables.CSVGarage, PostLoadCSVGarage); break;
            case 48: ReadRows(count, tables.CSVGift, PostLoadCSVGift); break;
            case 49: ReadRows(count, tables.CSVGlobalMap, PostLoadCSVGlobalMap); break;
            case 50: ReadRows(count, tables.CSVGlobalParam, PostLoadCSVGlobalParam); break;
            case 51: ReadRows(count, tables.CSVHairColor, PostLoadCSVHairColor); break;
            case 52: ReadRows(count, tables.CSVHairStyle, PostLoadCSVHairStyle); break;
            case 53: ReadRows(count, tables.CSVHeroAttr, PostLoadCSVHeroAttr); break;
            case 54: ReadRows(count, tables.CSVHeroInfo, PostLoadCSVHeroInfo); break;
            case 55: ReadRows(count, tables.CSVHeroTask, PostLoadCSVHeroTask); break;
            case 56: ReadRows(count, tables.CSVHeroTaskPos, PostLoadCSVHeroTaskPos); break;
            case 57: ReadRows(count, tables.CSVHeroTeamPosUnlock, PostLoadCSVHeroTeamPosUnlock); break;
            case 58: ReadRows(count, tables.CSVHomeBuildModel, PostLoadCSVHomeBuildModel); break;
            case 59: ReadRows(count, tables.CSVHomeFixedFunc, PostLoadCSVHomeFixedFunc); break;
            case 60: ReadRows(count, tables.CSVItemAll, PostLoadCSVItemAll); break;
            case 61: ReadRows(count, tables.CSVLangulageStandardConfig, PostLoadCSVLangulageStandardConfig); break;
            case 62: ReadRows(count, tables.CSVLevel, PostLoadCSVLevel); break;
            case 63: ReadRows(count, tables.CSVLoadingTips, PostLoadCSVLoadingTips); break;
            case 64: ReadRows(count, tables.CSVLocalNPCGenerator, PostLoadCSVLocalNPCGenerator); break;
            case 65: ReadRows(count, tables.CSVMapCollectPoint, PostLoadCSVMapCollectPoint); break;
            case 66: ReadRows(count, tables.CSVMapConfig, PostLoadCSVMapConfig); break;
            case 67: ReadRows(count, tables.CSVMapCopy, PostLoadCSVMapCopy); break;
            case 68: ReadRows(count, tables.CSVMapEvt, PostLoadCSVMapEvt); break;
            case 69: ReadRows(count, tables.CSVMapEvtConfig, PostLoadCSVMapEvtConfig); break;
            case 70: ReadRows(count, tables.CSVMapLimit, PostLoadCSVMapLimit); break;
            case 71: ReadRows(count, tables.CSVMapProduct, PostLoadCSVMapProduct); break;
            case 72: ReadRows(count, tables.CSVMapResourceConfig, PostLoadCSVMapResourceConfig); break;
            case 73: ReadRows(count, tables.CSVMaterialExchange, PostLoadCSVMaterialExchange); break;
            case 74: ReadRows(count, tables.CSVModelConfig, PostLoadCSVModelConfig); break;
            case 75: ReadRows(count, tables.CSVMonsterAI, PostLoadCSVMonsterAI); break;
            case 76: ReadRows(count, tables.CSVMonsterGenerator, PostLoadCSVMonsterGenerator); break;
            case 77: ReadRows(count, tables.CSVMonthCard, PostLoadCSVMonthCard); break;
            case 78: ReadRows(count, tables.CSVMonthSignIn, PostLoadCSVMonthSignIn); break;
            case 79: ReadRows(count, tables.CSVMount, PostLoadCSVMount); break;
            case 80: ReadRows(count, tables.CSVMusicInfo, PostLoadCSVMusicInfo); break;
            case 81: ReadRows(count, tables.CSVProductItem, PostLoadCSVProductItem); break;
            case 82: ReadRows(count, tables.CSVProductRecipe, PostLoadCSVProductRecipe); break;
            case 83: ReadRows(count, tables.CSVPuzzleGame, PostLoadCSVPuzzleGame); break;
            case 84: ReadRows(count, tables.CSVPuzzleTask, PostLoadCSVPuzzleTask); break;
            case 85: ReadRows(count, tables.CSVRandomName, PostLoadCSVRandomName); break;
            case 86: ReadRows(count, tables.CSVRecharge, PostLoadCSVRecharge); break;
            case 87: ReadRows(count, tables.CSVRechargeGift, PostLoadCSVRechargeGift); break;
            case 88: ReadRows(count, tables.CSVRechargeRebate, PostLoadCSVRechargeRebate); break;
            case 89: ReadRows(count, tables.CSVRewardVideoAd, PostLoadCSVRewardVideoAd); break;
            case 90: ReadRows(count, tables.CSVRobHomeRefreshGold, PostLoadCSVRobHomeRefreshGold); break;
            case 91: ReadRows(count, tables.CSVRobHomeSetting, PostLoadCSVRobHomeSetting); break;
            case 92: ReadRows(count, tables.CSVSceneEvent, PostLoadCSVSceneEvent); break;
            case 93: ReadRows(count, tables.CSVSceneSpawnMonster, PostLoadCSVSceneSpawnMonster); break;
            case 94: ReadRows(count, tables.CSVServerNotice, PostLoadCSVServerNotice); break;
            case 95: ReadRows(count, tables.CSVSkill, PostLoadCSVSkill); break;
            case 96: ReadRows(count, tables.CSVSkillMain, PostLoadCSVSkillMain); break;
            case 97: ReadRows(count, tables.CSVSpawnMonster, PostLoadCSVSpawnMonster); break;
            case 98: ReadRows(count, tables.CSVStoreGoods, PostLoadCSVStoreGoods); break;
            case 99: ReadRows(count, tables.CSVSupplyBox, PostLoadCSVSupplyBox); break;
            case 100: ReadRows(count, tables.CSVSupplyItem, PostLoadCSVSupplyItem); break;
            case 101: ReadRows(count, tables.CSVSyncMap, PostLoadCSVSyncMap); break;
            case 102: ReadRows(count, tables.CSVTimeLimitActivity, PostLoadCSVTimeLimitActivity); break;
            case 103: ReadRows(count, tables.CSVUIGuideAction, PostLoadCSVUIGuideAction); break;
            case 104: ReadRows(count, tables.CSVUIGuideDesc, PostLoadCSVUIGuideDesc); break;
            case 105: ReadRows(count, tables.CSVWeapon, PostLoadCSVWeapon); break;
            case 106: ReadRows(count, tables.CSVWeekSignIn, PostLoadCSVWeekSignIn); break;
            case 107: ReadRows(count, tables.CSVZombieWaveConfig, PostLoadCSVZombieWaveConfig); break;
            case 108: ReadRows(count, tables.CSVZombieWaveParam, PostLoadCSVZombieWaveParam); break;
            case 109: ReadRows(count, tables.CSVsensitiveWord, PostLoadCSVsensitiveWord); break;
            case 110: ReadRows(count, tables.CSVstringtable, PostLoadCSVstringtable); break;
        }
    }
}
