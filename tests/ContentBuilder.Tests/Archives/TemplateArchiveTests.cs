/*
 * Builds panel templates from XML into archives and checks both the loaded panel and the reports
 * about wrong names. Each test writes its files below "templates" in a temporary folder and then
 * calls Build. Build knows just one picture, "can", and one text, "txt_fuel", so any other name
 * counts as a mistake.
 */
using ContentBuilder.Archives;
using Engine;

namespace ContentBuilder.Tests.Archives;

public sealed class TemplateArchiveTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");
    readonly Mistakes mistakes = new();

    public void Dispose() => folder.Delete(true);

    [GameFact]
    public void APanelComesOutOfItsArchiveWithItsPiecesAndStyles()
    {
        using var test = new TestWorld();
        Write("parts.xml", """
            <style n="big" fontSize="30"/>
            <Node path="Common/Title"><Label n="Title" style="big" text="$text"/></Node>
            """);
        Write("ui/fuel.xml", """
            <Node path="UI/Fuel/FuelPanel"><Use n="Head" of="Common/Title" text="txt_fuel"/><Sprite n="Icon" image="can"/></Node>
            """);
        Build();

        Assert.Empty(mistakes.Lines());
        // The file ui/fuel.xml becomes the archive "ui~fuel", and the template is found by the
        // last part of its path in small letters.
        var panel = AssetArchive.Open(Path.Combine(folder.FullName, "built", "ui~fuel"))!.Load<Template>("fuelpanel")!.Root;
        // The used piece takes the name "Head", its $text is filled from the attribute on Use, and
        // the size 30 comes from the style. Both the style and the piece stand in another file,
        // parts.xml.
        Assert.Equal((30f, "txt_fuel"), (panel.Find<Label>("Head/Title").FontSize, panel.Find<Label>("Head/Title").Text));
        Assert.Equal("can", panel.Find<Sprite>("Icon").Image);
    }

    [GameFact]
    public void WrongNamesAreTold()
    {
        Write("ui/fuel.xml", """
            <Node path="UI/Fuel/FuelPanel"><OwnPart speed="4"/><Label text="txt_feul"/><Sprite image="cna" imgae="can"/></Node>
            """);
        Build();

        var lines = mistakes.Lines().ToArray();
        // The exact count matters: the element OwnPart with its speed must not add a fourth line.
        Assert.Equal(3, lines.Length);
        Assert.All(["no picture \"cna\"", "no text \"txt_feul\"", "Sprite has no \"imgae\""],
            text => Assert.Contains(lines, line => line.Contains(text)));
    }

    void Build()
    {
        var store = new ArchiveStore(Path.Combine(folder.FullName, "built"), mistakes);
        TemplateArchives.Make(new ContentFolder(folder.FullName), store, name => name == "can", ["txt_fuel"], mistakes);
    }

    void Write(string name, string elements)
    {
        var file = new FileInfo(Path.Combine(folder.FullName, "templates", name));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, $"<templates>{elements}</templates>");
    }
}
