using System.Numerics;

namespace Zell.Messages;

/// <summary>A tip that shows at a place.</summary>
public sealed class UITipsData(string message, Vector3 localPos)
{
    public string Message { get; set; } = message;

    public Vector3 LocalPos { get; set; } = localPos;
}
