namespace Zell;

/// <summary>Marks a field that is to hold the widget at a path below a panel's root; without a path the root itself.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UIWidgetAttribute(string? widgetName = null) : Attribute
{
    public string? StrWidgetName { get; set; } = widgetName;
}
