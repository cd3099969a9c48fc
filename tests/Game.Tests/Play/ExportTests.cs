/*
 * Checks what the game's tools write out and make up: marker files exported through the console,
 * the text of a single group of points, and invented items. The first test plays a whole game and
 * types commands, then compares the files in MarkerExporter.Folder with the tables they came from.
 * The other two need only a TestWorld and compare results with numbers worked out by hand.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Engine;
using Server;
using Zell.GameData;
using Zell.Scene;
using Zell.UI;

namespace Game.Tests.Play;

public sealed class ExportTests
{
    [GameFact]
    public void TheConsoleRebuildsMarkersFromTheTablesAndExportsThemAndTheHome()
    {
        using var game = new GameDriver();
        game.Enter();
        DebugOverlay.Install();
        game.Run(1);
        // The building is put up first so that the export of the home has something to show; its
        // id is looked for in the file at the end.
        game.Server.Feature<GmLines>().Run(game.Player, "buildMany:4210:1");
        game.Press(Key.F1);
        // Each load comes before its export, because the export writes the markers that the load
        // has put into the scene.
        foreach (var line in new[] { "loadmap:1011", "exportmap:1011", "loadevent:10104", "exportevent:10104", "exporthome:7" })
        {
            game.Type(line);
            game.Press(Key.Enter);
        }

        Assert.NotNull(game.Seen("Console/\"npc_home_7.json\""));
        var tables = LocalData.Instance;
        // Only rows of the types 1 and 2 are expected in the file. Angles are brought into the
        // range from 0 to 360, so -90 becomes 270, and both sides are sorted because the order of
        // the lines doesn't matter.
        var rows = tables.MapResContainer.GetStage(1011)!.lConfigs.Where(row => row.iDataType is 1 or 2);
        Assert.Equal(
            rows.Select(row =>
                $"{row.iDataType},{row.iDataId},{row.WorldPos.X:f1}#{row.WorldPos.Z:f1}#{(row.FaceAngle + 360) % 360:f1}").Order(),
            Read("1011.csv").Skip(1).Select(line => string.Join(',', line.Split(',')[3..6])).Order());
        Assert.Equal(["10104,Monster,1,101,12#18", "10104,Monster,1,101,14#17", "10104,npc604,4,604,13#20"], Read("10104.csv")[4..7]);
        var home = JsonNode.Parse(Read("npc_home_7.json")[0])!;
        Assert.Contains(home["building"]!.AsArray(), building => (int)building!["buildId"]! == 4210);
        // Loading the markers reads tables, but it mustn't leave the running game with another set
        // or with one that isn't loaded.
        Assert.Same(tables, LocalData.Instance);
        Assert.True(tables.IsLoaded);

        static string[] Read(string name) => File.ReadAllLines(Path.Combine(MarkerExporter.Folder, name));
    }

    [GameFact]
    public void APointsLineHasItsBoxesAndANameThatBreaksNoLine()
    {
        using var world = new TestWorld();
        // The comma and the quotes in the name would break the line apart, so each becomes a
        // space: the comma, the blank after it and the quote give the three spaces before "old".
        var group = new SceneObject("oaks, \"old\"").Add<GroundGroup>();
        group.funcID = 3;
        _ = new SceneObject("bare", group.Object);
        var point = new SceneObject("boxed", group.Object);
        point.Transform.Position = new Vector3(-0.5f, 0, 2);
        point.Transform.Rotation = Rotation.Yaw(-90);
        // The box's centre is added to the point without being turned: -0.5 + 1 gives 0.50, and 2
        // + 0 gives 2.00. The angle of -90 is written as 270, and the 2 and 3 of the size follow.
        // The bare point has no box, and its line ends in an empty column.
        var box = point.Add<BoxCollider>();
        box.Center = new Vector3(1, 0, 0);
        box.Size = new Vector3(2, 3, 4);
        // Passed by reference and counted up for each point, so the two lines get 7 and 8 and a
        // next group could go on from there.
        var serial = 7;
        var text = new System.Text.StringBuilder();
        group.EditorExport(ref serial, 101, text);
        Assert.Equal(
            ["101,7,oaks   old ,2,3,0.0#0.0#0.0,", "101,8,oaks   old ,2,3,-0.5#2.0#270.0,0.50#2.00#270.00#2.00#3.00", ""],
            text.ToString().Split(Environment.NewLine));
    }

    [GameFact]
    public void MadeUpItemsTakeSerialsInTurnAndWhatIsWornComesSingly()
    {
        using var world = new TestWorld();
        LocalData.Instance.Equipment[4060] = new();
        // The bag's items carry on where the pocket's stop, so the two lists together give 1 to 12
        // without a gap or a repeat.
        Assert.Equal(Enumerable.Range(1, 12),
            FakeData.FakePocketItems().Concat(FakeData.FakeExtraBagItems()).Select(item => (int)item.itemSrl));
        // Without a place the five asked for become one. With 258, which is 256 + 2, the count
        // stays five and the item's place is 2.
        var single = FakeData.FakeCreateProtoInventoryItem(4060, 5);
        var paged = FakeData.FakeCreateProtoInventoryItem(4060, 5, 258);
        Assert.Equal((1, 100, 5, 2), (single.itemCount, single.equipAttr!.durabilityCurrent, paged.itemCount, (int)paged.equipLoc));
    }
}
