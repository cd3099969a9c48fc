/*
 * Takes the rows of the tables one at a time and files them in the LocalData that it was given.
 * Simple rows pass through AddNumbered or Add; others are wrapped in a richer object, entered in
 * several collections or joined with earlier rows of their key. Where IsNew guards several
 * collections it is asked before the first is filled, so a repeated row enters none of them.
 */
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace CSV;

/// <summary>Loads the client's tables and puts each row where the game will look for it.</summary>
public sealed partial class GameCSVData(LocalData store) : CSVData(TableSet.Current)
{
    const int ResourceMap = 2;

    protected override void PostLoadCSVActorEvent(CSVActorEvent data) => store.ActorEvts.Append(data);

    protected override void PostLoadCSVAnimConfig(CSVAnimConfig data) => store.AnimConfigData.Append(data);

    /// <summary>
    /// No number is checked, so a repeated activity is neither held back nor reported here.
    /// </summary>
    protected override void PostLoadCSVClanActivity(CSVClanActivity data) => store.ClanActivityInfos.Add(new(data));

    protected override void PostLoadCSVClanBuilding(CSVClanBuilding data) => store.ClanBuilding.Append(data);

    protected override void PostLoadCSVClanShop(CSVClanShop data) => store.ClanShop.Append(data);

    protected override void PostLoadCSVGlobalParam(CSVGlobalParam data) => store.Globals.Append(data);

    protected override void PostLoadCSVMapResourceConfig(CSVMapResourceConfig data) => store.MapResContainer.Append(data);

    protected override void PostLoadCSVTimeLimitActivity(CSVTimeLimitActivity data) => store.TimeLimitActivities.Append(data);

    protected override void PostLoadCSVZombieWaveParam(CSVZombieWaveParam data) => store.ZWaveParam.Append(data);

    protected override void PostLoadCSVstringtable(CSVstringtable data)
    {
        // The first text of an id stays, so a row further down can't override it.
        if (!store.StringTable.TryAdd(data.sID, data.sValue))
            MyLog.LogWarning($"CSVstringtable表中有重复id : {data.sID}");
    }

    protected override void PostLoadCSVBagpack(CSVBagpack data)
    {
        if (IsNew(store.Bagpack, data.iBagpackID, "CSVBagpack表中有重复iItemID : "))
            store.Bagpack.Add(data.iBagpackID, new(data));
    }

    protected override void PostLoadCSVWeapon(CSVWeapon data)
    {
        if (data.iWeaponID == 0 || !IsNew(store.Weapon, data.iWeaponID, "CSVWeapon表中有重复iItemID : "))
            return;

        var weapon = new WeaponInfo(data);
        // SkillManagerPlayer walks lWeapons to fill the skill groups of the weapons, so a weapon
        // has to be in the list as well as in the index.
        store.Weapon.Add(data.iWeaponID, weapon);
        store.lWeapons.Add(weapon);
    }

    protected override void PostLoadCSVBuffEffect(CSVBuffEffect data)
    {
        // Two keys lead to a row: the buff group, then the model. Rows (5, 1) and (5, 2) both
        // stay; another (5, 1) is reported and dropped.
        if (!store.BuffEffects.TryGetValue(data.iBuffGroupID, out var models))
            store.BuffEffects[data.iBuffGroupID] = models = [];
        if (!models.TryAdd(data.iModelCfgId, data))
            MyLog.LogWarning($"CSVBuffEffect表中buff group id : {data.iBuffGroupID} 的mesh path有重复 ： {data.iModelCfgId}");
    }

    /// <summary>Found by the item that is given; the warning names the donation.</summary>
    protected override void PostLoadCSVClanDonation(CSVClanDonation data)
    {
        // The number is only tested for 0 while the item is the key. If donations 1 and 2 both ask
        // for item 70, donation 1 stays and the warning names 2, though it is the item that is
        // repeated.
        if (data.iDonationID != 0 && !store.ClanDonation.TryAdd(data.iItemID, data))
            MyLog.LogWarning($"ClanDonation表中有重复id : {data.iDonationID}");
    }

    protected override void PostLoadCSVDiaryChapter(CSVDiaryChapter data)
    {
        if (!IsNew(store.DiaryChapterDict, data.iChapterID, "CSVDiaryChapter表中有重复id : "))
            return;

        store.DiaryChapterDict.Add(data.iChapterID, new(data));
        // The list keeps the chapters in the order of the table, which the dictionary doesn't
        // promise.
        store.DiaryChapteOrder.Add(data.iChapterID);
    }

    protected override void PostLoadCSVDiaryTask(CSVDiaryTask data)
    {
        if (IsNew(store.DiaryTaskDict, data.iTaskID, "CSVDiaryTask表中有重复id : "))
            store.DiaryTaskDict.Add(data.iTaskID, new(data));
    }

    protected override void PostLoadCSVDrawing(CSVDrawing data)
    {
        if (data.iDrawingID == 0)
            return;

        // Each index makes its own check. A row whose number is taken can still be found by its
        // item, and it joins the list of its study level in either case.
        Add(store.Drawing, data.iDrawingID, data, "CSVDrawing表中有重复id : ");
        Add(store.Item2Drawing, data.iItemID, data, "CSVDrawing表中有重复道具id : ");
        store.Level2Drawing.ListOf(data.iStudyRoleLevel).Add(data);
    }

