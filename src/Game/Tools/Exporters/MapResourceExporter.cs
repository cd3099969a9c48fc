/*
 * Converts between scene markers and the CSV rows of one map, chosen by mapId. Export writes
 * monster zones first and gathering groups second, under one running number. Loading reads the
 * stage from the tables, puts monsters into a new zone and hands gathering points to MakePoint.
 */
using System.Text;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

/// <summary>Writes the monsters and gathering points below it as the rows of a map, and rebuilds them from such rows.</summary>
[Element("MapResourceExporter")]
public sealed class MapResourceExporter : MarkerExporter
{
    const int MonsterType = 1;

    public int mapId { get; set; }

    public override void EditorExportRes2CSV()
    {
        var text = new StringBuilder().AppendLine("地图ID,地图内ID,注释,数据类型,数据ID,位置信息,服务器碰撞");
        // Passed by ref through the zones and then the groups, so the points' numbers go on where
        // the zones stopped.
        var serial = 1;
        foreach (var zone in Object.GetAllBelow<MonsterZone>())
            zone.EditorExport(ref serial, mapId, text);
        foreach (var group in Object.GetAllBelow<GroundGroup>())
            group.EditorExport(ref serial, mapId, text);
        Write($"{mapId}.csv", text, "地图资源数据导出成功", hasOrderMark: true);
    }

    public void EditorLoadFromCSV() => WithTables(tables =>
    {
        if (tables.MapResContainer.GetStage(mapId) is not { } stage)
        {
            MyLog.Log($"地图资源在csv中不存在 ： {mapId}");
            return;
        }

        var zone = AddMonsterZone();
        foreach (var row in stage.lConfigs)
        {
            if (row.iDataType == MonsterType)
                PutMonster(zone, row.iDataId, row.WorldPos, row.FaceAngle);
            else if (row.iDataType == GroundGroup.PointType)
                Put(MakePoint(tables, row.iDataId), row.WorldPos, row.FaceAngle);
        }
    });

    /// <summary>
    /// Points of one id share a group named after it, which is reused if present. Without a table
    /// row or a template, an empty object stands for the point, so its position is still kept.
    /// </summary>
    SceneObject MakePoint(LocalData tables, int id)
    {
        var group = Object.Find($"{id}") ?? new SceneObject($"{id}", Object);
        group.GetOrAdd<GroundGroup>().funcID = id;
        var model = tables.MapCollectPoint.TryGetValue(id, out var point)
            ? World.Current.Get<AssetLibrary>().Find<Template>(point.sModelPath)
            : null;
        return model?.Instantiate(group) ?? new SceneObject($"{id}", group);
    }
}
