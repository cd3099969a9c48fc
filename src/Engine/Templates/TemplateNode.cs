namespace Engine;

/// <summary>An element of a template file as it was written.</summary>
sealed class TemplateNode(string file, int line, string element)
{
    public string File { get; } = file;

    public int Line { get; } = line;

    public string Element { get; } = element;

    public List<TemplateValue> Values { get; } = [];

    public List<TemplateNode> Children { get; } = [];

    /// <summary>Adds a component to the object in which it stands instead of making an object.</summary>
    public bool IsComponent => char.IsLower(Element[0]);

    public string? Find(string name)
    {
        foreach (var value in Values)
        {
            if (value.Name == name)
                return value.Text;
        }

        return null;
    }

    /// <summary>Puts an attribute in the place of the one with the same name.</summary>
    public void Set(TemplateValue value)
    {
        Values.RemoveAll(known => known.Name == value.Name);
        Values.Add(value);
    }
}

/// <summary>An attribute of an element and where it stands.</summary>
readonly record struct TemplateValue(string Name, string Text, string File, int Line);
