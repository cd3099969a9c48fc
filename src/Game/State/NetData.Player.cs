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

    /// <summary>How the player had died when he last asked for a new life: 0 not at all, 1 of need, 2 in a fight.</summary>
    public int DeadType_BeforeRelive { get; set; }

    public void InitializeDeadType() =>
        DeadType_BeforeRelive = MainPlayerData?.CostHpType is LocalData.CostHpType_EnergyLow or LocalData.CostHpType_Fight
            ? MainPlayerData.CostHpType
            : LocalData.DeadType_BeforeRelive_None;

    /// <summary>Runs once a frame on the maps where one plays.</summary>
    public void OnSceneUpdate()
    {
        MainPlayerData?.OnSceneUpdate();
        UpdateHome();
    }

    partial void UpdateHome();
}
