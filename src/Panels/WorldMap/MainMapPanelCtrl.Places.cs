using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Zell.UI;

partial class MainMapPanelCtrl
{
    const float TapReach = 1000;

    /// <summary>Seconds between two looks at whether a shared map has opened.</summary>
    const float SyncMapCheckTime = 5;

    /// <summary>So many seconds after its hours have begun, a shared map is no news any more.</summary>
    const int NewsTime = 3600;

    /// <summary>Seconds, and pixels, within which a second click on a place means the way there.</summary>
    const double DoubleClickTime = 0.4;
    const float DoubleClickReach = 10;

    readonly SceneObject _CellList;
    readonly Dictionary<int, MapCellCtrl> _MapCellList = [];
    readonly Dictionary<int, MapCellCtrl> _DeadMapCellList = [];
    BaseMapInfoCtrl? _MapInfoCtrl;
    float _PromptSyncMapDelta = SyncMapCheckTime;
    int CurSyncMapId;

    /// <summary>Where and when the player has clicked on the map.</summary>
    (Vector2 Pixel, double Time) clicked;

    /// <summary>Marks a place where the player's late self walks.</summary>
    public void AddDeadMapCell(MainMapUnit? unit)
    {
        if (unit.Missing() || unit.MapData is not { } map || Player?.RoleZombieMapIdLst.Contains(map.iMapID) != true)
            return;

        RemoveDeadMapCell(map.iMapID);
        AddCtrl(_DeadMapCellList[map.iMapID] = new MapCellDead(_CellList, mUICam, map, unit.Srl));
    }

    public void AddDeadMapCell(int mapUSrl) => AddDeadMapCell(SceneUnitContainer.GetUnit<MainMapUnit>(mapUSrl));

    public void RemoveDeadMapCell(int mapID) => Remove(_DeadMapCellList, mapID);

    public void ClearAllDeadMapCell() => _DeadMapCellList.Keys.ToList().ForEach(RemoveDeadMapCell);

    public void RemoveMapcell(int mapId) => Remove(_MapCellList, mapId);

    /// <summary>Gives the places that have just appeared their signs.</summary>
    public void CreateRandomMapCell()
    {
        foreach (var mapId in MainMapSceneContainer.AllMapUnits.Keys)
        {
            if (!_MapCellList.ContainsKey(mapId) && MainMapSceneContainer.UnitOf(mapId) is { } unit)
                AddCell(unit, MapTypes.LimitTimeMap);
        }
    }

    /// <summary>Opens what is known about a place, in the pop-up of its kind.</summary>
    public void SwitchMapInfo(CSVMapConfig mapData, MapCellCtrl map)
    {
        CloseMapInfo();
        if (mapData.iMapType == MapTypes.FieldSyncMap)
        {
            if (NetData.Instance.MyHomeData is { EnterGlobalMap: true })
                new GlobalMapInfoCtrl(_UIRoot).OpenGlobalMapInfo(mapData.iMapID);
            else
                Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.RadioItemId);
            return;
        }

