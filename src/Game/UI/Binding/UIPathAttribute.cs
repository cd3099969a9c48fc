namespace Zell;

/// <summary>Names the template of a panel.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UIPathAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
