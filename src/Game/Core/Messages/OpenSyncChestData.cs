using System.Numerics;
using CSV;

namespace Zell.Messages;

/// <summary>A chest that the server keeps in step for everybody.</summary>
public sealed class OpenSyncChestData(CSVMapCollectPoint collectData, long chestNetSrl, Vector3 chestPos)
{
    public CSVMapCollectPoint CollectData { get; set; } = collectData;

    public long ChestNetSrl { get; set; } = chestNetSrl;

    public Vector3 ChestPos { get; set; } = chestPos;
}