        _MapInfoCtrl = mapData.iMapType switch
        {
            MapTypes.HomeMap or MapTypes.ResMap or MapTypes.LimitTimeMap => new NormalMapInfoCtrl(_UIRoot),
            MapTypes.BattleMap => new BattleMapInfoCtrl(_UIRoot),
            MapTypes.TeamMap => new TeamMapInfoCtrl(_UIRoot),
            MapTypes.NpcHomeMap when NetData.Instance.RobMap.GetInfo(mapData.iMapID) is { TimeLeft: > 0 } home =>
                home.HasRobbed ? new MapInfoRobbedCtrl(_UIRoot) : new MapInfoRubFriendCtrl(_UIRoot),
            MapTypes.NpcHomeMap when BaseMapInfoCtrl.IsClosed(mapData) => new NormalMapInfoCtrl(_UIRoot),
            _ => null,
        };
        _MapInfoCtrl?.OpenMapInfo(mapData, map);
        if (NetData.Instance.MainPlayerData is { MyMountId: var vehicle } player)
            _MapInfoCtrl?.ChooseVehicle(vehicle, player.IsHome);
    }

    /// <summary>
    /// Offers a player who has a radio the way back after a lost link, or tells him that a shared map has just opened. It waits until he has nothing
    /// else before him.
    /// </summary>
    public void UpdateSyncMapOpenState()
    {
        if (Walk is not { state: not NetPlayerMapState.Walking } walk || NetData.Instance.MyHomeData is not { EnterGlobalMap: true }
            || _MapInfoCtrl is not null || Voices.Current.IsHeard(Voice.Panel))
            return;

        if (!walk.IsWayBackOffered && LocalData.Instance.SyncMapInfo.GetValueOrDefault(walk.LostMapId)?.IsOpen() == true)
        {
            walk.IsWayBackOffered = true;
            Post(UIMsg.MsgCode.PromtSyncMapOpen, walk.LostMapId);
            return;
        }

        _PromptSyncMapDelta += Time.Delta;
        if (_PromptSyncMapDelta <= SyncMapCheckTime)
            return;

        _PromptSyncMapDelta -= SyncMapCheckTime;
        if (CurSyncMapId == 0)
        {
            AnnounceSyncMap();
            return;
        }

        var announced = LocalData.Instance.SyncMapInfo.GetValueOrDefault(CurSyncMapId);
        announced?.CheckActivityPeriodPrompt(World.Current.Clock.LocalNow);
        if (announced?.IsOpen() != true)
            CurSyncMapId = 0;
    }

    void OnMapBgDrag(Vector2 delta)
    {
        LookElsewhere();
        if (Camera.Main is { } camera)
            camera.Transform.Position = MapPanelCtrl.CameraSetting.Drag(camera.Transform.Position, delta / TooltipPlace.Scale);
    }

    /// <summary>
    /// A place's sign floats before the place behind it, and is meant first. Of two places, the one whose middle is nearer to the pointer is.
    /// </summary>
    void OnMapBgClicked()
    {
        if (Camera.Main is not { } camera)
            return;

        var pixel = Pointer.Current.LastPosition;
        var isSecond = IsSecondClick(pixel);
        clicked = (pixel, Time.Real);
        var hits = new List<RayHit>();
        Physics.Current.CastAll(camera.RayThrough(pixel), hits, TapReach, Layers.Mask(MainMapUnit.LayerName));
        var place = hits.Select(hit => hit.Object.GetAbove<MainMapUnit>()).OfType<MainMapUnit>()
            .MinBy(unit => Vector2.Distance(unit.ScreenPos.AsVector2(), pixel));
        var signed = _MapCellList.FirstOrDefault(cell => cell.Value.IsSignAt(pixel)).Key;
        if ((MainMapSceneContainer.UnitOf(signed) ?? place)?.MapData is not { } map)
            return;

        if (isSecond && map.iMapID == CurMapId && Walk is { state: not NetPlayerMapState.Walking }
            && _MapCellList.TryGetValue(CurMapId, out var here))
            GoIn(here);
        else
            OfferWay(map);
    }

    bool IsSecondClick(Vector2 pixel) =>
        Time.Real - clicked.Time < DoubleClickTime && Vector2.Distance(pixel, clicked.Pixel) < DoubleClickReach * TooltipPlace.Scale;

    /// <summary>A double click sets out without a look at what is known about the place, which lies over the map by then.</summary>
    void WatchSecondClick()
    {
        if (_MapInfoCtrl is null || Input.Current.Touches is not [{ Phase: TouchPhase.Began } touch] || !IsSecondClick(touch.Position))
            return;

        clicked.Time = double.MinValue;
        _MapInfoCtrl.SetOut();
    }

    /// <summary>Who is on his way already chooses no other place.</summary>
    public void OfferWay(CSVMapConfig map)
    {
        if (Walk is { state: not NetPlayerMapState.Walking } && map.iMapID != CurMapId && _MapCellList.TryGetValue(map.iMapID, out var cell))
            SwitchMapInfo(map, cell);
    }

    /// <summary>The settings remember what was told, so that nobody hears it again after a new start.</summary>
    void AnnounceSyncMap()
    {
        foreach (var (mapId, map) in LocalData.Instance.SyncMapInfo)
        {
            if (map.GetCurActivityPeriod() is not { IsPrompt: false, IsAllDay: false, TimePast: < NewsTime } period || !IsForPlayer(mapId))
                continue;

            period.IsPrompt = true;
            CurSyncMapId = mapId;
            var key = $"SharedMapOpened{mapId}";
            var opening = $"{GlobalDate.Now:yyyy-MM-dd} {period.StrTimePeriod}";
            if (Settings.Current.GetText(key) == opening)
                return;

            Settings.Current.Set(key, opening);
            Post(UIMsg.MsgCode.PromtSyncMapOpen, mapId);
            return;
        }
    }

    static bool IsForPlayer(int mapId) =>
        LocalData.Instance.MapConfig.GetValueOrDefault(mapId) is { iMapType: MapTypes.FieldSyncMap } map && map.iOpenLv <= Player?.Level;

    void AddCells()
    {
        ClearAllDeadMapCell();
        foreach (var mapId in MainMapSceneContainer.AllMapUnits.Keys)
        {
            if (MainMapSceneContainer.UnitOf(mapId) is not { MapData: { } map } unit)
                continue;

            AddDeadMapCell(unit);
            AddCell(unit, map.iMapType);
        }
    }

    void AddCell(MainMapUnit unit, int mapType)
    {
        if (unit.MapData is not { } map)
            return;

        RemoveMapcell(map.iMapID);
        MapCellCtrl cell = mapType switch
        {
            MapTypes.HomeMap => new MapCellHome(_CellList, mUICam, map, unit.Srl),
            MapTypes.LimitTimeMap => new MapCellLimitTime(_CellList, mUICam, map, unit.Srl),
            MapTypes.BattleMap => new MapCellBattle(_CellList, mUICam, map, unit.Srl),
            MapTypes.NpcHomeMap => new MapCellNpcHome(_CellList, mUICam, map, unit.Srl),
            MapTypes.TeamMap => new MapCellTeam(_CellList, mUICam, map, unit.Srl),
            _ => new MapCellCtrl(_CellList, mUICam, map, unit.Srl),
        };
        cell.MarkerClicked = OfferWay;
        AddCtrl(_MapCellList[map.iMapID] = cell);
        OnCellAdded(unit);
    }

    void Remove(Dictionary<int, MapCellCtrl> cells, int mapId)
    {
        if (!cells.Remove(mapId, out var cell))
            return;

        RemoveCtrl(cell);
        cell.DestroySelf();
    }

    void CloseMapInfo()
    {
        _MapInfoCtrl?.DestroySelf();
        _MapInfoCtrl = null;
    }
}
