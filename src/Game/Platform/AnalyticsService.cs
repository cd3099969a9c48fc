using Engine;

namespace SDK;

/// <summary>Takes events, and adds to each what all of them share and how long it took.</summary>
public sealed class AnalyticsService : ServiceLog
{
    public const string Duration = "#duration";
    public const string EventId = "#event_id";

    readonly Dictionary<string, double> begun = [];
    readonly HashSet<string> firsts = [];

    public static AnalyticsService Current => World.Current.Get<AnalyticsService>();

    public string ServerUrl { get; set; } = "";

    /// <summary>How far the game server's clock is ahead of the device's.</summary>
    public TimeSpan ClockOffset { get; set; }

    public Dictionary<string, object> Shared { get; set; } = [];

    /// <summary>Asked anew for each event.</summary>
    public Func<Dictionary<string, object>>? Dynamic { get; set; }

    public void Begin(string name) => begun[name] = Time.Real;

    public void Track(string name, IEnumerable<KeyValuePair<string, object>> own)
    {
        var values = new Dictionary<string, object>(Shared);
        foreach (var (key, value) in (Dynamic?.Invoke() ?? []).Concat(own))
            values[key] = value;
        if (begun.Remove(name, out var start))
            values[Duration] = Time.Real - start;
        Keep(new(name, values));
    }

    public void TrackFirst(string name, Dictionary<string, object> own)
    {
        if (firsts.Add(name))
            Track(name, own);
    }

    /// <summary>Takes the place of the event with the same id.</summary>
    /// <param name="merges">Whether its values stay where there are no new ones.</param>
    public void TrackAgain(string name, Dictionary<string, object> own, string id, bool merges)
    {
        var before = Events.FirstOrDefault(told => told.Name == name && Equals(told.Values.GetValueOrDefault(EventId), id));
        if (before is not null)
            Forget(before);
        Track(name, [.. merges && before is not null ? before.Values : new Dictionary<string, object>(), .. own, new(EventId, id)]);
    }
}
