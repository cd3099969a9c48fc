using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>
/// Lets ways through a stranger's home lead round whatever hurts there. Nobody who clicks on a far place means the trap before it; whoever steers
/// has to look out himself.
/// </summary>
sealed class SnareCost() : DiagonalMoveCost(StepCost)
{
    /// <summary>What a metre costs, and a step onto dangerous ground, for each metre by which it lies deeper in it.</summary>
    const int StepCost = 10, Danger = 900;

    /// <summary>Metres around the square of a trap within which it snaps, and beside that of a fence that it takes not to brush it.</summary>
    const float Reach = 1.4f, Berth = 0.25f;

    /// <summary>The squares in which somebody is hurt, and the frame in which they were looked up.</summary>
    readonly List<Bounds> snares = [];
    int lookedUp = -1;

    public override int GetMoveCost(GridCell current, GridCell other) => base.GetMoveCost(current, other) + DangerAt(other.Position);

    int DangerAt(Vector3 place)
    {
        if (lookedUp != Time.Frame)
            LookUp();
        var most = 0;
        foreach (var snare in snares)
        {
            var aside = Vector3.Abs(place - snare.Center);
            var depth = snare.Extents.X - MathF.Max(aside.X, aside.Z);
            if (depth > 0)
                most = Math.Max(most, Danger * (int)MathF.Ceiling(depth));
        }

        return most;
    }

    void LookUp()
    {
        lookedUp = Time.Frame;
        snares.Clear();
        foreach (var building in HomeSceneContainer.NetBuildings.Values)
        {
            var reach = building.BuildInfo switch
            {
                NetHomeBuildTrap { IsBroken: false } or NetHomeBuildMine => Reach,
                NetHomeBuildFence { IsBroken: false } => Berth,
                _ => float.NaN,
            };
            if (!float.IsNaN(reach))
                snares.Add(new Bounds(building.Center with { Y = 0 }, new Vector3(HomeCell.CellSize / 2 + reach)));
        }
    }
}
