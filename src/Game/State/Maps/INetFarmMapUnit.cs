using System.Numerics;

namespace Zell.GameData;

/// <summary>Something on a map whose state the server owns.</summary>
public interface INetFarmMapUnit
{
    /// <summary>The serial of the unit that shows it; 0 until there is one.</summary>
    int UnitSrl { get; }

    /// <summary>The server's serial.</summary>
    long ResSrl { get; }

    /// <summary>In degrees.</summary>
    float FaceAngle { get; }

    Vector3 SpawnPos { get; }

    /// <summary>Gathered, opened, picked up or dead.</summary>
    bool IsDone { get; }

    /// <summary>Takes the hit points that the server tells.</summary>
    void OnNetDamaged(int curHp);
}
