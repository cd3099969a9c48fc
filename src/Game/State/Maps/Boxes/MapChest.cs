using System.Numerics;

namespace Zell.GameData;

/// <summary>What a chest holds. It can be opened even when it is empty.</summary>
public sealed class MapChest(Vector3 c, float r, long resSrl, int maxCount) : NetFarmInMapBox(c, r, resSrl, maxCount)
{
    public override bool IsReady => true;

    /// <summary>Somebody has opened it and left nothing in it.</summary>
    public bool IsEmptied => Empty && NetData.Instance.FarmMapResource?.GetFarmResProperty<NetFarmResProperty>(ResSrl) is { IsDone: true };
}
