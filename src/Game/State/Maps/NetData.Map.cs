using System.Diagnostics.CodeAnalysis;

namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null while no answer about a map is awaited.</summary>
    [PlayersOwn]
    public MapResRequstData? MapResReqData { get; set; }

    /// <summary>Where the player has last died on a shared map. What he had lies there.</summary>
    [PlayersOwn]
    public FallenPlace? FallenAt { get; set; }

    /// <summary>Where the player has last seen a friend die on a shared map.</summary>
    [PlayersOwn]
    public FallenPlace? FriendFallenAt { get; set; }

    /// <summary>Null while nothing marches on the player's home.</summary>
    [PlayersOwn]
    public NetZWaveState? ZWaveState { get; set; }

    /// <summary>The server knows when it is dark for the player.</summary>
    [PlayersOwn]
    public bool IsNightTold { get; set; }

    /// <summary>The server has been told of the player's nights, and hasn't answered yet whether somebody comes.</summary>
    [PlayersOwn]
    public bool IsNightUncertain { get; set; }

    /// <summary>The late whom the player expected have turned back, mostly since he has company. They come once it has gone.</summary>
    [PlayersOwn]
    public bool HaveLateTurnedBack { get; set; }

    /// <summary>Moves on what changes with time while the player is on a map.</summary>
    public void OnSceneUpdate()
    {
        MainPlayerData?.OnSceneUpdate();
        MyHomeData?.UpdateProductBuild();
        ZWaveState?.AnnounceProgress();
    }
}
