namespace SDK;

/// <summary>Something that the game has told an outside service.</summary>
public sealed record ServiceEvent(string Name, IReadOnlyDictionary<string, object> Values);

/// <summary>Stands where an outside service would: it keeps the newest of what it is told, and nothing leaves the machine.</summary>
public abstract class ServiceLog
{
    const int Kept = 200;

    readonly List<ServiceEvent> events = [];

    public IReadOnlyList<ServiceEvent> Events => events;

    /// <summary>The key that it was started with; null before.</summary>
    public string? AppId { get; set; }

    protected void Keep(ServiceEvent told)
    {
        if (events.Count == Kept)
            events.RemoveAt(0);
        events.Add(told);
    }

    protected void Forget(ServiceEvent told) => events.Remove(told);
}
