namespace Engine;

public enum PathRequestKind
{
    /// <summary>Somebody waits to walk.</summary>
    Normal,

    /// <summary>Somebody only wants to know the way.</summary>
    Inquiry,
}
