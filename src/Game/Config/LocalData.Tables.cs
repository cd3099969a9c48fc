/*
 * Declares the containers for the game's tables, which start empty in every new store.
 * LocalData.Load hands the store to a GameCSVData loader, then puts the levels in order; Complete
 * sorts the diary chapters and marks the store as loaded. Some tables are keyed by one number,
 * others group the rows for quicker lookup. The instance is kept per thread, so each thread that
 * asks for it has its own set of tables.
 */
using CSV;

namespace Zell.GameData;

partial class LocalData
{
    /// <summary>
    /// Here readonly fixes the dictionary object, not its contents, which can still be filled.
    /// DestroyInstance doesn't clear these dictionaries but puts a new store in place, so a
    /// reference kept from before goes on showing the old rows. Go through LocalData.Instance again
    /// after a reload.
    /// </summary>
    public readonly Dictionary<int, CSVSkillMain> SkillMains = [];
    public readonly Dictionary<int, CSVSkill> Skills = [];
    public readonly Dictionary<int, CSVEvtAnimation> EvtAnimations = [];
    public readonly Dictionary<int, CSVEvtMove> EvtSkillMoves = [];
    public readonly Dictionary<int, CSVEvtEffect> EvtSkillEffects = [];

    /// <summary>
    /// BuffEffects, further down, is read by GetBuffEffectData in two steps. For effect 5 on model
    /// 30 it looks in group 5 for model 30, then for model 0, and gives null if both are missing or
    /// there is no group 5.
    /// </summary>
    public readonly Dictionary<int, CSVBuff> Buffs = [];
    public readonly Dictionary<int, CSVBuffConfig> BuffConfigs = [];
    public readonly Dictionary<int, CSVEvtBullet> EvtBullets = [];
    public readonly Dictionary<int, CSVEvtSound> EvtSounds = [];
    public readonly Dictionary<int, CSVEvtCameraShake> EvtCameraShake = [];
    public readonly Dictionary<int, CSVEvtWeaponChange> EvtWeaponChange = [];
    public readonly Dictionary<int, CSVEvtWeaponAnim> EvtWeaponAnim = [];
    public readonly Dictionary<int, CSVEvtLightEffect> EvtLightEffect = [];
    public readonly Dictionary<int, CSVActionEffect> ActionEffects = [];

    /// <summary>By group, then by model; model 0 stands for all others.</summary>
    public readonly Dictionary<int, Dictionary<int, CSVBuffEffect>> BuffEffects = [];

    /// <summary>
    /// Needed by other tables while they load: a LoadingTipsParseData with an icon looks its item
    /// up here once, when it is made, so the items must come before such tips. ItemName gives an
    /// empty text for an id that isn't here.
    /// </summary>
    public readonly Dictionary<int, CSVItemAll> ItemAll = [];
    public readonly Dictionary<int, CSVEquipment> Equipment = [];
    public readonly Dictionary<int, WeaponInfo> Weapon = [];
    public readonly List<WeaponInfo> lWeapons = [];
    public readonly Dictionary<int, BagpackInfo> Bagpack = [];
    public readonly Dictionary<int, CSVBagpackConfig> BagpackConfig = [];
    public readonly Dictionary<int, CSVSupplyItem> Supply = [];
    public readonly Dictionary<int, CSVDrawing> Drawing = [];
    public readonly Dictionary<int, CSVDropNumber> DropNumber = [];
    public readonly Dictionary<int, CSVDropGroup> DropGroup = [];

    /// <summary>The blueprint that makes an item.</summary>
    public readonly Dictionary<int, CSVDrawing> Item2Drawing = [];

    /// <summary>The blueprints that can be studied at a player level.</summary>
    public readonly Dictionary<int, List<CSVDrawing>> Level2Drawing = [];

    public readonly Dictionary<int, CSVMonsterGenerator> MonsterGenerator = [];
    public readonly Dictionary<int, CSVMonsterAI> MonsterAI = [];
    public readonly Dictionary<int, CSVLocalNPCGenerator> LocalNPCGenerators = [];
    public readonly Dictionary<int, CSVBattleNPCGenerator> BattleNPCGenerator = [];
    public readonly Dictionary<int, CSVFriendNPCGenerator> FriendNPC = [];

