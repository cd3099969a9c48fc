using Game.ServerCore.pb;
using Rules;

namespace Server;

partial class HomePlot
{
    /// <summary>Whether walls with a door in them close round so many cells of floor.</summary>
    public bool HasHouse(int least)
    {
        var seen = new HashSet<(int X, int Z)>();
        return floors.Keys.Any(start => seen.Add(start) && IsHouse([start], seen, least));
    }

    /// <summary>Turns the record of a wall so that it names the cell of the closed room whose wall it is.</summary>
    public void TurnIndoors(ProtoHomeBuilding wall)
    {
        var spot = Spot.Of(wall);
        if (IsIndoors(spot) || !IsIndoors(spot.OtherSide))
            return;

        wall.buildPos = spot.OtherSide.CellId;
        wall.buildDir = spot.OtherSide.Side;
    }

    bool IsIndoors(Spot spot) => floors.ContainsKey((spot.X, spot.Z)) && IsHouse([(spot.X, spot.Z)], [(spot.X, spot.Z)], least: 1);

    bool IsHouse(List<(int X, int Z)> room, HashSet<(int X, int Z)> seen, int least)
    {
        var isClosed = true;
        var hasDoor = false;
        for (var i = 0; i < room.Count; i++)
        {
            for (var side = 0; side < Sides; side++)
            {
                var edge = new Spot(room[i].X, room[i].Z, side);
                var next = HomeRules.Across(edge.X, edge.Z, side);
                if (walls.TryGetValue(edge, out var wall))
                    hasDoor |= Model(wall.buildId) is { } model && HomeRules.IsDoor(model);
                else if (!floors.ContainsKey(next))
                    isClosed = false;
                else if (seen.Add(next))
                    room.Add(next);
            }
        }
        return isClosed && hasDoor && room.Count >= least;
    }
}
