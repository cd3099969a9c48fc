/*
 * Turns a map row's vehicle text, x#z#angle, into a ground position and an angle, and tells
 * multiplayer maps by their type.
 */
using System.Numerics;
using Zell.Character;

namespace CSV;

partial class CSVMapConfig
{
    /// <summary>Where the player's vehicle stands.</summary>
    public Vector3 VehiclePos { get; private set; }

    /// <summary>The way the vehicle faces, in degrees.</summary>
    public float VehicleAngle { get; private set; }

    public override void PrePostDeserialize(TableSet tables)
    {
        if (sVehiclePosAndRota == "")
            return;

        // Parts after the third are ignored; with fewer, the error is reported and both properties
        // keep their zero defaults.
        if (sVehiclePosAndRota.Split('#') is not [var x, var z, var angle, ..])
        {
            tables.ReportError($"地图表-ID{iMapID}   sVehiclePosAndRota 配置出错");
            return;
        }
        VehiclePos = new(Numbers.ToFloat(x), 0, Numbers.ToFloat(z));
        VehicleAngle = Numbers.ToFloat(angle);
    }

    public bool IsMultiPlayerMap() => iMapType is 7 or 8 or 9;
}
