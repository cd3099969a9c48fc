using Engine;

namespace Zell.Scene;

/// <summary>Holds the markers of a clan's event in its scene. In play it only hides.</summary>
[Element("ClanEventExporter")]
public sealed class ClanEventExporter : Component
{
    public Transform? MonsterWave { get; set; }

    public Transform? BuildSlots { get; set; }

    /// <summary>The markers travel with the scene, so there is nothing to write.</summary>
    public void EditorData()
    {
    }

    protected override void OnCreated() => Object.SetActive(false);
}