    /// <summary>The playable characters by role.</summary>
    public readonly Dictionary<int, CSVCharacter> DefaultCharacters = [];

    public readonly Dictionary<int, CSVHairColor> HairColor = [];
    public readonly Dictionary<int, CSVHairStyle> HairStyle = [];
    public readonly Dictionary<int, CSVBodyColor> BodyColor = [];
    public readonly Dictionary<int, CSVModelConfig> ModelConfigs = [];
    public readonly AnimConfig AnimConfigData = new();

    public readonly Dictionary<int, CSVMapConfig> MapConfig = [];
    public readonly Dictionary<int, CSVMapCopy> MapCopy = [];
    public readonly Dictionary<int, CSVMapLimit> MapLimit = [];
    public readonly Dictionary<int, CSVMapCollectPoint> MapCollectPoint = [];
    public readonly Dictionary<int, CSVMapProduct> MapProduct = [];
    public readonly MapResourceContainer MapResContainer = new();
    public readonly Dictionary<int, CSVGlobalMap> GlobalMap = [];
    public readonly Dictionary<int, SyncMapInfo> SyncMapInfo = [];
    public readonly Dictionary<int, CSVMapEvt> MapEvent = [];
    public readonly Dictionary<int, MapEventConfig> MapEventCfg = [];
    public readonly Dictionary<int, CSVSceneSpawnMonster> SceneSpawnMonsters = [];

    /// <summary>By map.</summary>
    public readonly Dictionary<int, List<CSVSceneSpawnMonster>> SceneSpawnMonsterLst = [];

    /// <summary>
    /// SpawnMonsterLst has the same row type, grouped by team. Nothing in the two containers keeps
    /// them in step, so code that adds a row to one has to see to the other. Reading a missing team
    /// by index throws, so use TryGetValue where a team may have no rows.
    /// </summary>
    public readonly Dictionary<int, CSVSpawnMonster> SpawnMonsters = [];

    /// <summary>By team.</summary>
    public readonly Dictionary<int, List<CSVSpawnMonster>> SpawnMonsterLst = [];

    /// <summary>The maps to gather on.</summary>
    public readonly List<int> ResMapIds = [];

    /// <summary>
    /// Makers goes through these models and splits sFunctionParam at each ';', trying every piece
    /// as a recipe id. It does so once and keeps the result, so asking for it before the tables are
    /// filled would fix an incomplete answer for the life of the store.
    /// </summary>
    public readonly Dictionary<int, CSVHomeBuildModel> HomeBuildModel = [];

    /// <summary>The building models of each type.</summary>
    public readonly Dictionary<int, HashSet<int>> HomeBuildTypeDic = [];

    /// <summary>
    /// Keyed by the recipe id that a building model names. If a model has "12;40" and only recipe
    /// 12 is here, making item 7, Makers lists the model under 7 and skips 40. A recipe whose
    /// product id is 0 is skipped too.
    /// </summary>
    public readonly Dictionary<int, CSVProductRecipe> HomeBuildRecipe = [];
    public readonly Dictionary<int, CSVDogHouse> HomeBuildDogHouse = [];
    public readonly Dictionary<int, CSVRobHomeSetting> HomeRobSetting = [];
    public readonly Dictionary<int, CSVRobHomeRefreshGold> HomeRobRefreshGold = [];

    /// <summary>The longest protection that a raid can bring.</summary>
    public int MaxRobProetctTime;

    public readonly Dictionary<int, CSVMount> Mounts = [];

    public readonly Dictionary<int, CSVStoreGoods> StoreCsvData = [];
    public readonly List<StoreParseData> StoreParseDataList = [];
    public readonly Dictionary<int, CSVRecharge> StoreRecharge = [];
    public readonly Dictionary<int, CSVGift> TimeLimitGiftDict = [];
    public readonly Dictionary<int, TimeLimitGiftParseData> TimeLimitGiftPraseDatas = [];
    public readonly Dictionary<int, CSVCashStore> CashStore = [];
    public readonly Dictionary<int, CSVCompound> Compounds = [];

