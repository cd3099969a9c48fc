using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The clan's buildings by what they do and their level, with what upgrades and repairs cost.</summary>
public sealed class ClanBuildings
{
    readonly Dictionary<int, List<ProtoBaseItem>> mUpdateNeeds = [];
    readonly Dictionary<int, List<ProtoBaseItem>> mRepairNeeds = [];
    readonly Dictionary<int, Dictionary<int, CSVClanBuilding>> mBuildingSets = [];

    public void Append(CSVClanBuilding data)
    {
        if (!mBuildingSets.TryGetValue(data.iFuncID, out var levels))
            mBuildingSets[data.iFuncID] = levels = [];
        if (!levels.TryAdd(data.iFuncLv, data))
            MyLog.LogError($"ClanBuildings Append重复的建筑等级，建筑id： {data.iClanBuidingID}");

        mUpdateNeeds[data.iClanBuidingID] = ParseItems(data.sUpgradeItems);
        mRepairNeeds[data.iClanBuidingID] = ParseItems(data.sRepairItems);
    }

    public bool Contains(int funcId, int funcLv) => GetBuilding(funcId, funcLv) != null;

    public CSVClanBuilding? GetBuilding(int funcId, int funcLv) =>
        mBuildingSets.TryGetValue(funcId, out var levels) ? levels.GetValueOrDefault(funcLv) : null;

    /// <summary>The highest level of a building; 0 when there is no such building.</summary>
    public int GetBuildingMaxLv(int funcId) => mBuildingSets.TryGetValue(funcId, out var levels) ? levels.Keys.Max() : 0;

    /// <summary>The model of the destroyed building, which is that of its level 0.</summary>
    public string GetBrokenModelPath(int funcId) => GetBuilding(funcId, 0)?.sModelPath ?? "";

    /// <summary>Fills two lists with what a building's next level and a repair cost.</summary>
    public void GetNeedItems(int buildingId, List<ProtoBaseItem> lUpdate, List<ProtoBaseItem> lRepair)
    {
        lUpdate.Clear();
        lRepair.Clear();
        lUpdate.AddRange(mUpdateNeeds.GetValueOrDefault(buildingId, []));
        lRepair.AddRange(mRepairNeeds.GetValueOrDefault(buildingId, []));
    }

    /// <summary>Reads a text like "1001#5;1002#10" up to the first piece that makes no sense.</summary>
    public static List<ProtoBaseItem> ParseItems(string text)
    {
        var items = new List<ProtoBaseItem>();
        foreach (var piece in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (piece.Split('#') is not [var item, var number, ..]
                || !Numbers.TryInt(item, out var id) || !Numbers.TryInt(number, out var count))
            {
                MyLog.LogError($"ClanBuildings parse item error : {text}");
                break;
            }
            items.Add(new() { itemId = id, itemCount = count });
        }
        return items;
    }
}
