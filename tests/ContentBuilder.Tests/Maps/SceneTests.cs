/*
 * Builds maps from text and checks the scene, the grid, the table rows and the reported mistakes.
 * Each test hands its text to BuiltMap, which makes the scene in its constructor, so mistakes can
 * be read right away. Rows come from a separate call to AddRows. It fills columns of a map's
 * config or copy row too, and tests that look at those add the row beforehand. Many texts are
 * Meadow with lines appended, while the last test reads the checkout's real content.
 */
using System.Globalization;
using System.Numerics;
using ContentBuilder.Maps;
using ContentBuilder.Tables;
using CSV;
using Engine;
using Zell.Character;

namespace ContentBuilder.Tests.Maps;

public sealed class SceneTests
{
    /// <summary>
    /// The plan has 6 by 7 letters of 2 metres, with its middle at 0,0 and its top row at the
    /// highest z. The put lines lay leaves on the ground, and "w" marks the place of point 3.
    /// </summary>
    const string Yard = """
        map 7
        tile 2
        rim 1
        ground . 6d5c50 80764f
        ground ~ 42515a 4d5f68 shut
        model C crate on . size=1
        point w 3 on .
        mark GameStart -1 0 turn=90
        rows Land/grass crate 2 4
        put leaf 3 1
        put leaf 3 -.02

        plan
        ~~~~..
        ~~~~..
        ~~~~..
        ....C.
        .w....
        ......
        ......
        """;

    const string Meadow = """
        map 7
        ground . 6d5c50 80764f
        ground ; 6d5c50 80764f
        ground ~ 42515a 4d5f68 shut
        ground ^ 42515a 4d5f68 height=3
        size 40 40 .
        mark GameStart 0 -10

        """;

    [GameFact]
    public void LettersBecomeASceneToWalkIn()
    {
        using var map = new BuiltMap(Yard);
        var scene = map.Scene.Root;
        var grid = map.Archive.Load<GridData>("grid")!;

        Assert.Equal(new Vector3(-1, 0, 0), scene.Find("GameStart")!.Transform.LocalPosition);
        Assert.Equal(4, scene.Find("Land/grass")!.Children.Count());
        Assert.Single(scene.Find("Things")!.Children);
        // Ground things are grouped by squares, named by x and z. The leaf at z = 1 falls into 1,1
        // and the one at z = -.02 into 1,0. That second leaf is .2 deep and would reach .08 into
        // the next square, so it is shifted to -.095.
        Assert.Equal(new Vector3(3, 0, 1), Assert.Single(scene.Find("Land/things/1,1")!.Children).Transform.LocalPosition);

        // What would lie on two squares is moved into its own.
        Assert.Equal(-0.095f, Assert.Single(scene.Find("Land/things/1,0")!.Children).Transform.LocalPosition.Z, 0.001f);
        // The rim of one letter on each side is left out of the grid: (6 - 2) × 2 = 8 metres are
        // 16 cells of half a metre, and (7 - 2) × 2 = 10 metres are 20.
        Assert.Equal((16, 20), (grid.SizeX, grid.SizeZ));
        // Shut ground is blocked without being low, the crate is blocked and low, and open ground
        // is neither.
        Assert.Equal((true, false), CellAt(-2, 4));
        Assert.Equal((true, true), CellAt(3, 0));
        Assert.Equal((false, false), CellAt(-1, -3));

        (bool IsBlocked, bool IsLow) CellAt(float x, float z)
        {
            // Cells run along x first, from the corner at -4,-5. The point 3,0 gives row 10 and
            // column 14, so cell 174.
            var cell = (int)(z * 2 + 10) * 16 + (int)(x * 2 + 8);
            return (grid.Blocked[cell], grid.Low[cell]);
        }
    }

