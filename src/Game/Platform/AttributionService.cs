using Engine;

namespace SDK;

/// <summary>Takes reports on where players come from and what they pay.</summary>
public sealed class AttributionService : ServiceLog
{
    public static AttributionService Current => World.Current.Get<AttributionService>();

    public string UserId { get; set; } = "";

    public string Channel { get; set; } = "";

    public string AccountId { get; set; } = "";

    public void Report(string name, Dictionary<string, object> values) => Keep(new(name, values));
}
