/*
 * Converts between scene markers and the CSV rows of one map event, chosen by mapEvtId. Export
 * lets each monster zone and each person's point append its own rows below a fixed header. Loading
 * goes the other way, from the game's tables and not from the exported file, and creates markers
 * below this object.
 */
using System.Numerics;
using System.Text;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

/// <summary>Writes the monsters and people below it as the rows of a map's event, and rebuilds them from such rows.</summary>
[Element("MapEvtResourceExporter")]
public sealed class MapEvtResourceExporter : MarkerExporter
{
    const int MonsterType = 1;
    const int FriendType = 4;

    public int mapEvtId { get; set; }

    /// <summary>
    /// Needs two numbers and ignores further parts: "1.5#2" gives X 1.5 and Z 2, with Y left at 0.
    /// </summary>
    public static bool ParsePosDefine(string text, out Vector3 position)
    {
        position = default;
        if (text.Split('#') is [var x, var z, ..] && Numbers.TryFloat(x, out position.X) && Numbers.TryFloat(z, out position.Z))
            return true;

        MyLog.LogError("ParsePosDefine 基本定义数据长度不对");
        return false;
    }

    public override void EditorExportRes2CSV()
    {
        var text = new StringBuilder()
            .AppendLine("关卡事件ID, ,数据类型,数据ID,位置信息")
            .AppendLine("MapEvtID, ,DataType,DataId,PosInfo")
            .AppendLine(" ,备注,怪物 1/NPC 2, 读取出怪配置表, x#z")
            .AppendLine("int, ,int,int, string");
        foreach (var zone in Object.GetAllBelow<MonsterZone>())
            zone.EditorExportEvt(mapEvtId, text);
        foreach (var point in Object.GetAllBelow<NpcGenPoint>())
            point.EditorExportEvt(mapEvtId, text);
        Write($"{mapEvtId}.csv", text, "地图事件资源数据导出成功");
    }

    public void EditorLoadFromCSV() => WithTables(tables =>
    {
        if (!tables.MapEventCfg.TryGetValue(mapEvtId, out var known))
        {
            MyLog.LogError($"地图事件存在 ： {mapEvtId}");
            return;
        }

        // Each load adds a new zone and keeps existing markers, so loading twice doubles them.
        var zone = AddMonsterZone();
        foreach (var row in known.lConfigs)
        {
            // A row with a bad position is logged and skipped; the others still load.
            if (!ParsePosDefine(row.sPosInfo, out var position))
                continue;

            if (row.iDataType == MonsterType)
                PutMonster(zone, row.iDataId, position);
            else if (row.iDataType == FriendType)
                Put(new SceneObject($"npc{row.iDataId}", Object), position).Add<NpcGenPoint>().generatorId = row.iDataId;
        }
    });
}
