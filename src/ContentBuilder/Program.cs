using ContentBuilder;
using ContentBuilder.Sheets;

const string Usage = """
    ContentBuilder CONTENT BUILT          builds the content
    ContentBuilder sheet CONTENT FOLDER   draws everything there is to see, for people who make content
    """;

var mistakes = new Mistakes();
switch (args)
{
    case [var content, var built]:
        ContentBuild.Run(new ContentFolder(content), built, mistakes);
        break;
    case ["sheet", var content, var folder]:
        ContactSheet.Save(new ContentFolder(content), folder, mistakes);
        break;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

foreach (var line in mistakes.Lines())
    Console.WriteLine(line);
return mistakes.Any ? 1 : 0;
