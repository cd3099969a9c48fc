using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The spawn points of a map's own people as designers exported them, and the models that they need.</summary>
public sealed class NpcGenInfo
{
    /// <summary>On this map, people whom the tables don't know are no mistake.</summary>
    const int LenientMap = 500;

    /// <param name="mapId">The map.</param>
    /// <param name="infoPath">The name of the file of its points; nothing is read without one.</param>
    public NpcGenInfo(int mapId, string infoPath)
    {
        MapId = mapId;
        if (!string.IsNullOrEmpty(infoPath))
            Read(infoPath);
        AllLocalGens.ForEach(Resolve);
    }

    public int MapId { get; }

    /// <summary>The first point of each generator.</summary>
    public Dictionary<int, NpcGenPoint> Npcs { get; } = [];

    public List<NpcGenPoint> AllLocalGens { get; } = [];

    public List<AIUnitPreloadInfo> UniqueUnits { get; } = [];

    /// <summary>What was read before a broken number is kept.</summary>
    void Read(string infoPath)
    {
        try
        {
            foreach (var (type, id, position, angle) in GenFile.Points(infoPath, "ParseNpcGenerator"))
            {
                if (type == (int)NPCGenPtType.Local)
                    AllLocalGens.Add(
                        new NpcGenPoint { GenId = id, Position = position, Dir = Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(angle)) });
                else
                    MyLog.LogError($"ParseNpcGenerator 类型不存在 ： {type}");
            }
        }
        catch (FormatException error)
        {
            MyLog.LogError($"\"{error.Message}\" in {infoPath} is no number");
        }
    }

    void Resolve(NpcGenPoint point)
    {
        var tables = LocalData.Instance;
        if (!tables.LocalNPCGenerators.TryGetValue(point.GenId, out var row))
        {
            if (MapId != LenientMap)
                MyLog.LogError($"地图中配置的本地npc在本地npc表中不存在 ： {point.GenId} mapid : {MapId}");
        }
        else if (!tables.ModelConfigs.TryGetValue(row.iConfigID, out var model))
        {
            MyLog.LogError($"本地npc的monster id在模型配置表中不存在 ： {row.iConfigID}");
        }
        else
        {
            point.FillData(model);
            Npcs.TryAdd(row.iID, point);
            UniqueUnits.AddOnce(model, null);
        }
    }

    public sealed class NpcGenPoint : GenPoint
    {
        public Vector3 Dir { get; init; }

        /// <summary>The model's id; 0 while it isn't known.</summary>
        public int NpcId => ModelId;
    }
}