    [GameFact]
    public void WhatStandsOnAMapIsARowOfItsTable()
    {
        using var map = new BuiltMap(Yard);
        var row = Assert.Single(RowsOf(map));
        // The numbers are nested: map 7 has the copy 71, and its first thing is 71 × 1000 + 1 =
        // 71001. The crates and leaves get no row.
        Assert.Equal((71001, 71, 1, 2, 3), (row.iID, row.iMapCopyID, row.iInMapSrl, row.iDataType, row.iDataId));
    }

    /// <summary>The game takes in the same cells. Whoever can't strike there mustn't be struck either.</summary>
    [GameFact]
    public void TheServerKnowsEachCellThatSafeGroundReachesInto()
    {
        using var map = new BuiltMap(Meadow + "safe 0 0 3.2 2");
        var tables = new ContentTables();
        tables.Rows.CSVMapConfig.Add(new() { iMapID = 7, iSyncMap = 1, sMapRes = "yard" });
        map.Files.AddRows(tables);

        var plan = tables.Rows.CSVMapResourceConfig.Single(row => row.sListServerCollider.Count > 0);
        // Each line holds lengths joined by "#", and the negative ones stand for safe cells. The
        // area reaches from -1.6 to 1.6 in x, which touches 8 half-metre cells, and from -1 to 1
        // in z, which touches 4 rows: hence four times -8.
        var safe = plan.sListServerCollider.Select(line => line.Split('#').Select(Numbers.ToInt).Where(length => length < 0).Sum());
        Assert.Equal([-8, -8, -8, -8], safe.Where(length => length < 0));
    }

    [GameFact]
    public void AVehicleStandsBesideTheStartWhereNothingElseDoes()
    {
        // This is also where a vehicle stands by default, 3.5 metres to the side of the start at
        // 0,-10. The second check puts a crate on that very place, and the third overrides it with
        // a mark.
        var crate = new Vector2(-3.5f, -11);

        Assert.Equal(crate, ParkingOn(""));
        Assert.InRange(Vector2.Distance(crate, ParkingOn("put crate -3.5 -11")), 2, 12);
        Assert.Equal(new Vector2(5, -8), ParkingOn("mark Parking 5 -8"));

        static Vector2 ParkingOn(string line)
        {
            using var map = new BuiltMap(Meadow + line);
            var tables = new ContentTables();
            tables.Rows.CSVMapConfig.Add(new() { iMapID = 7, sMapRes = "yard" });
            map.Files.AddRows(tables);
            var words = tables.Rows.CSVMapConfig[0].sVehiclePosAndRota.Split('#');
            return new Vector2(Numbers.ToFloat(words[0]), Numbers.ToFloat(words[1]));
        }
    }

    [GameFact]
    public void AnUnknownLetterIsReportedWithItsLine()
    {
        using var map = new BuiltMap(Yard.Replace(".w.", ".?."));
        Assert.EndsWith("maps/yard.txt(18): error: No line says what \"?\" is.", Assert.Single(map.Mistakes.Lines()));
    }

    [GameFact]
    public void WhatCannotBeWalkedToIsReportedWithItsLine()
    {
        (string Lines, string Mistake)[] cases =
        [
            ("floor ~ 0 5 12 12\nfloor . 0 5 4 4\nput point:1 0 5", "(10): error: Point 1 at 0.0 5.0 can't be walked to."),
            ("floor ^ 0 5 12 12\nput chest:41 0 5", "(9): error: Chest 41 at 0.0 5.0 can't be walked to."),
            ("water -.3\nground w 42515a 4d5f68 height=-.6\nfloor w 0 5 12 12\nput point:1 0 5", "(11): error: Point 1 at 0.0 5.0 can't be walked to."),
            ("put crate 4 4\nput late:101 4 4", "(9): error: Late 101 at 4.0 4.0 can't be walked to."),
            ("row crate 2 -20,0 20,0\nmark Anchor 0 9", "(9): error: \"Anchor\" at 0.0 9.0 can't be walked to."),
            ("floor ~ 0 0 60 60\nfloor . 0 -12 8 8", "(7): error: No way leads from the start to an edge, so nobody can leave."),
            ("put crate 0 -10", "(7): error: Nobody can stand at the start."),
            ("size 40 28 .", "(7): error: A second on S leads from the start off the map."),
            ("road 4 000000 0,-30 0,30\nput crate .4 8", "(8): error: A van is stuck at 0.0 6.5, at crate."),
            ("put leaf -8 8\nput leaf 8 8 size=20", "(9): error: Vehicles drive through \"leaf\" as through air."),
        ];
        foreach (var (lines, mistake) in cases)
        {
            using var map = new BuiltMap(Meadow + lines);
            Assert.EndsWith(mistake, Assert.Single(map.Mistakes.Lines()));
        }
    }

