using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class SmallMiniMap
{
    /// <summary>Frames from one look round to the next.</summary>
    const int LookRest = 10;

    /// <summary>No mark tells out in the valley what is in a closed room.</summary>
    void LookIntoRooms()
    {
        if (Time.Frame % LookRest != 0 || csvData is not { } map || map.iMapType is MapTypes.HomeMap or MapTypes.NpcHomeMap || map.IsMultiPlayerMap())
            return;

        if (FarmResUtil.GetAllRooms().Any(static room => room is { Opened: true, HoldsWater: true }))
            _Border?.ShowDrained();
        foreach (var icon in _AllIcons.Values)
        {
            if (icon.Unit is { } unit and not EngineObject { IsDestroyed: true })
                icon.myRoot.SetActive(!IsShutIn(unit));
        }
    }

    /// <summary>A mark is larger than its thing, and would peep out from under the black of a closed room.</summary>
    static bool IsShutIn(IModelUnit unit)
    {
        if (unit is not FarmResUnit)
            return false;

        var rooms = FarmResUtil.GetAllRooms();
        for (var i = 0; i < rooms.Count; i++)
        {
            if (rooms[i] is { Opened: false, IsSeen: false } room && room.RoomBound.Contains(unit.Position))
                return true;
        }

        return false;
    }
}
