namespace Engine;

/// <summary>
/// Holds template files and builds the templates in them when they are first asked for. Paths are found whatever their case.
/// </summary>
public sealed class TemplateLibrary(ITemplateAssets assets, ElementKinds kinds)
{
    readonly Dictionary<string, TemplateSource> sources = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, TemplateNode> styles = [];
    readonly List<TemplateError> errors = [];

    /// <summary>The mistakes found so far.</summary>
    public IReadOnlyList<TemplateError> Errors => errors;

    public IEnumerable<string> Paths => sources.Keys;

    /// <summary>Elements and assets that aren't known are no mistakes, as where only a part of the game is at hand.</summary>
    public bool IsPartial { get; init; }

    internal ElementKinds Kinds => kinds;

    internal ITemplateAssets Assets => assets;

    /// <summary>Takes the styles and templates of a file. Where they use each other, the order of the files doesn't matter.</summary>
    public void Add(string file, string text)
    {
        foreach (var node in TemplateFile.Read(file, text, errors))
        {
            var isStyle = node.Element == "style";
            var name = node.Find(isStyle ? "n" : "path");
            if (string.IsNullOrEmpty(name))
                errors.Add(new TemplateError(file, node.Line, isStyle ? "The style has no name n" : $"The {node.Element} has no path"));
            else if (isStyle ? !styles.TryAdd(name, node) : !sources.TryAdd(name, new TemplateSource(name, node)))
                errors.Add(new TemplateError(file, node.Line, $"There are two of \"{name}\""));
        }
    }

    /// <summary>The template at a path, or null. Mistakes in it are logged, and what stands right is built.</summary>
    public Template? Find(string path)
    {
        if (!sources.TryGetValue(path, out var source))
            return null;

        if (source.Built.Missing())
        {
            var known = errors.Count;
            source.Built = Build(source);
            for (; known < errors.Count; known++)
                Log.Error(errors[known].ToString());
        }

        return source.Built;
    }

    /// <summary>Builds everything once and returns all mistakes.</summary>
    public IReadOnlyList<TemplateError> Check()
    {
        foreach (var source in sources.Values)
        {
            if (source.Required.Count == 0)
                source.Built = Build(source);
        }

        foreach (var style in styles.Values)
            CheckStyle(style);
        return [.. errors.Distinct().OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line)];
    }

    /// <summary>The text of a template file that holds one template alone, with its pieces and styles put in.</summary>
    public string Write(string path)
    {
        var source = Source(path) ?? throw new ArgumentException($"There is no template \"{path}\".");
        return TemplateFile.Write(source.Path, Expand(source));
    }

    /// <summary>Tells something that is wrong with a template as a whole.</summary>
    public TemplateError MistakeIn(string path, string text) => Source(path)?.Node is { } node
        ? new TemplateError(node.File, node.Line, text)
        : throw new ArgumentException($"There is no template \"{path}\".");

    internal TemplateSource? Source(string path) => sources.GetValueOrDefault(path);

    internal TemplateNode? Style(string name) => styles.GetValueOrDefault(name);

    Template Build(TemplateSource source)
    {
        var name = source.Path[(source.Path.LastIndexOf('/') + 1)..];
        return new Template(new TemplateBuilder(this, errors).Build(Expand(source), name));
    }

    TemplateNode Expand(TemplateSource source) => new TemplateExpander(this, errors).Expand(source.Node);

    /// <summary>An element takes from a style what it can use, so a misspelt name shows only here.</summary>
    void CheckStyle(TemplateNode style)
    {
        foreach (var value in style.Values)
        {
            var isOwn = value.Name == "base" || TemplateBuilder.IsOwn(value.Name);
            if (!isOwn && !IsPartial && !kinds.All.Any(kind => kind.Find(value.Name) is not null))
                errors.Add(new TemplateError(value.File, value.Line, $"No element has \"{value.Name}\""));
        }
    }
}
