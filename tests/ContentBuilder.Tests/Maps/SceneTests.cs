using System.Numerics;
using ContentBuilder;
using ContentBuilder.Archives;
using ContentBuilder.Maps;
using ContentBuilder.Tables;
using Engine;
using Zell.Scene;

namespace Maps;

public sealed class SceneTests : IDisposable
{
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

        plan
        ~~~~..
        ~~~~..
        ~~~~..
        ....C.
        .w....
        ......
        ......
        """;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");
    readonly Mistakes mistakes = new();

    public SceneTests()
    {
        Write("models/crate.txt", "mat wood #806040\ncollider 0 .5 0 2 1 2\nbox wood 0 .5 0 1 1 1");
        Write("models/leaf.txt", "mat green #608040\nbox green 0 .05 0 .2 .1 .2");
    }

    public void Dispose() => folder.Delete(true);

    [GameFact]
    public void LettersBecomeASceneToWalkIn()
    {
        using var test = new TestWorld();
        Write("maps/yard.txt", Yard);
        var built = Path.Combine(folder.FullName, "built");
        new MapFiles(new ContentFolder(folder.FullName), mistakes).MakeScenes(new ArchiveStore(built, mistakes));
        Assert.Empty(mistakes.Lines());

        var archive = AssetArchive.Open(Path.Combine(built, "scene~yard"))!;
        test.World.Get<AssetLibrary>().Source = _ => archive;
        test.World.Get<TemplateMarkup>().Use(typeof(GroundAttrs).Assembly);
        var scene = archive.Load<Template>("scene")!.Root;
        var grid = archive.Load<GridData>("grid")!;

        Assert.Equal(new Vector3(-1, 0, 0), scene.Find("GameStart")!.Transform.LocalPosition);
        Assert.Equal(4, scene.Find("Land/grass")!.Children.Count());
        Assert.Single(scene.Find("Things")!.Children);
        Assert.Equal(new Vector3(3, 0, 1), Assert.Single(scene.Find("Land/grass/1,1")!.Children).Transform.LocalPosition);
        Assert.Equal((16, 20), (grid.SizeX, grid.SizeZ));
        Assert.True(IsBlocked(-2, 4));
        Assert.True(IsBlocked(3, 0));
        Assert.False(IsBlocked(-1, -3));

        bool IsBlocked(float x, float z) => grid.Blocked[(int)(z * 2 + 10) * 16 + (int)(x * 2 + 8)];
    }

    [GameFact]
    public void WhatStandsOnAMapIsARowOfItsTable()
    {
        Write("maps/yard.txt", Yard);
        var tables = new ContentTables();
        new MapFiles(new ContentFolder(folder.FullName), mistakes).AddRows(tables);

        var row = Assert.Single(tables.Rows.CSVMapResourceConfig);
        Assert.Equal((71001, 71, 1, 2, 3), (row.iID, row.iMapCopyID, row.iInMapSrl, row.iDataType, row.iDataId));
    }

    [GameFact]
    public void AnUnknownLetterIsReportedWithItsLine()
    {
        Write("maps/yard.txt", Yard.Replace(".w.", ".?."));
        _ = new MapFiles(new ContentFolder(folder.FullName), mistakes);

        Assert.EndsWith("maps/yard.txt(17): error: No line says what \"?\" is.", Assert.Single(mistakes.Lines()));
    }

    void Write(string name, string text)
    {
        var file = Path.Combine(folder.FullName, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
