namespace Server;

/// <summary>Gives a part of a saved game its key. The key stays when the class is renamed.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SavedAttribute(string key) : Attribute
{
    public string Key { get; } = key;
}
