/*
 * Gathers the home's buildings, their summed luxury and the player's identity into one JSON file
 * named after NpcId.
 */
using System.Text.Json.Nodes;
using Engine;
using Zell.GameData;
using Zell.Scene;

/// <summary>Writes the player's home as that of somebody whom the game plays.</summary>
[Element("HomeBuildExporter")]
public sealed class HomeBuildExporter : MarkerExporter
{
    public int NpcId { get; set; } = 1;

    public override void EditorExportRes2CSV()
    {
        // Both the home and the player must be loaded; otherwise no file is written and Written
        // keeps its former value.
        if (NetData.Instance is not { MyHomeData: { } home, MainPlayerData: { } player })
            return;

        var json = new JsonObject
        {
            ["npcId"] = NpcId,
            ["npcName"] = player.Name,
            ["npcNation"] = player.Country,
            ["npcRoleType"] = player.RoleType,
            ["luxury"] = home.lBuilds.Sum(build => build.ModelData.iLuxury),
            ["building"] = home.FormatJson(),
        };
        Write($"npc_home_{NpcId}.json", json.ToJsonString() + Environment.NewLine, "家园资源数据导出成功");
    }
}
