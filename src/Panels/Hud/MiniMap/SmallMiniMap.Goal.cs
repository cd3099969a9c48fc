using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

partial class SmallMiniMap
{
    /// <summary>Pixels from the player at which the mark of a farther place stands while the map is small.</summary>
    const float GoalReach = 78;

    readonly SceneObject goalMark;

    /// <summary>Where the player walks who has chosen a place on the map; null while he doesn't.</summary>
    Vector3? goal;

    /// <summary>Whoever clicks a place on the large map walks there.</summary>
    void OnMapClicked()
    {
        var pointer = Pointer.Current;
        if (_TweenAnim || csvData is null || pointer.EventCamera is not { } camera)
            return;

        var point = camera.FromScreen(new Vector3(pointer.LastPosition, 0)) with { Z = BgCenter.Position.Z };
        var fromMiddle = Vector3.Abs(BgCenter.ToLocal(point));
        if (fromMiddle.X > draggedSize.X / 2 || fromMiddle.Y > draggedSize.Y / 2)
            return;

        var place = Layer.Transform.ToLocal(point) / PixelRate;
        Post(UIMsg.MsgCode.WalkToPlace, _MapCenter + new Vector3(place.X, 0, place.Y));
    }

    /// <summary>He sets out, so he wants to see where he goes.</summary>
    void OnWalkGoalChanged(Vector3? place)
    {
        if (goal is null && place is not null)
            OnRecoverMiniMapClick();
        goal = place;
        goalMark.SetActive(place is not null);
    }

    void ShowGoal(Vector3 player)
    {
        if (goal is not { } place)
            return;

        var here = MiniMapIcon.ToMap(player, _MapCenter, PixelRate);
        var way = MiniMapIcon.ToMap(place, _MapCenter, PixelRate) - here;
        if (!rim.ActiveSelf && way.Length() > GoalReach)
            way = way.Normalized() * GoalReach;
        goalMark.Transform.LocalPosition = here + way;
        goalMark.Transform.LocalRotation = Rotation.Euler(0, 0, -_ViewDegree);
    }
}