    protected override void PostLoadCSVGift(CSVGift data)
    {
        if (!IsNew(store.TimeLimitGiftDict, data.iGiftID, "CSVGift表中有重复id : "))
            return;

        store.TimeLimitGiftDict.Add(data.iGiftID, data);
        store.TimeLimitGiftPraseDatas.Add(data.iGiftID, new(data));
    }

    protected override void PostLoadCSVHomeBuildModel(CSVHomeBuildModel data)
    {
        if (!IsNew(store.HomeBuildModel, data.iBuildID, "CSVHomeBuildModel表中有重复id : "))
            return;

        if (!store.HomeBuildTypeDic.TryGetValue(data.iType, out var models))
            store.HomeBuildTypeDic[data.iType] = models = [];
        // The type leads to building numbers, not to rows; the row itself comes from
        // HomeBuildModel.
        models.Add(data.iBuildID);
        store.HomeBuildModel.Add(data.iBuildID, data);
    }

    protected override void PostLoadCSVLoadingTips(CSVLoadingTips data)
    {
        // TryAdd both tests and stores, so the parsed list gets a tip only when its number was
        // free.
        if (store.LoadingTips.TryAdd(data.iID, data))
            store.LoadingTipsParseDataList.Add(new(data));
        else
            MyLog.LogError($"CSVLoadingTips 中有重复的Id ： {data.iID}");
    }

    protected override void PostLoadCSVMapConfig(CSVMapConfig data)
    {
        if (data.iMapID == 0 || !IsNew(store.MapConfig, data.iMapID, "MapConfig表中有重复id : "))
            return;

        // Reached only after the duplicate check, so a repeated row can't put a map among the
        // resource maps that the stored row doesn't count there.
        if (data.iMapType == ResourceMap)
            store.ResMapIds.Add(data.iMapID);
        store.MapConfig.Add(data.iMapID, data);
    }

    protected override void PostLoadCSVMapEvtConfig(CSVMapEvtConfig data)
    {
        // A repeated number is expected here: the first row of an event creates its entry and the
        // later ones are appended. Three rows of event 7 make one entry.
        if (store.MapEventCfg.TryGetValue(data.iMapEvtID, out var config))
            config.Append(data);
        else
            store.MapEventCfg.Add(data.iMapEvtID, new(data));
    }

    protected override void PostLoadCSVRobHomeSetting(CSVRobHomeSetting data)
    {
        if (!store.HomeRobSetting.TryAdd(data.iMapID, data))
        {
            MyLog.LogError($"CSVRobHomeSetting 中有重复的Id ： {data.iMapID}");
            return;
        }
        // Raises one maximum shared by all maps. From "1:10;2:30;x" it takes 10 and then 30, and
        // skips "x", which has no colon. A part with nothing before the colon or no whole number
        // after it is skipped too, and a lower time never reduces the maximum.
        foreach (var part in data.sProtectTime.Split(';'))
        {
            var colon = part.IndexOf(':');
            if (colon > 0 && Numbers.TryInt(part[(colon + 1)..], out var time))
                store.MaxRobProetctTime = Math.Max(store.MaxRobProetctTime, time);
        }
    }

    protected override void PostLoadCSVSceneSpawnMonster(CSVSceneSpawnMonster data)
    {
        if (!IsNew(store.SceneSpawnMonsters, data.iID, "CSVSceneSpawnMonster表中有重复id : "))
            return;

        store.SceneSpawnMonsters.Add(data.iID, data);
        store.SceneSpawnMonsterLst.ListOf(data.iMapID).Add(data);
    }

    protected override void PostLoadCSVSpawnMonster(CSVSpawnMonster data)
    {
        if (!IsNew(store.SpawnMonsters, data.iID, "CSVSpawnMonster表中有重复id : "))
            return;

        store.SpawnMonsters.Add(data.iID, data);
        // The dictionary finds one row by its number, the list all accepted rows of a team in
        // table order.
        store.SpawnMonsterLst.ListOf(data.iMonsterTeamID).Add(data);
    }

    protected override void PostLoadCSVStoreGoods(CSVStoreGoods data)
    {
        if (data.iID == 0 || !IsNew(store.StoreCsvData, data.iID, "CSVStore表中有重复id : "))
            return;

        store.StoreCsvData.Add(data.iID, data);
        store.StoreParseDataList.Add(new(data));
    }

    protected override void PostLoadCSVSyncMap(CSVSyncMap data)
    {
        // Number 0 is tested first, so such rows are skipped without a warning.
        if (data.iMapID != 0 && IsNew(store.SyncMapInfo, data.iMapID, "SyncMap表中有重复id : "))
            store.SyncMapInfo.Add(data.iMapID, new(data));
    }

    /// <summary>A row without a number is in its table only.</summary>
    static void AddNumbered<T>(Dictionary<int, T> index, int key, T row, string duplicate)
    {
        if (key != 0)
            Add(index, key, row, duplicate);
    }

    /// <summary>
    /// Key 0 isn't special here; tables whose rows may lack a number go through AddNumbered.
    /// </summary>
    static void Add<T>(Dictionary<int, T> index, int key, T row, string duplicate)
    {
        if (IsNew(index, key, duplicate))
            index.Add(key, row);
    }

    /// <summary>The first row of a key stays; later ones are reported.</summary>
    static bool IsNew<T>(Dictionary<int, T> index, int key, string duplicate)
    {
        // This only looks and doesn't reserve the key. The caller has to add the row itself, or
        // the next row with that key passes as new.
        if (!index.ContainsKey(key))
            return true;

        MyLog.LogWarning(duplicate + key);
        return false;
    }
}
