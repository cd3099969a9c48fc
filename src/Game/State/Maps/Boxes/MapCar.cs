/*
 * Keeps a vehicle's luggage as a map box that has no place or reach of its own until UpdateCenter
 * sets them.
 */
using System.Numerics;
using CSV;

namespace Zell.GameData;

/// <summary>The luggage of the player's vehicle.</summary>
public sealed class MapCar(long resSrl, int maxCount) : NetFarmInMapBox(Vector3.Zero, 0, resSrl, maxCount)
{
    public CSVHomeBuildModel? ModleData { get; set; }

    public override bool IsReady => true;

    public void UpdateCenter(Vector3 c, float r)
    {
        Center = c;
        Radius = r;
    }
}
