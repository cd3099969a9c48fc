using ContentBuilder;
using ContentBuilder.Models;
using ContentBuilder.Tables;

if (args is ["sheet", var shownContent, var picture, .. var names])
    return SheetCommand.Run(shownContent, picture, names, Console.Out) ? 0 : 1;

if (args is not [var contentPath, var builtPath])
{
    Console.Error.WriteLine("Usage: ContentBuilder CONTENT BUILT, or ContentBuilder sheet CONTENT PICTURE [MODEL ...]");
    return 2;
}

var mistakes = new Mistakes();
var content = new ContentFolder(contentPath);
var tables = TableBuilder.Read(content, mistakes);
TableBuilder.Check(tables, mistakes);
if (mistakes.Any)
{
    foreach (var line in mistakes.Lines())
        Console.WriteLine(line);
    return 1;
}

Directory.CreateDirectory(builtPath);
File.WriteAllBytes(Path.Combine(builtPath, "csvdata.bytes"), tables.Rows.Write());
return 0;
