using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.UI;

/// <summary>
/// Puts pieces of the interface over things of the world. Whoever owns a piece places it in each frame; it is placed once more when units
/// and camera have moved, so that it never trails.
/// </summary>
[StepOrder(1000)]
public sealed class WorldAnchor : ComponentSingleton<WorldAnchor>
{
    readonly List<Anchored> placed = [];

    /// <summary>Moves a piece over a place of the world; false when nobody looks that way.</summary>
    public static bool Place(SceneObject piece, Vector3 place, Camera? uiCamera) => Place(new Anchored(piece, null, place, uiCamera));

    /// <summary>The same for a place at a height over a unit.</summary>
    public static bool Place(SceneObject piece, ISceneUnit unit, float height, Camera? uiCamera) =>
        Place(new Anchored(piece, unit, Vector3.UnitY * height, uiCamera));

    /// <summary>Shows a piece over a unit, and hides it when there is no unit or it is behind the camera.</summary>
    public static void Follow(SceneObject piece, ISceneUnit? unit, float height, Camera? uiCamera) =>
        piece.SetActive(unit is not null && Place(piece, unit, height, uiCamera));

    protected override void OnLateFrame()
    {
        foreach (var anchored in placed)
            anchored.Project();
        placed.Clear();
    }

    static bool Place(Anchored anchored)
    {
        if (!anchored.Project())
            return false;

        Instance.placed.Add(anchored);
        return true;
    }

    readonly record struct Anchored(SceneObject Piece, ISceneUnit? Unit, Vector3 Offset, Camera? UICamera)
    {
        public bool Project()
        {
            if (Camera.Main is not { } main || UICamera.Missing() || Piece.Missing() || Unit is EngineObject { IsDestroyed: true })
                return false;

            var seen = main.ToViewport((Unit?.Position ?? default) + Offset);
            if (seen.Z <= 0)
                return false;

            Piece.Transform.Position = UICamera.FromViewport(seen) with { Z = 0 };
            return true;
        }
    }
}
