namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null before the player has entered a map.</summary>
    [PlayersOwn]
    public MainPlayerInfo? MainPlayerData { get; set; }

    [PlayersOwn]
    public NetMailData? Mails { get; set; }

    [PlayersOwn]
    public NetAllTeamMapStateData? AllTeamMapStateDatas { get; set; }

    [PlayersOwn]
    public NetChatData? ChatDatas { get; set; }

    public NetHeroData? HeroData { get; set; }

    /// <summary>Null while the player has found none.</summary>
    [PlayersOwn]
    public NewLetters? NewLetters { get; set; }

    /// <summary>The serials of gear that the player needn't be shown in his bags any more.</summary>
    [PlayersOwn]
    public HashSet<long>? ShownGear { get; set; }

    /// <summary>The player has read since he logged in what a little infection does.</summary>
    [PlayersOwn]
    public bool KnowsBites { get; set; }

    /// <summary>Null until the server has told the settings.</summary>
    public NetOptions? Options { get; set; }

    public PlayerRoleHairBody? mPlayerRoleHairBody { get; set; }

    public NetStoreData? NetStoreData { get; set; }

    /// <summary>Null outside the maps where one gathers.</summary>
    [PlayersOwn]
    public NetFarmMapResource? FarmMapResource { get; set; }

    [PlayersOwn]
    public NetGuideInfo? GuideInfo { get; set; }

    /// <summary>The merchant of the home that is shown.</summary>
    [PlayersOwn]
    public NetBlackMerchant? HomeBlackMerchant { get; set; }

    /// <summary>The player has been told that auto mode goes on by itself.</summary>
    [PlayersOwn]
    public bool IsAutoTold { get; set; }

    /// <summary>The lit signs that the player has looked at since they lit up.</summary>
    [PlayersOwn]
    public HashSet<string>? SeenSigns { get; set; }

    /// <summary>Those behind which he has looked since.</summary>
    [PlayersOwn]
    public HashSet<string>? VisitedSigns { get; set; }

    /// <summary>By sign, what has lit it since he came, for those that also light up without news.</summary>
    [PlayersOwn]
    public Dictionary<string, HashSet<object>>? KnownNews { get; set; }

    /// <summary>What the player died of before he was last revived, see <see cref="LocalData.DeadType_BeforeRelive_None"/>.</summary>
    public int DeadType_BeforeRelive { get; set; }

    /// <summary>Notes what the player has died of, which decides on the gifts that he is offered.</summary>
    public void InitializeDeadType() => DeadType_BeforeRelive = MainPlayerData?.CostHpType switch
    {
        LocalData.CostHpType_EnergyLow => LocalData.DeadType_BeforeRelive_EnergyLow,
        LocalData.CostHpType_Fight => LocalData.DeadType_BeforeRelive_Killed,
        _ => LocalData.DeadType_BeforeRelive_None,
    };
}
