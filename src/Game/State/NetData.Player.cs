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
}
