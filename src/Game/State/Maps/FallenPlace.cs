using System.Globalization;
using System.Numerics;
using Engine;

namespace Zell.GameData;

/// <summary>A place on the shared maps that have this scene. The device remembers the last one of each player, to the metre.</summary>
public sealed record FallenPlace(string Scene, Vector3 Place)
{
    const char Gap = ' ';

    /// <summary>Null when he hasn't fallen on this device.</summary>
    public static FallenPlace? Recall(long playerId) =>
        Settings.Current.GetText(KeyOf(playerId)).Split(Gap) is [var scene, var east, var north]
        && int.TryParse(east, CultureInfo.InvariantCulture, out var x) && int.TryParse(north, CultureInfo.InvariantCulture, out var z)
            ? new(scene, new Vector3(x, 0, z))
            : null;

    public void Remember(long playerId)
    {
        Settings.Current.Set(KeyOf(playerId), string.Create(CultureInfo.InvariantCulture, $"{Scene}{Gap}{(int)Place.X}{Gap}{(int)Place.Z}"));
        Settings.Current.Save();
    }

    static string KeyOf(long playerId) => $"fallen.{playerId}";
}