    /// <summary>By the item that is given.</summary>
    public readonly Dictionary<int, CSVClanDonation> ClanDonation = [];

    public readonly ClanBuildings ClanBuilding = new();
    public readonly ClanShops ClanShop = new();
    public readonly Dictionary<int, CSVClanDepot> ClanDepot = [];
    public readonly List<ClanActivityInfo> ClanActivityInfos = [];

    /// <summary>
    /// There from the start, so its fields can be read before a load and then give their defaults.
    /// GetIntValue, however, knows only keys whose rows were appended, and until then logs an error
    /// and gives 0.
    /// </summary>
    public readonly GlobalParam Globals = new();
    public readonly CollectLog LocalCollectLog = new();

    public readonly Dictionary<int, CSVGameGuide> GameGuide = [];
    public readonly Dictionary<int, CSVUIGuideAction> UIGuideAction = [];
    public readonly ActorEvents ActorEvts = new();
    public readonly Dictionary<int, CSVUIGuideDesc> UIGuideDesc = [];

    public readonly Dictionary<int, CSVLoadingTips> LoadingTips = [];
    /// <summary>
    /// GetLoadingTipsByLv filters this list by level and drops the tip it gave last if more than
    /// one fits. With two fitting tips they therefore take turns; a single one is repeated.
    /// </summary>
    public readonly List<LoadingTipsParseData> LoadingTipsParseDataList = [];

    /// <summary>
    /// DiaryChapteOrder, further down, is sorted only in Complete. Until then its chapters stand in
    /// the order in which they were added.
    /// </summary>
    public readonly Dictionary<int, DiaryChapterParseData> DiaryChapterDict = [];
    public readonly Dictionary<int, DiaryTaskParseData> DiaryTaskDict = [];

    /// <summary>The chapter that lists a task.</summary>
    public readonly Dictionary<int, int> DiaryTaskChapter = [];

    /// <summary>Every chapter in ascending order.</summary>
    public readonly List<int> DiaryChapteOrder = [];

    public readonly TimeLimitActivity TimeLimitActivities = new();
    public readonly Dictionary<int, CSVPuzzleTask> PuzzleTasks = [];
    public readonly Dictionary<int, CSVFestivalWeapon> FestivalWeapons = [];
    public readonly Dictionary<int, CSVMonthCard> MonthCards = [];
    public readonly Dictionary<int, CSVArsenalInfo> ArsenalInfos = [];
    public readonly Dictionary<int, CSVAchievement> Achievements = [];

    public readonly ZombieWaveParam ZWaveParam = new();
    public readonly Dictionary<int, CSVZombieWaveConfig> ZombieWaveConfig = [];

    public readonly Dictionary<int, CSVHeroInfo> HeroInfos = [];
    public readonly Dictionary<int, CSVHeroTask> HeroTasks = [];
    public readonly Dictionary<int, CSVHeroAttr> HeroAttr = [];
    public readonly Dictionary<int, CSVHeroTaskPos> HeroTaskPos = [];
    /// <summary>
    /// These rows carry state of the running game besides table data: User is the serial of the
    /// hero who holds the place. GetFollowPoint searches all rows for it, and FreeFollowPoints
    /// clears it in every row when the scene changes, so that a new hero with an old serial doesn't
    /// inherit a place.
    /// </summary>
    public readonly Dictionary<int, CSVFollowPoint> FollowPoints = [];
    public readonly Dictionary<int, CSVHeroTeamPosUnlock> HeroTeamPosUnlock = [];

    public readonly Dictionary<int, CSVCarInfo> CarInfos = [];
    public readonly Dictionary<int, CSVCarSolt> CarSolts = [];
    public readonly Dictionary<int, CSVCarPart> CarParts = [];
    public readonly Dictionary<int, CSVGarage> Garages = [];

    /// <summary>
    /// As with the other tables, a missing id can also mean that loading broke off: after a fault
    /// in the built-in tables Complete still runs, and IsLoaded is true with only the rows read so
    /// far.
    /// </summary>
    public readonly Dictionary<int, CSVSceneEvent> SceneTriggerEvent = [];
    public readonly Dictionary<int, CSVRewardVideoAd> CRewardVideoAd = [];
}
