using System.Numerics;

namespace Zell.Messages;

/// <summary>Where a dropped item falls.</summary>
public sealed class DropItemFallParam(bool isOn, Vector3 destPos)
{
    public bool isOn { get; set; } = isOn;

    public Vector3 DestPos { get; set; } = destPos;
}
