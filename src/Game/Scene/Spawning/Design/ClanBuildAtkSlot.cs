using System.Text.Json.Nodes;
using Engine;

namespace Zell.Scene;

/// <summary>Marks a place from which one of a clan's buildings is attacked.</summary>
[Element("ClanBuildAtkSlot")]
public sealed class ClanBuildAtkSlot : Component
{
    /// <summary>The building's function.</summary>
    public int funcId { get; set; } = 1;

    public float activeRadius { get; set; } = 1;

    public void AppendJson(JsonArray json) => json.Add((JsonNode)new JsonObject
    {
        ["funcId"] = funcId,
        ["size"] = activeRadius,
        ["posX"] = Transform.Position.X,
        ["posZ"] = Transform.Position.Z,
        ["faceAngle"] = SpawnMarker.YawOf(Transform),
    });
}
