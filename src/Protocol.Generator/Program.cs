/*
 * Reads messages.txt in the project folder and writes the generated files anew, returning 1 when
 * the list is refused. Parsing comes before deleting, so a refused list leaves the previous output
 * in place.
 */
using ProtocolGenerator;

string project = args.Length > 0 ? args[0] : Path.Combine("src", "Protocol");
MessageList list;
try
{
    list = MessageList.Parse(File.ReadAllText(Path.Combine(project, "messages.txt")));
}
catch (FormatException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

string folder = Path.Combine(project, GeneratedFiles.Folder);

if (Directory.Exists(folder))
    Directory.Delete(folder, recursive: true);
foreach (var (path, text) in GeneratedFiles.From(list))
{
    string file = Path.Combine(folder, path);
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    File.WriteAllText(file, text);
}

return 0;
