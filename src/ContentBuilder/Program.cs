using ContentBuilder;

if (args is not [var contentPath, var builtPath])
{
    Console.Error.WriteLine("Usage: ContentBuilder CONTENT BUILT");
    return 2;
}

var mistakes = new Mistakes();
ContentBuild.Run(new ContentFolder(contentPath), builtPath, mistakes);
foreach (var line in mistakes.Lines())
    Console.WriteLine(line);
return mistakes.Any ? 1 : 0;
