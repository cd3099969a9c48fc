using ContentBuilder.Models;
using ContentBuilder.Tables;
using CSV;
using Engine;

namespace ContentBuilder.Templates;

/// <summary>
/// What the game looks up in each template. A template's path is followed by its objects, indented as they lie in each other; a column of
/// a table, such as "Character.sProfileUIPath", stands for all templates that it names.
/// </summary>
sealed class NodeList(ContentTables tables, MistakeSink mistakes)
{
    const int Indent = 2;

    readonly List<(string Path, NeededNodes Nodes)> needed = [];
    readonly List<NeededNodes> parents = [];
    string[] paths = [];

    /// <summary>
    /// Finds the templates that lack an object, since their panels would fail when they open. Templates that
    /// nobody has made yet are no mistake.
    /// </summary>
    public static void Check(ContentFolder content, ContentTables tables, TemplateLibrary library, Mistakes mistakes)
    {
        var list = new NodeList(tables, content.Sink(mistakes));
        foreach (var file in content.Files("templates/nodes", "*.txt"))
            list.Read(file);
        foreach (var (path, nodes) in list.needed)
        {
            foreach (var text in library.Find(path) is { } template ? nodes.FindMissing(template.Root) : [])
            {
                var mistake = library.MistakeIn(path, $"The game looks into {path}, but {text}");
                mistakes.Add(mistake.File, mistake.Line, mistake.Text);
            }
        }
    }

    void Read(string file) =>
        TextLine.ReadAll(file, mistakes, line => Read(line, (line.Text.Length - line.Text.TrimStart().Length) / Indent));

    void Read(TextLine line, int depth)
    {
        if (depth > parents.Count + 1)
            throw new LineException("the line is indented too far");

        parents.RemoveRange(Math.Max(depth - 1, 0), parents.Count - Math.Max(depth - 1, 0));
        if (depth == 0)
        {
            paths = Templates(line.Word("the path"));
            return;
        }

        var kinds = line.Word("the element").Split('+');
        List<string> names = [line.Word("a name")];
        while (line.HasMore)
            names.Add(line.Word("a name"));

        var nodes = new NeededNodes(kinds, [.. names]);
        if (depth > 1)
            parents[^1].Add(nodes);
        else
            needed.AddRange(paths.Select(path => (path, nodes)));
        parents.Add(nodes);
    }

    string[] Templates(string path)
    {
        if (path.Split('.') is not [var table, var column])
            return [path];

        var info = TableInfo.Find($"CSV{table}");
        var texts = info?.FindColumn(column) ?? throw new LineException($"there is no column {path}");
        return [.. info.Rows(tables.Rows).Cast<ICSVTable>().SelectMany(texts.Texts).Distinct()];
    }
}