    [GameFact]
    public void WhatIsSpreadKeepsToItsGroundAndAwayFromRoadsAndOtherThings()
    {
        using var map = new BuiltMap(
            Meadow + "floor ; 0 10 40 20\nroad 4 000000 0,-30 0,30\nput crate 8 8\nspread point:1 on ; n=12 gap=2");
        var places = RowsOf(map).Select(row => ConfigText.ToV2(row.sPosInfo)).ToArray();

        Assert.Equal(12, places.Length);
        // The floor covers z from 0 to 20, the road reaches 2 metres to each side of x = 0, and
        // the crate's collider is 2 metres wide.
        Assert.All(places, place => Assert.True(place.Y > 0 && MathF.Abs(place.X) > 2 && Vector2.Distance(place, new Vector2(8)) > 2.5f));
        // Each place finds only itself within 2 metres, so no two are closer than the gap.
        Assert.All(places, place => Assert.Single(places, other => Vector2.Distance(place, other) < 2));
    }

    /// <summary>Whoever walks round a chest to open it leaves no map, and loses no visit.</summary>
    [GameFact]
    public void ChestsAreSpreadWellWithinTheBorder()
    {
        const float Border = 3.5f, WayRound = 3;
        using var map = new BuiltMap(Meadow + "floor ; 0 10 40 20\nspread chest:41 on ; n=40 gap=.5");
        // The map reaches 20 metres from its middle, so chests may lie at most 20 - 3.5 - 3 = 13.5
        // metres out on either axis.
        Assert.All(RowsOf(map).Select(static row => ConfigText.ToV2(row.sPosInfo)),
            place => Assert.True(MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Y)) <= 20 - Border - WayRound, $"{place}"));
    }

    /// <summary>The game opens houses that hide somebody, and shows their floors. Only grass sways.</summary>
    [GameFact]
    public void NothingGrowsUnderAHouse()
    {
        // The grass spans x from -8 to 8, and the house covers x from -2 to 2 and z from 2 to 6.
        // Corners with a value in bits 16 to 23 of Surface are taken for grass.
        using var map = new BuiltMap(Meadow + "ground g 6d5c50 80764f grass=30\nfloor g 0 4 16 10\nput house 0 4");
        var tips = map.Scene.Root.GetAllBelow<MeshRenderer>().SelectMany(static part => part.Mesh?.Vertices ?? [])
            .Where(static corner => (corner.Surface >> 16 & 255) > 0).Select(static corner => corner.Position).ToArray();

        // Grass beside the house must exist, or the next check would pass on a map with no grass.
        Assert.Contains(tips, static tip => tip.X is > 3 and < 5);
        Assert.DoesNotContain(tips, static tip => MathF.Abs(tip.X) < 2 && MathF.Abs(tip.Z - 4) < 2);
    }

    /// <summary>Saved games know things by their numbers.</summary>
    [GameFact]
    public void WhatIsPutLastChangesNobodysNumber()
    {
        using var map = new BuiltMap(Meadow + "put chest:41 8 8 last\nput point:2 -8 8\nspread point:1 on ; n=2 gap=2\nfloor ; 0 10 40 20");
        // The chest comes first in the text, but "last" numbers it after the point and both spread
        // ones.
        Assert.Equal([2, 1, 1, 41], RowsOf(map).OrderBy(static row => row.iInMapSrl).Select(static row => row.iDataId));
    }

    [GameFact]
    public void WhatIsThereByTurnsIsNumberedBySetsAndFindsRoomAmongOthers()
    {
        using var map = new BuiltMap(Meadow + "group pair\n  chest:41 0 0\n  late:101 2 0\n"
            + "turns\n  pair 8 8\n  chest:42 8 8\nturns\n  chest:43 -8 8\nput point:1 8 8\nfloor ; 0 10 40 20");
        var tables = new ContentTables();
        tables.Rows.CSVMapCopy.Add(new() { iMapCopyID = RowsOf(map)[0].iMapCopyID });
        map.Files.AddRows(tables);
        // Semicolons part the turns, commas the sets of one turn, and "#" joins the first and last
        // number of a set. The point gets 1 although it is written after them; the pair gets 2 and
        // 3, chest 42 gets 4, and chest 43 gets 5.
        Assert.Equal("2#3,4#4;5#5", tables.Rows.CSVMapCopy.Single().sCollectRes);
        var places = tables.Rows.CSVMapResourceConfig.ConvertAll(static row => ConfigText.ToV2(row.sPosInfo));
        // The text puts the pair and chest 42 at 8,8, where the point is, so they have to make
        // way.
        Assert.All(places.Skip(1), place => Assert.True(Vector2.Distance(places[0], place) > 0.8f));
    }

    [GameFact]
    public void LaterBuildsFollowEveryFileThatShapesAMap()
    {
        const string Text = Meadow + "put crate 8 8\nspread point:1 on ; n=12 gap=2";
        using var map = new BuiltMap(Text + "\nfloor ; 0 10 40 20");
        string[] Places() => [.. map.BuildRowsAgain().Select(row => row.sPosInfo)];

        var first = Places();
        // Spreading must give the same places again when no file has changed.
        Assert.Equal(first, Places());
        // Only the model changes, its collider growing from 2 to 12 metres. Places kept from the
        // earlier build would now lie inside the crate's reach.
        map.Write("models/crate.txt", "mat wood #806040\ncollider 0 .5 0 12 1 12\nbox wood 0 .5 0 1 1 1");
        var aroundLargerCrate = Places();
        Assert.NotEqual(first, aroundLargerCrate);
        map.Write("maps/yard.txt", Text + "\nfloor ; 0 -10 40 20");
        Assert.NotEqual(aroundLargerCrate, Places());
    }

    [GameFact]
    public void EveryMapForGatheringHasEnoughToFindAndToFear()
    {
        var tables = new ContentTables();
        // The copies are numbered 1011 to 1091, and their rows must exist before AddRows can fill
        // in sCollectRes.
        tables.Rows.CSVMapCopy.AddRange(Enumerable.Range(101, 9).Select(static map => new CSVMapCopy { iMapCopyID = map * 10 + 1 }));
        new MapFiles(Checkout.Content, new Mistakes()).AddRows(tables);
        Assert.All(Enumerable.Range(101, 9), map =>
        {
            // What is there by turns is numbered last, and comes on top.
            var turns = tables.Rows.CSVMapCopy.Find(row => row.iMapCopyID == map * 10 + 1)!.sCollectRes;
            // The text begins with the first number that belongs to a turn: "2#3,4#4" gives 2, so
            // just the things numbered below 2 would be counted.
            var byTurns = int.Parse(turns.Split('#')[0], CultureInfo.InvariantCulture);
            var kinds = tables.Rows.CSVMapResourceConfig.Where(row => row.iMapCopyID == map * 10 + 1 && row.iInMapSrl < byTurns)
                .ToLookup(row => row.iDataType == 1);
            Assert.InRange(kinds[false].Count(), 60, 160);
            Assert.InRange(kinds[true].Count(), 15, 25);
        });
    }

    static List<CSVMapResourceConfig> RowsOf(BuiltMap map)
    {
        var tables = new ContentTables();
        map.Files.AddRows(tables);
        return tables.Rows.CSVMapResourceConfig;
    }
}
