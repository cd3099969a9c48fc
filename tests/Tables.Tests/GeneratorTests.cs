/*
 * Emits the row types afresh from the table list and compares their paths and contents with the
 * files kept in the source folder, so a change to one side alone fails.
 */
using System.Runtime.CompilerServices;
using Tables.Generator;

namespace Tables.Tests;

public class GeneratorTests
{
    [Fact]
    public void Row_types_are_those_of_the_list()
    {
        var folder = Path.Combine(Path.GetDirectoryName(ThisFile())!, "../../src/Tables");
        var fresh = Emitter.Emit(TableList.Read());
        var kept = Directory.GetFiles(folder, "*.g.cs", SearchOption.AllDirectories)
            .Where(f => !f.Contains("/obj/"))
            .ToDictionary(f => Path.GetRelativePath(folder, f).Replace('\\', '/'), File.ReadAllText);

        Assert.Equal(fresh.OrderBy(f => f.Key, StringComparer.Ordinal), kept.OrderBy(f => f.Key, StringComparer.Ordinal));
    }

    /// <summary>
    /// The compiler fills in the caller's source path, so call it without an argument.
    /// </summary>
    static string ThisFile([CallerFilePath] string path = "") => path;
}
