namespace Engine;

/// <summary>A template as written, the parameters it takes when it is used as a piece of others, and what was built from it.</summary>
sealed class TemplateSource
{
    public TemplateSource(string path, TemplateNode node)
    {
        Path = path;
        Node = node;
        Collect(node);
    }

    public string Path { get; }

    public TemplateNode Node { get; }

    public HashSet<string> Parameters { get; } = [];

    /// <summary>The parameters without which the template can't be built.</summary>
    public HashSet<string> Required { get; } = [];

    public Template? Built { get; set; }

    void Collect(TemplateNode node)
    {
        foreach (var value in node.Values)
            TemplateScope.Collect(value.Text, Parameters, Required);
        foreach (var child in node.Children)
            Collect(child);
    }
}
