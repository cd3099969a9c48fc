using System.Numerics;
using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>How often movements and hits are told, and places as whole numbers.</summary>
public static class NetUtility
{
    public const float _SvrFrameTime = 0.1f;
    public const float _MinMoveSendDeltaAngle = 22.5f;
    public const float _dead_reckon_window = 0.1f;

    /// <summary>The fewest seconds between two reports of the player's movement.</summary>
    public const float _MoveSyncDuration = 0.25f;

    /// <summary>The fewest seconds between two reports of hits.</summary>
    public const float _MinAtkCheckInterval = 0.05f;

    public const int Precision = 1000;

    /// <summary>When hits were last reported, in seconds since the start.</summary>
    [field: ThreadStatic] public static double _LastAttackCheckSent { get; set; }

    public static Vector3 ToVec(UdpVector3 vector) => new Vector3(vector.x, vector.y, vector.z) / Precision;

    public static UdpVector3 ToNetVec(Vector3 vector) => new()
    {
        x = (int)(vector.X * Precision),
        y = (int)(vector.Y * Precision),
        z = (int)(vector.Z * Precision),
    };
}
