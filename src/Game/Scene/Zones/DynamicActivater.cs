using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Keeps only those of its children active that are near the main player.</summary>
[Element("DynamicActivater")]
public sealed class DynamicActivater : Component
{
    /// <summary>How far the player has to go before the children are looked at again.</summary>
    const float Step = 1;

    [NotCopied] Vector3 mvLastUpdatePos;

    /// <summary>All children count as near, while the camera flies over them.</summary>
    [field: ThreadStatic] public static bool useBirdView { get; set; }

    public float Range { get; set; } = 50;

    protected override void OnFrame()
    {
        if (SceneUnitContainer.MainPlayer is not { } player || player.Position.HorizonDistance(mvLastUpdatePos) <= Step)
            return;

        mvLastUpdatePos = player.Position;
        for (var i = 0; i < Object.ChildCount; i++)
        {
            var child = Object[i];
            var isNear = useBirdView || mvLastUpdatePos.HorizonDistance(child.Transform.Position) <= Range;
            if (isNear != child.ActiveInHierarchy)
                child.SetActive(isNear);
        }
    }
}
