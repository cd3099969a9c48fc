using CSV;

namespace Zell.GameData;

/// <summary>The goods of the clan's shops by the building that sells them and the level it needs.</summary>
public sealed class ClanShops
{
    readonly Dictionary<int, SortedDictionary<int, List<CSVClanShop>>> mData = [];

    public void Append(CSVClanShop data)
    {
        if (!mData.TryGetValue(data.iNeedFunc, out var levels))
            mData[data.iNeedFunc] = levels = [];
        if (!levels.TryGetValue(data.iNeedFuncLv, out var items))
            levels[data.iNeedFuncLv] = items = [];
        items.Add(data);
    }

    /// <summary>The highest level that any goods of a building need; 0 for a building without goods.</summary>
    public int GetMaxFuncLv(int funcId) => mData.TryGetValue(funcId, out var levels) ? levels.Keys.Last() : 0;

    public List<CSVClanShop> GetShopItems(int funcId, int funcLv) =>
        mData.TryGetValue(funcId, out var levels) ? levels.GetValueOrDefault(funcLv, []) : [];
}
