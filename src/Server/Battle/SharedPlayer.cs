using System.Numerics;

namespace Server;

/// <summary>A player on a map that he shares.</summary>
sealed class SharedPlayer(Player player)
{
    public Player Player => player;

    public Vector3 Place { get; set; }

    public Vector3 Direction { get; set; } = Vector3.UnitZ;

    /// <summary>The server's time at his last word about where he is; 0 before the first.</summary>
    public long SeenTime { get; set; }

    public int Pose { get; set; } = 1;

    /// <summary>Whom he is helping up, and since when.</summary>
    public (long Player, long Since) Rescue { get; set; }
}
