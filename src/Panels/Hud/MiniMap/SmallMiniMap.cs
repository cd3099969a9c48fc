using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The small map in the corner. The player stays in its middle, and up is where the camera looks.</summary>
public sealed partial class SmallMiniMap : INUICtrlMsg
{
    /// <summary>In one of so many frames the coordinates aren't looked at.</summary>
    const int CoordinateRest = 5;

    readonly Widget _IconWidget;
    readonly Label _Coordinate;
    readonly Label _MapName;
    readonly Dictionary<int, MiniMapIcon> _AllIcons = [];

    /// <summary>The serials of the marks that follow their units.</summary>
    readonly List<int> _UpdateIconList = [];

    /// <summary>By the ids of the rooms' objects.</summary>
    readonly Dictionary<int, SceneObject> _AllRoomBlocks = [];
    BorderMiniMapIcon? _Border;
    Vector3 _MapCenter;
    float _ViewDegree;
    (int X, int Z) _DisplayCoordinate;

    /// <param name="miniMap">The window through which the map is seen.</param>
    /// <param name="frame">What lies around it and takes the taps.</param>
    public SmallMiniMap(SceneObject miniMap, SceneObject frame, SceneObject uiRoot)
    {
        _UIRoot = uiRoot;
        _MiniMapPanel = miniMap.Find<Panel>("");
        _IconWidget = miniMap.Find<Sprite>("IconList");
        _Coordinate = miniMap.Find<Label>("Coordinate");
        _MapName = miniMap.Find<Label>("MapName");
        strip = miniMap.Find<Sprite>("Strip");
        _WeatherBg = frame.Find<Sprite>("WeatherBg");
        _WeatherExpendBtn = frame.Find<Sprite>("WeatherExpendBtn");
        _WeatherMask = frame.Find("WeatherMask")!;
        _MiniBgBtn = frame.Find("Bg")!;
        rim = frame.Find("WeatherExpendBtn/Rim")!;
        BgCenter = frame.Find("ExpendCenter")!.Transform;
        var small = frame.Find<Button>("Bg");
        small.Clicked = () =>
        {
            if (small.Object.Get<LetsWalk>() is not { IsMeant: false })
                OnExpendMiniMapClick();
        };
        frame.Find<Button>("WeatherMask").Clicked = OnRecoverMiniMapClick;
        frame.Find<Button>("WeatherExpendBtn").Dragged = OnMapBgDrag;
        frame.Find<Button>("WeatherExpendBtn").Clicked = OnMapClicked;
        goalMark = miniMap.Find("IconList/Goal")!;
        taskMark = miniMap.Find("IconList/Task")!;
        rim.Find<Button>("CloseBtn").Clicked = OnRecoverMiniMapClick;
        OnRecoverMiniMapClick();
        ShowCoordinate(0, 0);
    }

    /// <summary>Null while no map is shown.</summary>
    public CSVMapConfig? csvData { get; private set; }

    static NetData State => NetData.Instance;

    float PixelRate => csvData?.fPixelMeter ?? 0;

