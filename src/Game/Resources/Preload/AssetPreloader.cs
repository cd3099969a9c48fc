/*
 * Queues load requests for each kind of scene. A typical PreLoad method takes fresh sets from
 * NewSets, lets the Collect methods queue models and fill the sets, turns the sets into requests
 * with Load, and adds the interface panels. Load has to come after the collecting, because it
 * walks the sets as they are at that moment. Requests reach the resource manager through Queue or
 * LoadUIAsset, and both drop paths that IsListed doesn't find.
 */
using CSV;
using Zell.GameData;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>
/// Asks for everything that a scene will need while its loading picture shows. Paths that no archive lists are passed over.
/// </summary>
public static partial class AssetPreloader
{
    /// <summary>
    /// The map id that PreLoadSyncField treats apart: its models come from the two fixed lists
    /// below instead of the map's monster tables.
    /// </summary>
    const int Shelter = 6000;
    /// <summary>
    /// This and NetWait are positions in PathDef.CommonGroup.allPath, so they have to follow any
    /// change to the order of that list.
    /// </summary>
    const int Camera3DModel = 1;
    const int NetWait = 2;

    /// <summary>
    /// Configuration ids for LoadModel, which skips an id that has no row in ModelConfigs.
    /// </summary>
    static readonly int[] shelterModels = [26000, 17000, 16000, 9000, 18000, 6000, 19000, 12000, 5000, 15000, 11000, 10000];

    static readonly string[] shelterItems =
    [
        "BiNanSuo/zhihuibu_pousn", "BiNanSuo/zhihuibu", "BiNanSuo/wuqiku_posun", "BiNanSuo/wuqiku",
        "BiNanSuo/zhuangbeiku_posun", "BiNanSuo/zhuangbeiku", "BiNanSuo/cangku_posun", "BiNanSuo/cangku",
    ];

    public enum InitMapState
    {
        None = 0,

        /// <summary>The new scene has not shown its first frame yet.</summary>
        Wait = 1,

        Done = 2,
    }

    /// <summary>
    /// ThreadStatic gives each thread a value of its own that starts at None; what one thread sets,
    /// another doesn't see.
    /// </summary>
    [field: ThreadStatic] public static InitMapState NeedInitMap { get; set; }

    static LocalData Tables => LocalData.Instance;

    static NetData State => NetData.Instance;

    /// <summary>For a map that only this client keeps.</summary>
    public static void PreLoadFieldRes(int mapcopyId)
    {
        var (effectSet, soundSet, weaponSet) = NewSets();
        CollectCharacterRes(State.MainPlayerData, effectSet, soundSet, weaponSet);
        CollectMonsterRes(mapcopyId, effectSet, soundSet, weaponSet);
        // The loop walks a copy, so a change to the heroes meanwhile can't break the enumeration.
        // Without hero data it does nothing.
        foreach (var hero in State.HeroData?.GetAllHeroData().Values.ToArray() ?? [])
            CollectHeroRes(hero.Data);
        Load(effectSet, soundSet, weaponSet);
        LoadFieldPanels();
    }

    /// <summary>For a map that the servers keep in step for all players.</summary>
    public static void PreLoadSyncField(int mapCopyId)
    {
        var (effectSet, soundSet, weaponSet) = NewSets();
        // Other players can be of either role type and carry any weapon, so the skills of all
        // weapons are collected, not just those of the player's own.
        CollectAllCharacterRes(State.MainPlayerData, effectSet, soundSet, weaponSet);
        if (mapCopyId == Shelter)
            CollectBiNanSuoRes();
        else
            CollectMonsterRes(mapCopyId, effectSet, soundSet, weaponSet);
        Load(effectSet, soundSet, weaponSet);
        LoadUIAsset(PathDef.UISoundGroup.allPath, PathDef.CommonGroup.mainMapPreloadPath, PathDef.CharacterBag.allPath,
            PathDef.PlayerDead.allPath);
    }

    public static void PreLoadHomelandRes(int mapCopyId)
    {
        var (effectSet, soundSet, weaponSet) = NewSets();
        CollectHomeLandRes();
        CollectCharacterRes(State.MainPlayerData, effectSet, soundSet, weaponSet);
        CollectMonsterRes(mapCopyId, effectSet, soundSet, weaponSet);
        Load(effectSet, soundSet, weaponSet);
        LoadFieldPanels();
    }

    /// <summary>For the world map. The player stands there only in his bag, with all that he wears; so what his blows need is left out.</summary>
    public static void PreLoadMainMapRes()
    {
        PreLoadMainMapUnitRes();
        // The sets exist only because CollectCharacterRes needs them, and they are not passed to
        // Load. The weapon itself still comes, since it is queued directly.
        var (effectSet, soundSet, weaponSet) = NewSets();
        CollectCharacterRes(State.MainPlayerData, effectSet, soundSet, weaponSet);
        foreach (var hero in Tables.HeroInfos.Values)
            CollectHeroRes(hero);
        LoadUIAsset(
            PathDef.UISoundGroup.allPath, PathDef.CommonGroup.mainMapPreloadPath, PathDef.Activity.allPath, PathDef.CharacterBag.allPath,
            PathDef.Drawing.allPath, PathDef.GlobalMap.allPath, PathDef.Friends.allPath, PathDef.Chat.allPath, PathDef.TeamGroup.allPath,
            PathDef.DiaryPanelGroup.allPath, PathDef.Hero.preloadpath);
    }

