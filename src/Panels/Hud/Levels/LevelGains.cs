using CSV;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Finds what a level brings.</summary>
static class LevelGains
{
    /// <summary>The maps that stay for good, and that no other panel tells of.</summary>
    static readonly int[] places = [MapTypes.ResMap, MapTypes.BattleMap, MapTypes.TeamMap];

    static LocalData Tables => LocalData.Instance;

    public static IEnumerable<LevelGain> Blueprints(int level) =>
        from drawing in Tables.Level2Drawing.GetValueOrDefault(level) ?? []
        where drawing.iReceiveWay < 1
        select new LevelGain(drawing.sDrawingName, drawing.sIcon, drawing.iDrawingID);

    /// <summary>Where the player may go from now on, and whether one more companion may go with him.</summary>
    public static IEnumerable<LevelGain> Places(int level)
    {
        foreach (var map in Tables.MapConfig.Values)
        {
            if (map.iOpenLv == level && places.Contains(map.iMapType))
                yield return new LevelGain(NameOf(map), map.sMapIconPath);
        }

        foreach (var place in Tables.HeroTeamPosUnlock.Values)
        {
            if (place.iUnlockLV == level)
                yield return new LevelGain(Tables.GetString("txt_level_companion"), FaceOf(place.iID));
        }
    }

    /// <summary>With the vehicle that the player still lacks for the way.</summary>
    static string NameOf(CSVMapConfig map) =>
        DiaryNeeds.VehicleTo(map) is > 0 and var vehicle ? Tables.Format($"txt_level_by_{vehicle}", map.sMapName) : map.sMapName;

    static string FaceOf(int hero) => Tables.HeroInfos.GetValueOrDefault(hero)?.sHeadIconPath ?? "sign/person";
}
