using Tables.Generator;

if (args is not [var folder])
{
    Console.Error.WriteLine("usage: Tables.Generator FOLDER   (the folder of the Tables project)");
    return 2;
}

foreach (var (path, text) in Emitter.Emit(TableList.Read()))
{
    var file = Path.Combine(folder, path);
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    File.WriteAllText(file, text);
}
return 0;
