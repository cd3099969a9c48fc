using Engine;

namespace Zell.Scene;

/// <summary>A designer's note on a place of a map. It does nothing while the game runs.</summary>
[Element("MapTipsTrigger")]
public sealed class MapTipsTrigger : Component
{
    public enum TipType
    {
        Zone = 0,
        BossWaring = 1,
    }

    public TipType useType { get; set; }

    /// <summary>The key of a text.</summary>
    public string zoneNameId { get; set; } = "";
}
