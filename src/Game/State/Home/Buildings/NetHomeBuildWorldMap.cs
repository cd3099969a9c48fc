using CSV;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>The radio. It opens the global map by standing in the home, and tells so when it is used.</summary>
public sealed class NetHomeBuildWorldMap(long srl, CSVHomeBuildModel model, int cellId, int ori) : NetHomeBuild(srl, model, cellId, ori)
{
    public override void StartInteract()
    {
        base.StartInteract();
        if (!IsInOwnHome)
            return;

        var tables = LocalData.Instance;
        var open = tables.SyncMapInfo.Values.Where(static map => map.IsOpen())
            .Select(map => tables.MapConfig.GetValueOrDefault(map.Raw.iMapID))
            .Where(static map => map?.iMapType == MapTypes.FieldSyncMap)
            .Select(map => tables.LanguageParseData.GetStringFromNowLanguage(map!.sMapName));
        ShowTip("txt_radio_tells", string.Join(", ", open));
    }
}
