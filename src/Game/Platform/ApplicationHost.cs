namespace SDK;

/// <summary>Leads from the engine to the program that hosts it.</summary>
public sealed class ApplicationHost
{
    /// <summary>Null where nothing hosts the game.</summary>
    public IApplicationSide? CurrentActivity { get; set; }
}
