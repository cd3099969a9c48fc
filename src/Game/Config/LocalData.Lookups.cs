using CSV;
using Engine;

namespace Zell.GameData;

partial class LocalData
{
    LoadingTipsParseData? lastTip;

    /// <summary>The rows of the levels, level 1 first.</summary>
    public CSVLevel?[] OrderedLevelData { get; private set; } = [];

    /// <summary>The row of a player level. A level beyond the table has that of the nearest one.</summary>
    public CSVLevel GetLevelExp(int lv)
    {
        var index = Math.Clamp(lv - 1, 0, Math.Max(0, OrderedLevelData.Length - 1));
        return OrderedLevelData.ElementAtOrDefault(index) ?? new() { iLevel = lv };
    }

    /// <summary>The place near the player that a hero holds, or null.</summary>
    public CSVFollowPoint? GetFollowPoint(int srl)
    {
        foreach (var point in FollowPoints.Values)
        {
            if (point.User == srl)
                return point;
        }

        return null;
    }

    /// <summary>The effect of a buff on a model, or the one for all models, or null.</summary>
    public CSVBuffEffect? GetBuffEffectData(int buffEftId, int modelConfigId) =>
        BuffEffects.TryGetValue(buffEftId, out var models)
            ? models.GetValueOrDefault(modelConfigId) ?? models.GetValueOrDefault(0)
            : null;

    /// <summary>Any of the tips for a player level, but not the last one again; null when there is none.</summary>
    public void GetLoadingTipsByLv(int lv, out LoadingTipsParseData? data)
    {
        var tips = LoadingTipsParseDataList.FindAll(t => t.IsFor(lv));
        if (tips.Count > 1 && lastTip is not null)
            tips.Remove(lastTip);
        data = tips.ElementAtOrDefault(World.Current.Random.Range(0, tips.Count));
        lastTip = data;
    }

    /// <summary>Serials of heroes begin again with every scene, so nobody may keep a place.</summary>
    void FreeFollowPoints(Engine.Scene scene)
    {
        foreach (var point in FollowPoints.Values)
            point.ClearUser();
    }

    void OrderLevels()
    {
        var levels = CSVLevel.DataList;
        OrderedLevelData = new CSVLevel?[levels.Count];
        foreach (var level in levels)
            OrderedLevelData[level.iLevel - 1] = level;
    }
}
