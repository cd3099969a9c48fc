/*
 * Looks at intervals for a shared map that is open and shows it on one badge. OnUpdate gathers
 * frame time; when a turn is due, ChangeNameAndTime tries the map in _CurOpenMapId, and only if
 * that fails is CSVSyncMap searched for another. A tap posts the same id, so it speaks of the map
 * on the badge.
 */
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Names the shared map that is open now, and for how long. A tap tells more about it.</summary>
public sealed class SyncMapOpenController : INUICtrl
{
    const string BadRow = "CSVSyncMap地图数据出现错误";

    readonly Badge _SyncMapOpen;
    /// <summary>
    /// Starts full, so the first frame that adds time looks at once instead of after five seconds.
    /// </summary>
    float _PromptSyncMapDelta = Badge.Interval;
    int _CurOpenMapId;

    public SyncMapOpenController(SceneObject grid)
    {
        _SyncMapOpen = new Badge(grid, "SyncMapOpen", "Bg");
        _SyncMapOpen.Ground.Clicked = OnSyncMapPromptClick;
    }

    static NetData State => NetData.Instance;

    static LocalData Tables => LocalData.Instance;

    public void OnUpdate() => UpdateSyncMapOpenState();

    public void UpdateSyncMapOpenState()
    {
        if (State.MyHomeData is { EnterGlobalMap: false } || State.MainPlayerData is { IsSyncMap: true })
            return;

        _PromptSyncMapDelta += Time.Delta;
        if (_PromptSyncMapDelta <= Badge.Interval)
            return;

        // Subtracting keeps the surplus: 5.02 leaves 0.02, so the turns don't drift.
        _PromptSyncMapDelta -= Badge.Interval;
        if (_CurOpenMapId > 0 && ChangeNameAndTime())
            return;

        var open = CSVSyncMap.DataList.Find(IsOpen);
        _CurOpenMapId = open?.iMapID ?? 0;
        var isShown = open is not null && ChangeNameAndTime();
        if (isShown)
            _SyncMapOpen.Icon.Picture = ResourceManager.Instance.UIAsset?.GetSprite(open!.sGlobalMapIconPath);
        // Set only on a change, because the setter also lays out the whole grid again.
        if (isShown != _SyncMapOpen.IsShown)
            _SyncMapOpen.IsShown = isShown;
    }

    public void OnSyncMapPromptClick()
    {
        if (_CurOpenMapId > 0 && State.MyHomeData is { EnterGlobalMap: true }
            && State.MainPlayerData is { IsNearDeathState: false, IsSyncMap: false, IsNpcHome: false })
            Post(UIMsg.MsgCode.PromtSyncMapOpen, _CurOpenMapId);
    }

    /// <summary>Whether the player can go there now. Nobody is invited to where he doesn't know the way yet.</summary>
    static bool IsOpen(CSVSyncMap row)
    {
        // If the map's row or the player is missing, the comparison with null is false and the
        // level bars nothing.
        if (Tables.MapConfig.GetValueOrDefault(row.iMapID)?.iOpenLv > State.MainPlayerData?.Level)
            return false;
        if (Tables.SyncMapInfo.TryGetValue(row.iMapID, out var hours))
            return hours.IsOpen();

        MyLog.LogError(BadRow);
        return false;
    }

    /// <summary>Answers whether the map is still open.</summary>
    bool ChangeNameAndTime()
    {
        if (!Tables.SyncMapInfo.TryGetValue(_CurOpenMapId, out var hours))
            MyLog.LogError($"{BadRow}={_CurOpenMapId}");
        if (hours?.GetCurActivityPeriod() is not { } period)
            return false;

        var name = Tables.MapConfig.GetValueOrDefault(_CurOpenMapId)?.sMapName ?? "";
        _SyncMapOpen.Turn(name, period.TimeLeft, period.TimeLeftPercent);
        _SyncMapOpen.Hint(name, Tables.Format(period.IsAllDay ? "txt_shared_map_always" : "txt_shared_map_shuts", Badge.TimeOf(period.TimeLeft)));
        return true;
    }
}
