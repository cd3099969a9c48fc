using System.Numerics;
using Engine;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>The view while one builds. It rests while the player points, so that his next click lands where he aims.</summary>
static class BuildingView
{
    /// <summary>How far a place that was too near a rim comes in, as a share of the picture: what is built beside it needs no new move.</summary>
    const float StepIn = 0.12f;

    /// <summary>The width of the panel that tells about a new building and half a cell, in units of the interface.</summary>
    const float PanelWidth = 430;

    /// <summary>The width of the notes in the upper left corner, in the same units, and what lies below them of the picture's height.</summary>
    const float NotesWidth = 420, BelowNotes = 0.8f;

    const float ScreenHeight = 720;

    /// <summary>
    /// How much further down something is shown that stands already, as a share of the picture's height: it is looked for, and notes lie above.
    /// </summary>
    const float FromNotes = 0.1f;

    /// <summary>
    /// How far from the middle of the plot the view begins at most, in metres: from there on, half of it would show what lies outside.
    /// </summary>
    const float FarthestStart = HomeCell.GroundMaxX * HomeCell.CellSize / 2 - 5;

    /// <summary>The part of the picture between its rims and the row of buildings. To the right it ends at the panel.</summary>
    const float Highest = 0.95f;
    static readonly Vector2 Low = new(0.05f, 0.27f);

    /// <summary>
    /// Begins over the plot when the player stands at its edge, and with what is around him in the middle of what the panel about a building leaves
    /// free.
    /// </summary>
    public static void Begin()
    {
        if (CameraDriven.Main is not { } rig || Camera.Main is not { } camera)
            return;

        var limit = new Vector3(FarthestStart);
        Post(CameraMsg.MsgCode.LockViewMove, (Vector3.Clamp(rig.LookAtPos, -limit, limit) - WayToFree(rig, camera) - rig.LookAtPos) with { Y = 0 });
    }

    /// <summary>The middle of what the panel leaves free.</summary>
    public static Vector3 FreeMiddle =>
        CameraDriven.Main is { } rig && Camera.Main is { } camera ? rig.LookAtPos + WayToFree(rig, camera) : Vector3.Zero;

    /// <summary>From the middle of the view to that.</summary>
    static Vector3 WayToFree(CameraDriven rig, Camera camera)
    {
        const float Middle = 0.5f;
        var place = rig.LookAtPos;
        var height = camera.ToViewport(place).Y;
        return GroundAt(camera, new Vector2(Middle - PanelWidth / 2 / ScreenHeight / Screen.Current.Aspect, height), place.Y)
            - GroundAt(camera, new Vector2(Middle, height), place.Y);
    }

    /// <summary>Lets the view glide to where something new is offered, if that lies too near a rim or under the panel that tells about it.</summary>
    public static void Show(Vector3 place)
    {
        if (CameraDriven.Main is { } rig && FindSeen(place) is { } there)
            Post(CameraMsg.MsgCode.LockViewMove2, rig.LookAtPos + place - there);
    }

    /// <summary>Ends such a glide where it is.</summary>
    public static void Stay()
    {
        if (CameraDriven.Main is { } rig)
            Post(CameraMsg.MsgCode.LockViewMove2, rig.LookAtPos - rig.WayLeft);
    }

    /// <summary>Lets the view glide to what stands already, if it lies too near a rim.</summary>
    public static void LeadTo(Vector3 place)
    {
        if (CameraDriven.Main is { } rig && FindSeen(place, FromNotes) is { } there)
            Post(CameraMsg.MsgCode.LockViewMove2, rig.LookAtPos + place - there);
    }

    /// <summary>Whether something new can be offered in a place without a move of the view.</summary>
    public static bool IsWellSeen(Vector3 place) => FindSeen(place) is null;

    /// <summary>Whether a place lies outside the picture, or under the row of buildings.</summary>
    public static bool IsCovered(Vector3 place) => CameraDriven.Main is { } rig && Camera.Main?.ToViewport(place - rig.WayLeft) is { } seen
        && (seen.X is < 0 or > 1 || seen.Y < Low.Y || seen.Y > 1);

    /// <summary>A place itself or, when it isn't well seen, one that is.</summary>
    public static Vector3 InSight(Vector3 place) => FindSeen(place) ?? place;

    /// <summary>The well seen place that is nearest to one on the picture; null when that is well seen itself.</summary>
    /// <param name="lower">What is to stay free above, as a share of the picture's height.</param>
    static Vector3? FindSeen(Vector3 place, float lower = 0)
    {
        if (CameraDriven.Main is not { } rig || Camera.Main is not { } camera
            || Turn(camera.ToViewport(place - rig.WayLeft), lower) is not { } wanted)
            return null;

        return GroundAt(camera, wanted, place.Y) + rig.WayLeft;
    }

    /// <summary>The place of some height that lies under a point of the picture.</summary>
    static Vector3 GroundAt(Camera camera, Vector2 point, float height)
    {
        var eye = camera.Transform.Position;
        var ahead = camera.FromViewport(new Vector3(point, 1)) - eye;
        return eye + ahead * ((height - eye.Y) / ahead.Y);
    }

    /// <summary>Where in the picture a place should come to stand; null where it is well seen.</summary>
    static Vector2? Turn(Vector3 seen, float lower)
    {
        var high = new Vector2(1 - PanelWidth / ScreenHeight / Screen.Current.Aspect, Highest - lower);
        var place = new Vector2(seen.X, seen.Y);
        if (place.X < NotesWidth / ScreenHeight / Screen.Current.Aspect)
            high.Y = BelowNotes;
        if (Vector2.Clamp(place, Low, high) == place)
            return null;

        return Vector2.Clamp(place, Low + new Vector2(StepIn), high - new Vector2(StepIn));
    }
}
