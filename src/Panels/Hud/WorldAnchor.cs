using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Puts pieces of the interface over things of the world.</summary>
static class WorldAnchor
{
    /// <summary>Moves a piece over a place of the world; false when nobody looks that way.</summary>
    public static bool Place(SceneObject piece, Vector3 place, Camera? uiCamera)
    {
        if (Camera.Main is not { } main || uiCamera.Missing())
            return false;

        var seen = main.ToViewport(place);
        if (seen.Z <= 0)
            return false;

        piece.Transform.Position = uiCamera.FromViewport(seen) with { Z = 0 };
        return true;
    }
}