    SceneObject Layer => _IconWidget.Object;

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code, msg.Data)
        {
            case (UIMsg.MsgCode.PostMainPlayerSpawned, _):
                ResetMap(State.MainPlayerData?.CurMapId ?? 0);
                break;
            case (UIMsg.MsgCode.WalkGoalChanged, var place):
                OnWalkGoalChanged((Vector3?)place);
                break;
            case (UIMsg.MsgCode.EnterNearDead, _):
                OnRecoverMiniMapClick();
                break;
            case (UIMsg.MsgCode.DestroyMainPlayer or UIMsg.MsgCode.DestroySyncEnemy or UIMsg.MsgCode.RemoveMiniMapIcon, int srl):
                RemoveIcon(srl);
                break;
            case (UIMsg.MsgCode.MiniMapOpenRoom, int room) when _AllRoomBlocks.Remove(room, out var block):
                block.Destroy();
                break;
            default:
                if (csvData is not null)
                    AddOrChange(msg);
                break;
        }
    }

    public void OnUpdate()
    {
        if (csvData is null)
            return;

        CloseWhenStruck();
        if (CameraDriven.Main is { ViewDegree: var degree } && degree != _ViewDegree)
            Turn(degree);
        for (var i = 0; i < _UpdateIconList.Count; i++)
        {
            var icon = _AllIcons[_UpdateIconList[i]];
            icon.Aside = icon is MonsterMiniMapIcon ? FindRoom(icon, i) : Vector3.Zero;
            icon.Update(_MapCenter, PixelRate, 0);
        }

        if (SceneUnitContainer.MainPlayer is { Position: var position })
        {
            Follow(position);
            LookIntoRooms();
            Point(goalMark, goal, position);
            Point(taskMark, FindFoe(position), position);
        }

        UpdateExpansion();
    }

    /// <summary>Makes all marks anew. The ground and the blocks over closed rooms stay.</summary>
    public void ResetMap(int mapId)
    {
        foreach (var icon in _AllIcons.Values)
            icon.myRoot.Destroy();
        _AllIcons.Clear();
        _UpdateIconList.Clear();
        csvData = LocalData.Instance.MapConfig.GetValueOrDefault(mapId);
        if (csvData is not { } map)
            return;

        _MapName.Plain = NameOf(map);
        Turn(CameraDriven.Main?.ViewDegree ?? _ViewDegree);
        _MapCenter = new(map.fArrMinimapCenter.ElementAtOrDefault(0), 0, map.fArrMinimapCenter.ElementAtOrDefault(1));
        _Depth = _IconWidget.Depth;
        AddMapBorder(map);
        AddIcons(map);
    }

    public void RemoveIcon(int srl)
    {
        if (!_AllIcons.Remove(srl, out var icon))
            return;

        icon.myRoot.OrNull()?.Destroy();
        _UpdateIconList.Remove(srl);
        if (icon.Unit is BattleDropItemUnit && csvData is not null)
            AddHeaps();
    }

    /// <summary>The mark takes another picture, and stays where it is from now on.</summary>
    public void ChangeIcon(int srl, string name)
    {
        _AllIcons.GetValueOrDefault(srl)?.ChangeIcon(name, true);
        _UpdateIconList.Remove(srl);
    }

    /// <summary>How far a mark makes way for those before it: of several people who stand together one sees how many they are.</summary>
    Vector3 FindRoom(MiniMapIcon icon, int index)
    {
        const float Width = 9;
        if (icon.Unit is not { } unit)
            return Vector3.Zero;

        var own = MiniMapIcon.ToMap(unit.Position, _MapCenter, PixelRate);
        var place = own;
        for (var i = 0; i < index; i++)
        {
            if (_AllIcons[_UpdateIconList[i]] is not MonsterMiniMapIcon { myRoot.Transform.LocalPosition: var other })
                continue;

            var way = place - other;
            if (way.Length() < Width)
                place = other + (way.Length() > 0.1f ? way.Normalized() : Vector3.UnitX) * Width;
        }

        return place - own;
    }

    static string NameOf(CSVMapConfig map)
    {
        var isVisit = map.iMapType == MapTypes.HomeMap && State.HomeData is { IsMyHome: false };
        if (map.iMapType != MapTypes.NpcHomeMap && !isVisit)
            return map.sMapName;

        var owner = State.RobMap?.GetInfo(map.iMapID)?.Name
            ?? State.MainPlayerData?.Friends?.GetFriendProperty(State.HomeData?.OwnerId ?? 0)?.PlayerName;
        return owner is null
            ? LocalData.Instance.GetString("幸存者的家")
            : TextFormat.Fill(LocalData.Instance.GetString("{0}的家"), owner);
    }

    void AddMapBorder(CSVMapConfig map)
    {
        if (_Border is not null)
            return;

        var offset = new Vector3(map.fArrMinimapBgCenter.ElementAtOrDefault(0), map.fArrMinimapBgCenter.ElementAtOrDefault(1), 0);
        int width = map.iArrMinimapBgSize.ElementAtOrDefault(0), height = map.iArrMinimapBgSize.ElementAtOrDefault(1);
        _Border = new BorderMiniMapIcon(PixelRate);
        if (map.iMapType is MapTypes.FieldSyncMap or MapTypes.ClanActivity)
        {
            _Border.InitSyncBorder(GroundAttrs.GetBoundCenter(), GroundAttrs.GetBoundSize(), Layer, _Depth + 1);
            posAttr = _Border.AddSyncMapBg(map.sMinimapBg, offset, width, height, map.iMapID);
        }
        else
        {
            _Border.InitBorder(GroundAttrs.GetBoundCenter(), GroundAttrs.GetBoundSize(), Layer, _Depth + 1);
            _Border.AddMapBg(map.sMinimapBg, offset, width, height);
        }
    }

    /// <summary>The player can turn the camera, so the map turns along while its signs stay upright.</summary>
    void Turn(float degree)
    {
        _ViewDegree = degree;
        Layer.Transform.LocalRotation = Rotation.Euler(0, 0, degree);
        foreach (var icon in _AllIcons.Values)
        {
            if (icon is BuildMiniMapIcon building)
                Pose(building);
            else if (icon is FarmMiniMapIcon or NpcBuildMiniMapIcon)
                icon.Update(_MapCenter, PixelRate, degree);
        }
    }

    void Follow(Vector3 player)
    {
        if (Time.Frame % CoordinateRest != 0)
        {
            GeometryExtensions.GetCoordinate(player, out var x, out var z);
            if ((x, z) != _DisplayCoordinate)
                ShowCoordinate(x, z);
        }

        var place = Vector3.Transform(-MiniMapIcon.ToMap(player, _MapCenter, PixelRate), Layer.Transform.LocalRotation) * zoom;
        if (place != Layer.Transform.LocalPosition)
            Layer.Transform.LocalPosition = place;
    }

    void ShowCoordinate(int x, int z)
    {
        _DisplayCoordinate = (x, z);
        _Coordinate.Plain = $"({x}, {z})";
    }
}
