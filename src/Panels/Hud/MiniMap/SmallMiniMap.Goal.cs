using System.Numerics;
using CSV;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class SmallMiniMap
{
    /// <summary>Pixels from the player at which the mark of a farther place stands while the map is small.</summary>
    const float GoalReach = 78;

    readonly SceneObject goalMark;
    readonly SceneObject taskMark;

    /// <summary>Who the monsters are by their kinds, as far as they have been seen here.</summary>
    readonly Dictionary<int, int> people = [];

    /// <summary>Where the player walks who has chosen a place on the map; null while he doesn't.</summary>
    Vector3? goal;

    /// <summary>Whoever clicks a place on the large map walks there.</summary>
    void OnMapClicked()
    {
        var pointer = Pointer.Current;
        if (csvData is null || pointer.EventCamera is not { } camera)
            return;

        // Whoever is in a hurry knows where to click before the map has grown.
        if (_TweenAnim)
            ExpendFinished();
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
    }

    /// <summary>The nearest of those whom the task wants seen off that the diary shows.</summary>
    Vector3? FindFoe(Vector3 player)
    {
        if (DiaryNeeds.Foe is not (> 0 and var kind))
            return null;

        Vector3? nearest = null;
        foreach (var srl in _UpdateIconList)
        {
            if (_AllIcons[srl].Unit is ICharacterUnit { IsAlive: true, CProperty: MonsterProperty { CsvGenerator: { } row } } unit
                && PersonOf(row) == kind && (nearest is not { } known || unit.Position.HorizonDistance(player) < known.HorizonDistance(player)))
                nearest = unit.Position;
        }

        return nearest;
    }

    /// <summary>Somebody on another shift counts as well.</summary>
    int PersonOf(CSVMonsterGenerator monster)
    {
        if (!people.TryGetValue(monster.iID, out var person))
            people[monster.iID] = person = TableSet.Current.SamePerson(monster);
        return person;
    }

    /// <summary>Marks a place, or the way there.</summary>
    void Point(SceneObject mark, Vector3? at, Vector3 player)
    {
        mark.SetActive(at is not null);
        if (at is not { } place)
            return;

        var here = MiniMapIcon.ToMap(player, _MapCenter, PixelRate);
        var way = MiniMapIcon.ToMap(place, _MapCenter, PixelRate) - here;
        if (!rim.ActiveSelf && way.Length() > GoalReach)
            way = way.Normalized() * GoalReach;
        mark.Transform.LocalPosition = here + way;
        mark.Transform.LocalRotation = Rotation.Euler(0, 0, -_ViewDegree);
    }
}
