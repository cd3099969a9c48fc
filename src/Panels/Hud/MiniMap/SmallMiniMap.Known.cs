using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.MapFarmResourceType;

namespace Zell.UI;

partial class SmallMiniMap
{
    /// <summary>Frames from one look round to the next.</summary>
    const int LookRest = 10;

    /// <summary>Pixels from the middle of the small window to its corners: so far the player sees.</summary>
    static readonly float sight = new Vector2(MiniClipWidth, MiniClipHeight).Length() / 2;

    /// <summary>Maps, and the places there that the player has come by since the game began.</summary>
    static HashSet<(int Map, Vector3 Place)> KnownPlaces => World.Current.Get<HashSet<(int Map, Vector3 Place)>>();

    /// <summary>Out in the valley the large map tells no more than the player can know: what he has come by, and who is near him now.</summary>
    void LookRound(Vector3 player)
    {
        if (Time.Frame % LookRest != 0 || csvData is not { } map || map.iMapType is MapTypes.HomeMap or MapTypes.NpcHomeMap || map.IsMultiPlayerMap())
            return;

        if (FarmResUtil.GetAllRooms().Any(static room => room is { Opened: true, HoldsWater: true }))
            _Border?.ShowDrained();
        foreach (var icon in _AllIcons.Values)
        {
            if (icon.Unit is { } unit and not EngineObject { IsDestroyed: true })
                icon.myRoot.SetActive(!IsShutIn(unit)
                    && (IsKnown(unit, unit.Position.HorizonDistance(player) * PixelRate < sight) || !_WeatherMask.ActiveSelf));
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

    bool IsKnown(IModelUnit unit, bool isNear)
    {
        if (unit is MonsterComponent { IsAlive: true, CProperty.Faction: EFaction.Monster })
            return isNear;

        if (unit is not FarmResUnit { myProperty.CollectType: not (CollectTypeBox or CollectTypeExchangeNPC) })
            return true;

        var place = (csvData!.iMapID, unit.Position);
        if (isNear)
            KnownPlaces.Add(place);
        return KnownPlaces.Contains(place);
    }
}
