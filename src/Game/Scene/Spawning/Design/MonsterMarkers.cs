using System.Text;
using System.Text.Json.Nodes;
using Engine;
using static System.FormattableString;

namespace Zell.Scene;

public enum MonsterGenPtType
{
    Fixed = 0,
    FixedRoute = 1,
}

/// <summary>A point of a monster's route.</summary>
[Element("AIPathPoint")]
public sealed class AIPathPoint : Component
{
    public string GetConfig() => Invariant($"{Transform.Position.X:f1}#{Transform.Position.Z:f1}");
}

/// <summary>Where a monster comes in. The points of its route hang below.</summary>
[Element("MonsterGenPoint")]
public sealed class MonsterGenPoint : SpawnMarker
{
    public MonsterGenPtType PtType { get; set; }

    public int generatorId { get; set; }

    /// <summary>A person comes in here, not a monster.</summary>
    public bool isNPC { get; set; }

    public string GetRouteConfig() => string.Join('#', Below<AIPathPoint>().Select(point => point.GetConfig()));

    public void EditorCreateRoute(int getCount)
    {
        foreach (var node in RenewChildren("monsterPathNode", getCount))
            node.Add<AIPathPoint>();
    }
}

/// <summary>An area over which the spawn points below it are scattered.</summary>
[Element("MonsterZone")]
public sealed class MonsterZone : SpawnMarker
{
    const int MonsterType = 1;
    const int PersonType = 5;

    public float genRadius { get; set; } = 10;

    public int generatorId { get; set; }

    public int genCount { get; set; } = 1;

    public void GenerateMonsterGen()
    {
        for (var i = 0; i < genCount; i++)
            SpawnGenerator(generatorId);
    }

    public void SpawnGenerator(int generatorId) => Scatter(generatorId, genRadius).Add<MonsterGenPoint>().generatorId = generatorId;

    /// <summary>Writes a line of the map's resources for each point, numbered from a serial on.</summary>
    public void EditorExport(ref int srl_seed, int mapId, StringBuilder builder)
    {
        foreach (var point in Below<MonsterGenPoint>())
        {
            var (name, type) = point.isNPC ? ("NPC", PersonType) : (NoteOf(Object), MonsterType);
            builder.AppendLine(Invariant($"{mapId},{srl_seed++},{name},{type},{point.generatorId},{point.FormatPosNOri()}"));
        }
    }

    /// <summary>Writes a line of a map's event for each point.</summary>
    public void EditorExportEvt(int mapEvtId, StringBuilder builder)
    {
        foreach (var point in Below<MonsterGenPoint>())
            builder.AppendLine(Invariant($"{mapEvtId},{NoteOf(Object)},{MonsterType},{point.generatorId},{point.FormatNetPos()}"));
    }

    protected override void OnCreated() => HideChildren();
}

/// <summary>A wave made of the spawn points below it.</summary>
[Element("MonsterWave")]
public sealed class MonsterWave : SpawnMarker
{
    public int WaveId { get; set; }

    public int EndDuration { get; set; }

    public int EndMonsterCount { get; set; }

    public int autoGenCount { get; set; }

    public void ClearGenerator() => DestroyChildren();

    /// <summary>A wave's points are put by hand.</summary>
    public void EditorCreateGenerator()
    {
    }

    public void AppendJson(JsonArray json) => json.Add((JsonNode)new JsonObject
    {
        ["waveId"] = WaveId,
        ["endDuration"] = EndDuration,
        ["endMonsterCount"] = EndMonsterCount,
        ["monsters"] = new JsonArray([.. Below<MonsterGenPoint>().Select(ToJson)]),
    });

    protected override void OnCreated() => Object.SetActive(false);

    static JsonObject ToJson(MonsterGenPoint point) => new()
    {
        ["generatorId"] = point.generatorId,
        ["posX"] = point.Transform.Position.X,
        ["posZ"] = point.Transform.Position.Z,
        ["faceAngle"] = point.FaceAngle,
    };
}
