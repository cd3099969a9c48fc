namespace Zell.Messages;

/// <summary>An explanation with its title.</summary>
public sealed class PublishDescData(string title, string desc)
{
    public string Title { get; set; } = title;

    public string Desc { get; set; } = desc;
}
