using System.Text;
using Engine;
using Zell.Utils;
using static System.FormattableString;

namespace Zell.Scene;

public enum NPCGenPtType
{
    Local = 0,
}

/// <summary>Where one of a map's own people comes in.</summary>
[Element("NpcGenPoint")]
public sealed class NpcGenPoint : SpawnMarker
{
    const int FriendType = 4;

    public NPCGenPtType PtType { get; set; }

    public int generatorId { get; set; }

    public string PrintBornConfig() => Invariant($"{generatorId}#{FormatPosNOri()}");

    public void EditorCreateRoute(int genRouteCount) => RenewChildren("npcPathNode", genRouteCount);

    /// <summary>Writes the point's line of a map's event.</summary>
    public void EditorExportEvt(int mapEvtId, StringBuilder builder) =>
        builder.AppendLine(Invariant($"{mapEvtId},{NoteOf(Object)},{FriendType},{generatorId},{FormatNetPos()}"));
}

/// <summary>The people of a map, whose spawn points hang below.</summary>
[Element("NPCGroup")]
public sealed class NPCGroup : SpawnMarker
{
    const float Radius = 3;

    public int mapId { get; set; }

    public int generatorId { get; set; }

    public int genCount { get; set; } = 1;

    public void EditorGenerateNPC()
    {
        for (var i = 0; i < genCount; i++)
            SpawnGenerator(generatorId);
    }

    public void SpawnGenerator(int generatorId) => Scatter(generatorId, Radius).Add<NpcGenPoint>().generatorId = generatorId;

    /// <summary>
    /// Writes the map's file of people for the server, two levels above the data folder, and a copy for the game within it.
    /// </summary>
    public void ExportAll()
    {
        var text = new StringBuilder();
        foreach (var point in Below<NpcGenPoint>().Where(point => point.PtType == NPCGenPtType.Local))
            text.AppendLine($"0,{point.PrintBornConfig()}");

        var folder = World.Current.Get<DataFolders>().Writable;
        var name = Invariant($"NPC_{mapId}");
        var forServer = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "..", "..", "ServerData")).FullName, $"{name}.data");
        var forGame = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "Zell", "Resources", "MapData")).FullName, $"{name}.txt");
        WholeFile.Write(forServer, [.. Encoding.Unicode.Preamble, .. Encoding.Unicode.GetBytes(text.ToString())]);
        WholeFile.Copy(forServer, forGame);
        MyLog.Log("NPC生成数据导出成功");
    }

    protected override void OnCreated() => HideChildren();
}
