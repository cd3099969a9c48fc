using Engine;

namespace Zell.GameData;

/// <summary>Counts down until a map is full again, and knows how many of its boxes the player has left.</summary>
public sealed class TimeMapProperty(int mapId, int timeleft, int boxes = 0, int boxesLeft = 0)
{
    readonly double mfDataUpdateTime = Time.Real;
    readonly float mfTimeLeft = timeleft;

    public int MapId { get; } = mapId;

    public int Boxes { get; } = boxes;

    public int BoxesLeft { get; } = boxesLeft;

    public bool IsEmptied => Boxes > 0 && BoxesLeft == 0;

    public int TimeLeft => (int)Math.Ceiling(Math.Max(0, mfTimeLeft - (Time.Real - mfDataUpdateTime)));
}
