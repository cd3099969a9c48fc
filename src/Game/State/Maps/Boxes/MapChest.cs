using System.Numerics;

namespace Zell.GameData;

/// <summary>What a chest holds. It can be opened even when it is empty.</summary>
public sealed class MapChest(Vector3 c, float r, long resSrl, int maxCount) : NetFarmInMapBox(c, r, resSrl, maxCount)
{
    public override bool IsReady => true;

    /// <summary>A wheel, a bell or the like: it is moved once, and holds nothing.</summary>
    public bool IsLever { get; } = maxCount == 0;

    /// <summary>Somebody has opened it and left nothing in it.</summary>
    public bool IsEmptied => Empty && NetData.Instance.FarmMapResource?.GetFarmResProperty<NetFarmResProperty>(ResSrl) is { IsDone: true };

    public void MoveTo(Vector3 place) => Center = place;
}
