namespace Zell.GameData;

partial class NetData
{
    NetRobMap? robMap;

    /// <summary>Null before the player has entered the game.</summary>
    [PlayersOwn] public NetRandomMap? RandomMap { get; set; }

    /// <summary>The homes that the player may raid. Dropping them leaves an empty list.</summary>
    [PlayersOwn]
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public NetRobMap RobMap
    {
        get => robMap ??= new NetRobMap();
        set => robMap = value;
    }

    /// <summary>Null until the late of a wave are needed at home, and after the wave.</summary>
    [PlayersOwn] public NetZombieWaveContext? ZWaveContext { get; set; }

    /// <summary>Null while the player is in no team.</summary>
    [PlayersOwn] public NetTeamData? NetTeamDataInfo { get; set; }
}
