namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null before the player has entered a map.</summary>
    public MainPlayerInfo? MainPlayerData { get; set; }

    public NetMailData? Mails { get; set; }

    public NetAllTeamMapStateData? AllTeamMapStateDatas { get; set; }

    public PlayerRoleHairBody? mPlayerRoleHairBody { get; set; }

    public NetStoreData? NetStoreData { get; set; }

    /// <summary>Null outside the maps where one gathers.</summary>
    public NetFarmMapResource? FarmMapResource { get; set; }

    public NetGuideInfo? GuideInfo { get; set; }

    /// <summary>The merchant of the home that is shown.</summary>
    public NetBlackMerchant? HomeBlackMerchant { get; set; }
}
