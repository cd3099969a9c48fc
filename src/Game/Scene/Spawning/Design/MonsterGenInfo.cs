using System.Numerics;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The spawn points and zones of a map's monsters as designers exported them, and the models that they need.</summary>
public sealed class MonsterGenInfo
{
    /// <param name="mapId">The map, which names the file of its zones.</param>
    /// <param name="infoPath">The name of the file of its points; nothing is read without one.</param>
    public MonsterGenInfo(int mapId, string infoPath)
    {
        MapId = mapId;
        if (string.IsNullOrEmpty(infoPath))
            return;

        try
        {
            foreach (var point in GenFile.Points(infoPath, "ParseMonsterGenerator").ToArray())
                Resolve(new MobGenPoint { GenId = point.GenId, Position = point.Position });
            foreach (var (id, fields) in GenFile.Lines($"MonsterZone_{mapId}", 3, "ParseMonsterZones"))
                AllZones.Add(new MonsterZone(id, fields[1], ParseZoneCenterDefine(fields[2])));
        }
        catch (FormatException)
        {
            MyLog.LogError("MonsterGenInfo 加载解析失败");
        }
    }

    public int MapId { get; }

    public List<MonsterZone> AllZones { get; } = [];

    /// <summary>The first point of each generator.</summary>
    public Dictionary<int, MobGenPoint> Monsters { get; } = [];

    public List<AIUnitPreloadInfo> UniqueUnits { get; } = [];

    static Vector3 ParseZoneCenterDefine(string define)
    {
        if (define.Split('#') is [var x, var z, ..])
            return GenFile.Place(x, z);

        MyLog.LogError("ParseZoneCenterDefine 基本定义数据长度不对");
        return default;
    }

    void Resolve(MobGenPoint point)
    {
        var tables = LocalData.Instance;
        if (!tables.MonsterGenerator.TryGetValue(point.GenId, out var row))
            return;

        if (!tables.ModelConfigs.TryGetValue(row.iConfigID, out var model))
        {
            MyLog.LogError($"CSVMonsterGenerator表中填写的monster id在怪物配置表中不存在 ： {row.iConfigID}");
        }
        else if (!tables.MonsterAI.TryGetValue(row.iMonsterAI, out var ai))
        {
            MyLog.LogError("CSVMonsterGenerator表中填写的ai id在ai表中不存在");
        }
        else
        {
            point.FillData(model);
            Monsters.TryAdd(row.iID, point);
            UniqueUnits.AddOnce(model, ai);
        }
    }

    public sealed class MobGenPoint : GenPoint
    {
        /// <summary>The model's id; 0 while it isn't known.</summary>
        public int MobId => ModelId;
    }

    public sealed record MonsterZone(int ZoneId, string Desc, Vector3 Position);
}
