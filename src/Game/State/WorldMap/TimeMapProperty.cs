using Engine;

namespace Zell.GameData;

/// <summary>Counts down until a map is full again.</summary>
public sealed class TimeMapProperty(int mapId, int timeleft)
{
    readonly double mfDataUpdateTime = Time.Real;
    readonly float mfTimeLeft = timeleft;

    public int MapId { get; } = mapId;

    public int TimeLeft => (int)Math.Ceiling(Math.Max(0, mfTimeLeft - (Time.Real - mfDataUpdateTime)));
}