    /// <summary>For the scene where a role is made or chosen.</summary>
    public static void PreLoadSelectCharacter()
    {
        // Take stands before Where, so only the first two rows count: if the second can't be
        // created, one role is loaded and a third row doesn't step in.
        foreach (var character in CSVCharacter.DataList.Take(2).Where(character => character.iCanInitCreate == 1))
        {
            if (!Tables.ModelConfigs.TryGetValue(character.iConfigID, out var model))
                continue;

            LoadModel(model.iConfigID);
            LoadEquipment(model.sLegPath);
            LoadEquipment(model.sClothe);
        }

        LoadUIAsset(PathDef.SelecteRole.allPath);
        LoadUIAsset([PathDef.CommonGroup.allPath[Camera3DModel], PathDef.CommonGroup.allPath[NetWait]]);
    }

    public static void PreLoadMainMapUnitRes()
    {
        // The paths come without repeats, so a model that several maps share is queued once.
        foreach (var path in InitMainMapUnitLst())
            Queue(new SceneItemLoadReq(path, 0));
    }

    /// <summary>The models of the places that the world map shows.</summary>
    public static IEnumerable<string> InitMainMapUnitLst() =>
        CSVMapConfig.DataList.Where(map => !map.sOpenCondition.Contains('1')).Select(map => map.sMapModelPath).Distinct();

    public static void LoadUIAsset(params ReadOnlySpan<IReadOnlyList<string>> groups)
    {
        foreach (var group in groups)
        {
            foreach (var path in group)
                LoadUIAsset(path);
        }
    }

    public static void LoadUIAsset(string path)
    {
        // Unlike in Queue, the path is looked up as it stands, with nothing cut off at a dot.
        if (IsListed(path))
            ResourceManager.Instance.LoadInstance(new UIPreloadLoadRequset(path));
    }

    static void LoadFieldPanels()
    {
        LoadUIAsset(
            PathDef.UISoundGroup.allPath, PathDef.CommonGroup.mainMapPreloadPath, PathDef.MainCity.allPath, PathDef.CharacterBag.allPath,
            PathDef.PlayerDead.allPath, PathDef.Friends.allPath, PathDef.Chat.allPath, PathDef.Clans.allPath,
            PathDef.DiaryPanelGroup.allPath,
            PathDef.Hero.preloadpath);
        // The building and production panels are added only when there is player data and it says
        // that the player is at home.
        if (State.MainPlayerData is { IsHome: true })
            LoadUIAsset(PathDef.Drawing.allPath, PathDef.HomePanelGroup.allPath, PathDef.BuildProduction.allPath);
    }

    /// <summary>What several skills and characters of a scene need, each thing once: effects, rows of sounds and weapons.</summary>
    static (HashSet<string>, HashSet<int>, HashSet<string>) NewSets() => ([], [], []);

    /// <summary>
    /// Effects and weapons are already paths, but sounds are row numbers that must first be turned
    /// into clip paths through EvtSounds; a number without a row is skipped.
    /// </summary>
    static void Load(ISet<string> effectSet, ISet<int> soundSet, ISet<string> weaponSet)
    {
        foreach (var path in effectSet)
            Queue(new EffectLoadReq(path, 0, 0));
        foreach (var id in soundSet)
        {
            if (Tables.EvtSounds.TryGetValue(id, out var sound))
                Queue(new SoundClipLoadReq(sound.sClipPath, 0));
        }

        foreach (var path in weaponSet)
            Queue(new WeaponLoadReq(path, "", 0));
    }

    /// <summary>
    /// An unknown id is passed over, so callers can hand in an unchecked one, such as the 0 that
    /// CollectAllCharacterRes gets for an unexpected role type.
    /// </summary>
    static void LoadModel(int configId)
    {
        if (Tables.ModelConfigs.TryGetValue(configId, out var model))
            Queue(new CharacterLoadReq(model.sModelPath, model.sAnimPath, 0));
    }

    /// <summary>
    /// Null or empty means that nothing is worn in that place, so callers pass their paths on
    /// without a check.
    /// </summary>
    static void LoadEquipment(string? path)
    {
        if (!string.IsNullOrEmpty(path))
            Queue(new ChangeEquipLoadReq(path, 0));
    }

    static void Queue(IModelLoadRequset request)
    {
        // The lookup ignores everything from the first dot on: "a/b.x" is looked up as "a/b",
        // while "a.b/c" becomes just "a". The request itself keeps its full path.
        if (IsListed(request.ObjectPath.Split('.')[0]))
            ResourceManager.Instance.LoadInstance(request);
    }

    /// <summary>
    /// While UIAsset is null the comparison with true gives false, so every path counts as unlisted
    /// and preloading quietly does nothing.
    /// </summary>
    static bool IsListed(string path) => path.Length > 0 && ResourceManager.Instance.UIAsset?.Has(path) == true;
}
