namespace SDK;

/// <summary>What the system lets the game do. On a desktop it needs no permissions.</summary>
public sealed class Permissions
{
    public Func<string, bool> Has { get; set; } = _ => true;

    public Action<string> Ask { get; set; } = _ => { };
}
