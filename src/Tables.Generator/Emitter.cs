using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Tables.Generator;

/// <summary>Writes the source files of the row types, of the set that holds them and of the loader's hooks.</summary>
public static class Emitter
{
    const string Notice = "// Made from tables.txt by Tables.Generator: change the list and run it again.\n";

    /// <summary>The files by their path below the project of the tables.</summary>
    public static IReadOnlyDictionary<string, string> Emit(IReadOnlyList<Table> tables)
    {
        var files = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["TableSet.g.cs"] = Set(tables),
            ["TableInfo.g.cs"] = Info(tables),
            ["CSVData.g.cs"] = Hooks(tables),
        };
        foreach (var table in tables)
            files[$"Rows/{table.Name}.g.cs"] = Row(table);
        return files;
    }

    static string Row(Table table) => $$"""
        {{Notice}}namespace CSV;

        /// <summary>{{table.Summary}}</summary>
        public sealed partial class {{table.Name}} : ICSVTable
        {
            {{Lines(table.Columns.Select(c => c.Declaration), 4)}}

            public static List<{{table.Name}}> DataList => TableSet.Current.{{table.Name}};

            public override void Deserialize(CSVReader reader)
            {
                {{Lines(table.Columns.Select(c => c.Read), 8)}}
            }

            public override void Serialize(CSVWriter writer)
            {
                {{Lines(table.Columns.Select(c => c.Write), 8)}}
            }
        }

        """;

    static string Set(IReadOnlyList<Table> tables) => $$"""
        {{Notice}}using System.Collections;

        namespace CSV;

        partial class TableSet
        {
            public TableSet() => All =
            [
                {{Lines(tables.Select(t => $"{t.Name},"), 8)}}
            ];

            /// <summary>The rows of every table, in the order of the tables.</summary>
            public IReadOnlyList<IList> All { get; }

            {{Lines(tables.Select(t => $"public List<{t.Name}> {t.Name} {{ get; }} = [];"), 4)}}
        }

        """;

    static string Info(IReadOnlyList<Table> tables) => $$"""
        {{Notice}}namespace CSV;

        partial class TableInfo
        {
            /// <summary>Marks the tables that this program can read: it changes with every column.</summary>
            public const long Edition = {{EditionOf(tables)}};

            /// <summary>Every table, in the order in which the blob holds them.</summary>
            public static IReadOnlyList<TableInfo> All { get; } =
            [
                {{Lines(tables.Select((t, i) => $"new({i}, typeof({t.Name}), \"{string.Join(' ', t.Columns.Select(c => c.Name))}\"),"), 8)}}
            ];
        }

        """;

    static string Hooks(IReadOnlyList<Table> tables) => $$"""
        {{Notice}}namespace CSV;

        partial class CSVData
        {
            {{Lines(tables.Select(t => $"protected virtual void PostLoad{t.Name}({t.Name} data) {{ }}"), 4)}}

            void ReadTable(int index, int count)
            {
                switch (index)
                {
                    {{Lines(tables.Select((t, i) => $"case {i}: ReadRows(count, tables.{t.Name}, PostLoad{t.Name}); break;"), 12)}}
                }
            }
        }

        """;

    static long EditionOf(IReadOnlyList<Table> tables)
    {
        var columns = tables.SelectMany(table => table.Columns.Select(column => $"{table.Name} {column.Declaration}"));
        return BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', columns))));
    }

    static string Lines(IEnumerable<string> lines, int indent) =>
        new StringBuilder().AppendJoin("\n" + new string(' ', indent), lines).ToString();
}
