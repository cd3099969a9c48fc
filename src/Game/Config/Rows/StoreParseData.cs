using CSV;

namespace Zell.GameData;

/// <summary>Goods of the shop with the player levels that may buy them.</summary>
public sealed class StoreParseData(CSVStoreGoods data)
{
    public readonly CSVStoreGoods csvStoreData = data;

    readonly LevelWindow levels = LevelWindow.Parse(data.sLevelCondition, "CSVStore", data.iID);

    public int MinLv => levels.Min;

    public int MaxLv => levels.Max;
}
