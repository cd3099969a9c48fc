using ContentBuilder;
using ContentBuilder.Archives;
using ContentBuilder.Models;
using ContentBuilder.Sheets;
using ContentBuilder.Tables;

const string Usage = """
    ContentBuilder CONTENT BUILT                     builds the content
    ContentBuilder pictures CONTENT PICTURE          shows all pictures and icons of the interface
    ContentBuilder sheet CONTENT PICTURE [MODEL ...] shows models side by side
    ContentBuilder columns CONTENT BUILT GAME        tells which columns nobody reads or fills
    """;

var mistakes = new Mistakes();
switch (args)
{
    case ["sheet", var content, var picture, .. var names]:
        return SheetCommand.Run(content, picture, names, Console.Out) ? 0 : 1;
    case ["pictures", var content, var picture]:
        PictureSheet.Save(PictureArchive.Draw(new ContentFolder(content), mistakes), picture);
        break;
    case ["columns", var content, var built, var game]:
        ColumnCheck.Run(new ContentFolder(content), built, game, Console.Out);
        break;
    case [var content, var built]:
        ContentBuild.Run(new ContentFolder(content), built, mistakes);
        break;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

foreach (var line in mistakes.Lines())
    Console.WriteLine(line);
return mistakes.Any ? 1 : 0;
