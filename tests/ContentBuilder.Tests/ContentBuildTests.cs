/*
 * Runs the whole content build on a folder full of faulty files and checks that one run reports
 * every listed mistake. Each case gives a file, its text and the start of the expected report. All
 * files are written before the single run, so no mistake may keep another from being found.
 */
namespace ContentBuilder.Tests;

public sealed class ContentBuildTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");

    public void Dispose() => folder.Delete(true);

    [GameFact]
    public void MistakesOfEveryKindAreToldTogetherAndNothingIsBuilt()
    {
        (string File, string Text, string Mistake)[] cases =
        [
            ("tables/columns.txt", "[Achievement]\niID | sNmae\n1 | Home", "(2): error: Achievement has no column sNmae."),
            ("tables/drops.txt", "[DropGroup]\niDropGroupID | iItemID\n1 | 4", "(3): error: iItemID: there is no 4 in ItemAll."),
            ("tables/shop.txt", "[Recharge]\niRechargeID\n5\n[Gift]\niGiftID\n5", "(6): error: 5 stands twice in goods of the shops"),
            ("tables/empty.txt", "\n[Weapon]\niWeaponID", "(2): error: Weapon has no rows"),
            ("tables/blows.txt", "[EvtAnimation]\niAnimID | sAnimName\n1 | skill_wave",
                "(3): error: sAnimName: there is no clip skill_wave."),
            ("tables/icons.txt", "[MapProduct]\niProductDescID | sIconPath\n1 | UI/Texture/boat",
                "(3): error: There is no UI/Texture/boat."),
            ("texts/common.txt", "txt_fuel = Fuel\ntxt_boat", "(2): error: A text needs its key"),
            ("templates/ui/fuel.xml", Panel("<Label n=\"Litres\"\ntext=\"txt_feul\"/>"), "(3): error: There is no text \"txt_feul\""),
            ("templates/ui/tank.xml", Panel("<Sprite\nimage=\"cna\"/>"), "(3): error: There is no picture \"cna\""),
            ("templates/ui/can.xml", Panel("\n<Use of=\"Common/Bx\"/>"), "(3): error: There is no template \"Common/Bx\""),
            ("templates/ui/boat.xml", Panel("<Node n=\"Sail\"/>"),
                "(2): error: The game looks into UI/boat, but there is no Button \"Oar\""),
            ("templates/nodes/boat.txt", "UI/boat\n  Node Sail\n      Button Oar\n  Button Oar",
                "(3): error: the line is indented too far"),
            ("models/point/chest.txt", "bx wood 0 0 0  1 1 1", "(1): error: "),
            ("clips/human/stand.txt", "length 1\nbnoe spine", "(2): error: "),
            ("sounds/home.txt", "sine 400", "(1): error: a line \"sound\""),
            ("pictures/signs.txt", "sign boat", "(1): error: there is no icon \"boat\""),
        ];
        // Templates are named after their files: NAME becomes "fuel" for templates/ui/fuel.xml,
        // which gives the path UI/fuel.
        foreach (var (file, text, _) in cases)
            Write(file,
                file.StartsWith("templates/ui/", StringComparison.Ordinal)
                    ? text.Replace("NAME", Path.GetFileNameWithoutExtension(file))
                    : text);

        var mistakes = new Mistakes();
        ContentBuild.Run(new ContentFolder(folder.FullName), Path.Combine(folder.FullName, "built"), mistakes);

        var lines = mistakes.Lines().ToArray();
        // Only the start of a line is compared, so a case that ends in "error: " checks the file
        // and line number but leaves the wording open. Further reports do no harm.
        Assert.All(cases,
            one => Assert.Contains(lines, line => line.StartsWith($"{folder.Name}/{one.File}{one.Mistake}", StringComparison.Ordinal)));
        // With mistakes in the content, the table file must not be written at all.
        Assert.False(File.Exists(Path.Combine(folder.FullName, "built", "csvdata.bytes")));
    }

    static string Panel(string elements) => $"<templates>\n<Node path=\"UI/NAME\">{elements}</Node></templates>";

    void Write(string name, string text)
    {
        var file = new FileInfo(Path.Combine(folder.FullName, name));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }
}
